namespace Clv;

/// <summary>On a companion: while people talk and stand still, steps aside until nobody is hidden, as the camera sees it.</summary>
public class LeavesTheView : VexelBehavior
{
    const float Patience = 0.7f, Width = 0.75f, Near = 5;
    static readonly float[] steps = [1, 1.5f, 1.9f, -1, -1.5f, -1.9f];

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
        int fewest = Hides(camera, node.Position, others);
        Vector3? best = null;
        // On the nearer side first: past the one who is accompanied there is often no way.
        float side = Vector3.Dot(node.Position - companion.target.node.Position, camera.node.Right) < 0 ? -1 : 1;
        foreach (float step in steps)
        {
            if (fewest == 0) break;
            var place = companion.target.node.Position + camera.node.Right * (side * step);
            int hidden = Hides(camera, place, others);
            if (hidden >= fewest || !Navigation.Nearest(place, out var hit, 0.3f, manager.agent.areaMask)) continue;
            if (Navigation.Ray(companion.target.node.Position, hit.Point, out _, manager.agent.areaMask)) continue;
            (fewest, best) = (hidden, hit.Point);
        }
        if (best is { } free) manager.agent.destination = free;
    }

    /// <summary>Whoever stands or sits near the one that she goes with, himself, and whom he talks to.</summary>
    List<Vector3> People()
    {
        var here = companion.target.node.Position;
        var people = Stage.All<Skin>().Where(who => who.node.GetAbove<CharacterManager>() != manager).Select(who => who.bones[0].Position).ToList();
        if (Actor.current.Alive()?.track.Alive() is { } partner) people.Add(partner.Position);
        people.RemoveAll(place => Vector3.Distance(place, here) > Near);
        return people;
    }

    /// <summary>How many stand behind or before this place.</summary>
    static int Hides(Camera camera, Vector3 place, List<Vector3> others)
    {
        var (across, away) = Seen(place);
        return others.Count(other =>
        {
            // Who stands nearer to the eye covers more of what is behind him.
            var (otherAcross, otherAway) = Seen(other);
            return MathF.Abs(otherAcross / otherAway - across / away) * MathF.Min(away, otherAway) < Width;
        });

        (float Across, float Away) Seen(Vector3 at)
        {
            var way = at - camera.node.Position;
            return (Vector3.Dot(way, camera.node.Right), MathF.Max(Vector3.Dot(way, camera.node.Forward), 1));
        }
    }
}
