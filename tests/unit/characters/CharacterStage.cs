/*
 * Builds the scene that the character tests share and offers factories for floors, clips,
 * characters and paths. The constructor runs before each test, as xUnit creates a new instance of
 * the class for every one. Tests then add their own nodes and advance time with Stage or
 * StepUntil.
 */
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
            CreateFloor("Floor", new(-20, 0, -20), new(40, 40));
            new Node("Camera") { tag = "MainCamera", LocalPosition = new(0, 2, -15) }.Add<Camera>();
        });
    }

    /// <summary>
    /// The corner has the lowest x and z and sets the height; size.Y extends along z.
    /// </summary>
    protected static NavMesh CreateFloor(string name, Vector3 corner, Vector2 size, int area = 1) => (NavMesh)new Node(name).Add(new NavMesh
    {
        area = area,
        outline = [corner, corner + new Vector3(size.X, 0, 0), corner + new Vector3(size.X, 0, size.Y), corner + new Vector3(0, 0, size.Y)],
    });

    protected static Clip CreateClip(string name, float length = 1, Wrap wrap = Wrap.Loop) => new() { Name = name, Length = length, Wrap = wrap };

    protected static CharacterManager CreateCharacter(string name, Vector3 position, float heading = 0, params Component[] components)
    {
        var node = new Node(name) { LocalPosition = position, LocalEuler = new(0, heading, 0), layer = 2 };
        var clips = new ClipPlayer();
        node.Add(clips);
        foreach (string clip in (string[])["Idle", "Walk", "Run"]) clips.AddClip(CreateClip(name + clip));
        node.Add(new CapsuleCollider { centre = new(0, 0.9f, 0), radius = 0.3f, trigger = true });
        node.Add<RigidBody>();
        node.Add(new NavAgent { acceleration = 4 });
        // Extra components go in before CharacterManager, which comes last and so finds them on
        // the node.
        foreach (var component in components) node.Add(component);
        node.GetOrAdd<CharacterPlatformMovement>();
        return node.Add<CharacterManager>();
    }

    protected static Clv.Curve.Spline CreatePath(Vector3 from, Vector3 to)
    {
        // Control points at thirds make the curve a straight line: from z = 0 to 15 they lie at 5
        // and 10. Callers must set the name themselves.
        var line = new Bezier3(from, Vector3.Lerp(from, to, 1 / 3f), Vector3.Lerp(from, to, 2 / 3f), to, 16);
        return new Clv.Curve.Spline { segments = [line], radii = [1, 1], tilts = [0, 0], length = line.length };
    }

    protected static float GetDistance(Node node, Vector3 position) => Vector3.Distance(node.Position, position);

    protected static void StepUntil(Func<bool> condition, float seconds = 20)
    {
        // The condition is checked before the first step and once more by the assertion, so it
        // must tolerate repeated calls. Running out of time fails the test.
        for (float t = 0; t < seconds && !condition(); t += 1f / 60) Stage.Step();
        Assert.True(condition());
    }
}
