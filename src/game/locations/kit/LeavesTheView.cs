namespace Clv;

/// <summary>On a companion: while people talk and stand still, steps aside until nobody is hidden, as the camera sees it.</summary>
public class LeavesTheView : VexelBehavior
{
    const float Patience = 0.7f, Width = 0.75f, Near = 5;
    static readonly float[] steps = [1, -1, 1.5f, -1.5f, 2.1f, -2.1f];

    CharacterManager manager;
    CharacterCompanion companion;
    float still;

    protected override void Start()
    {
        manager = Get<CharacterManager>();
        companion = Get<CharacterCompanion>();
    }

    protected override void Update()
    {
        if (!DialogManager.main.Exists() || !DialogManager.main.dialogRunning || !companion.IsOn || !companion.target.Exists() || !manager.agent.IsOn) return;
        bool rests = !manager.isMoving && manager.agent.velocity == default && companion.target.agent.velocity == default;
        still = rests ? still + Clock.Delta : 0;
        if (still < Patience || Camera.Main is not { } camera) return;
        still = 0;
        var others = People();
        if (Hides(camera, node.Position, others) is 0) return;
        foreach (float step in steps)
        {
            var place = companion.target.node.Position + camera.node.Right * step;
            if (Hides(camera, place, others) > 0 || !Navigation.Nearest(place, out var hit, 0.3f, manager.agent.areaMask)) continue;
            if (Navigation.Ray(companion.target.node.Position, hit.Point, out _, manager.agent.areaMask)) continue;
            manager.agent.destination = hit.Point;
            return;
        }
    }

    /// <summary>Whoever stands near the one that she goes with, himself, and whom he talks to.</summary>
    List<Vector3> People()
    {
        var here = companion.target.node.Position;
        var people = Stage.All<CharacterManager>().Where(who => who != manager).Select(who => who.node.Position).ToList();
        if (Actor.current.Alive()?.track.Alive() is { } partner) people.Add(partner.Position);
        people.RemoveAll(place => Vector3.Distance(place, here) > Near);
        return people;
    }

    /// <summary>How many stand behind or before this place.</summary>
    static int Hides(Camera camera, Vector3 place, List<Vector3> others) =>
        others.Count(other => MathF.Abs(Vector3.Dot(other - place, camera.node.Right)) < Width);
}
