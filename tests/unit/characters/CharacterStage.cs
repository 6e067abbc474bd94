using Clv;

namespace Tests.Characters;

/// <summary>Provides a floor of 40 by 40 metres, a camera that looks along z, and characters who can walk.</summary>
public abstract class CharacterStage : TestStage
{
    protected CharacterStage()
    {
        Stage.Build(() =>
        {
            new Node("Events").Add<EventManager>();
            Floor("Floor", new(-20, 0, -20), new(40, 40));
            new Node("Camera") { tag = "MainCamera", LocalPosition = new(0, 2, -15) }.Add<Camera>();
        });
    }

    protected static NavMesh Floor(string name, Vector3 corner, Vector2 size, int area = 1) => (NavMesh)new Node(name).Add(new NavMesh
    {
        area = area,
        outline = [corner, corner + new Vector3(size.X, 0, 0), corner + new Vector3(size.X, 0, size.Y), corner + new Vector3(0, 0, size.Y)],
    });

    protected static Clip Clip(string name, float length = 1, Wrap wrap = Wrap.Loop) => new() { name = name, length = length, wrap = wrap };

    protected static CharacterManager Person(string name, Vector3 at, float heading = 0, params Component[] more)
    {
        var node = new Node(name) { LocalPosition = at, LocalEuler = new(0, heading, 0), layer = 2 };
        var clips = new ClipPlayer();
        node.Add(clips);
        foreach (string clip in (string[])["Idle", "Walk", "Run"]) clips.AddClip(Clip(name + clip));
        node.Add(new CapsuleCollider { center = new(0, 0.9f, 0), radius = 0.3f, trigger = true });
        node.Add<RigidBody>();
        node.Add(new NavAgent { acceleration = 4 });
        foreach (var component in more) node.Add(component);
        node.GetOrAdd<CharacterPlatformMovement>();
        return node.Add<CharacterManager>();
    }

    protected static Clv.Curve.Spline Path(Vector3 from, Vector3 to)
    {
        var line = new Bezier3(from, Vector3.Lerp(from, to, 1 / 3f), Vector3.Lerp(from, to, 2 / 3f), to, 16);
        return new Clv.Curve.Spline { segments = [line], radii = [1, 1], tilts = [0, 0], length = line.length };
    }

    protected static float Away(Node node, Vector3 from) => Vector3.Distance(node.Position, from);

    protected static void Until(Func<bool> happened, float seconds = 20)
    {
        for (float t = 0; t < seconds && !happened(); t += 1f / 60) Stage.Step();
        Assert.True(happened());
    }
}
