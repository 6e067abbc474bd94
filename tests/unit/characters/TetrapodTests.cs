/*
 * Checks the movement of a four-legged walker: its paths, the bend of its spine, its completion
 * actions and its way around obstacles. CreateCat builds the animal from a chain of hips, chest
 * and neck nodes, a still clip and a nav agent. The tests order a move, step until the cat is at
 * rest and look at the result, often with checks inside the stepping condition so that they run
 * during the walk too. Paths need a nav mesh, while CreateFloorCollider supplies only a surface
 * with a collider.
 */
using Clv;

namespace Tests.Characters;

public class TetrapodTests : CharacterStage
{
    /// <summary>Creates a cat with two bones: hips and chest.</summary>
    static Tetrapod CreateCat(Vector3 position, float heading = 0)
    {
        var node = new Node("Cat") { LocalPosition = position, LocalEuler = new(0, heading, 0) };
        var model = new Node("Model", node);
        Node hips = new("Hips", model) { LocalPosition = new(0, 0.2f, -0.14f) }, chest = new("Chest", hips) { LocalPosition = new(0, 0, 0.14f) }, neck = new("Neck", chest) { LocalPosition = new(0, 0, 0.14f) };
        var stand = CreateClip("Idle");
        // Each bone gets a curve with a single zero key, and this one clip serves under all six
        // names. Any bend seen in a test therefore comes from Tetrapod and not from an animation.
        foreach (string bone in (string[])["Hips", "Hips/Chest"]) stand.GetCurve(bone + ".turn").GetChannel(0).Add(0, 0);
        stand.Finish();
        var clips = new ClipPlayer();
        model.Add(clips);
        foreach (string clip in (string[])["Idle", "IdleUp", "IdleDown", "Creep", "Walk", "Trot"]) clips.AddClip(stand, clip);
        node.Add(new NavAgent { radius = 0.12f, speed = 2.2f, angularSpeed = 600, acceleration = 5 });
        // The bones form a chain: the tail of the hips is the head of the chest, and the chest
        // refers to its parent by name, so that name must match the first entry.
        return (Tetrapod)node.Add(new Tetrapod
        {
            model = model, maxBend = 20,
            slowGates = [new() { name = "Creep", speed = 0.25f }],
            fastGates = [new() { name = "Walk", speed = 0.35f }, new() { name = "Trot", speed = 0.6f, entry = 0.8f, width = 0.4f }],
            bones = [new() { name = "Hips", head = hips, tail = chest }, new() { name = "Chest", parent = "Hips", head = chest, tail = neck }],
        });
    }

    /// <summary>
    /// The box centre is half its height below the node, so the given position lies on the walkable
    /// surface.
    /// </summary>
    static void CreateFloorCollider(Vector3 position, float slope = 0) =>
        new Node("Boards") { LocalPosition = position, LocalEuler = new(-slope, 0, 0), layer = 19 }.Add(new BoxCollider { centre = new(0, -0.5f, 0), size = new(40, 1, 40) });

    [Fact]
    public void CatReachesEveryPointAroundObstacles()
    {
        CreateFloorCollider(new(100, 0, 0));
        CreateFloor("Room", new(100, 0, 0), new(7, 5));
        new Node("Table") { LocalPosition = new(103, 0.4f, 3) }.Add(new NavObstacle { size = new(1.6f, 0.8f, 0.9f) });
        new Node("Wall") { LocalPosition = new(105, 0.4f, 1.2f) }.Add(new NavObstacle { size = new(0.2f, 0.8f, 2.4f) });
        var cat = CreateCat(new(101, 0, 1));
        // The fixed seed gives the same 300 destinations in each run, so the number in a failure
        // message can be traced. The cat is not reset, so each walk starts where the last one
        // ended.
        var random = new Random(1);
        for (int i = 0; i < 300; i++)
        {
            Vector3 destination;
            // Points are drawn from the 7 by 5 room and rejected if the ground is further off than
            // 0.001, as it is inside the table or the wall.
            do destination = new(100 + random.NextSingle() * 7, 0, random.NextSingle() * 5);
            while (!Navigation.FindNearest(destination, out _, 0.001f));
            bool hasArrived = false;
            cat.MoveTo(destination, false, () => hasArrived = true, 0.3f);
            StepUntil(() =>
            {
                Assert.True(Navigation.FindNearest(cat.node.Position, out _, 0.01f), $"{i}: walks beside the ground at {cat.node.Position}");
                // The completion action can run while the cat is still slowing down, so the test
                // waits for both.
                return hasArrived && !cat.moving;
            }, 10);
            Assert.InRange(GetDistance(cat.node, destination), 0, 0.25f);
        }
    }

    [Theory]
    [InlineData(0, 0, 5, 0)]
    [InlineData(0, 0, -0.8f, 0)]
    [InlineData(3, 0, 0, 1)]
    [InlineData(-3, 0, 0, -1)]
    public void CatBendsIntoTurnsAndStopsAtDestination(float x, float y, float z, int side)
    {
        CreateFloorCollider(default);
        var cat = CreateCat(default);
        var chest = cat.model.Find("Hips/Chest");
        cat.MoveTo(new(x, y, z), false, null, 0);
        float maxBend = 0;
        StepUntil(() =>
        {
            float bend = Rotations.SignedAngle(chest.Parent.Forward, chest.Forward, Axis.Up);
            // Keeps the bend of greatest size with its sign, since the sign tells which way the
            // cat turned.
            if (MathF.Abs(bend) > MathF.Abs(maxBend)) maxBend = bend;
            return !cat.moving && cat.speed == 0 && !cat.moveRequested;
        }, 8);
        Stage.Play(2);
        Assert.InRange(GetDistance(cat.node, new(x, y, z)), 0, 0.25f);
        // A target behind the cat can be reached by turning either way, so the case with z = -0.8
        // has no check of the bend.
        if (x != 0) Assert.Equal(side, MathF.Sign(maxBend));
        else if (z > 0) Assert.Equal(0, maxBend, 0.01f);
        Assert.Equal((1, 0), (cat.idleWeight, cat.turnBend), (a, b) => MathF.Abs(a.Item1 - b.Item1) < 0.05f && a.Item2 == b.Item2);
    }

    [Theory]
    [InlineData(30, 1)]
    [InlineData(-30, -1)]
    public void CatSpineFollowsSlope(float slope, int curve)
    {
        // This is the height of the hill at z = 4: about 2.31 for 30 degrees. The destination at z
        // = 2 lies at half of it.
        float rise = 4 * MathF.Tan(slope * Rotations.ToRadians);
        CreateFloorCollider(new(100, 0, -20));
        // The box begins at the node's origin, so tilting it keeps its lower edge at z = 0, where
        // the flat floor ends.
        new Node("Hill") { LocalPosition = new(100, 0, 0), LocalEuler = new(-slope, 0, 0), layer = 19 }.Add(new BoxCollider { centre = new(0, -0.5f, 5), size = new(4, 1, 10) });
        new Node("Foot").Add(new NavMesh { outline = [new(99, 0, -5), new(99, 0, 0), new(101, 0, 0), new(101, 0, -5)] });
        // Both outlines contain the edge at z = 0 from x = 99 to 101, which lets a path lead from
        // one mesh to the other.
        new Node("Slope").Add(new NavMesh { outline = [new(99, 0, 0), new(99, rise, 4), new(101, rise, 4), new(101, 0, 0)] });
        var cat = CreateCat(new(100, 0, -2));
        Node hips = cat.model.Find("Hips"), chest = hips.Find("Chest");
        float maxBend = 0;
        cat.MoveTo(new(100, rise / 2, 2), false, null, 0);
        StepUntil(() =>
        {
            // The chest reaches the slope before the hips, so it points higher on the way up and
            // lower on the way down. The factor makes both cases positive.
            float bend = (chest.Forward.Y - hips.Forward.Y) * curve;
            Assert.InRange(bend, -0.1f, 0.7f);
            maxBend = MathF.Max(maxBend, bend);
            return cat.node.Position.Z > 1 && !cat.moving;
        });
        Assert.InRange(maxBend, 0.1f, 0.7f);
        Assert.Equal((rise / 2, slope), (cat.node.Position.Y, cat.pitch), (a, b) => MathF.Abs(a.Item1 - b.Item1) < 0.2f && MathF.Abs(a.Item2 - b.Item2) < 1);
    }

    [Fact]
    public void MoveCallbackRunsUnlessHalted()
    {
        CreateFloorCollider(default);
        var cat = CreateCat(default);
        var called = new List<string>();
        cat.MoveTo(new(0, 0, 0.1f), false, () => called.Add("near"), 0.1f);
        // The target is already within the given distance of 0.1, so the action runs inside
        // MoveTo, before any step.
        Assert.Equal(["near"], called);
        cat.Reset();

        cat.Face(new(5, 0, 0), 0, () => called.Add("faces"));
        StepUntil(() => called.Count == 2);
        Assert.InRange(Rotations.Angle(cat.node.Forward, Axis.Right), 0, 10);
        StepUntil(() => !cat.moving);

        // The first completion action starts another move. The next move loses its path, and the last one is halted.
        cat.MoveTo(new(3, 0, 0), false, () => cat.MoveTo(default, false, () => called.Add("back"), 0.2f), 0.2f);
        StepUntil(() => called.Count == 3);
        cat.MoveTo(new(3, 0, 0), false, () => called.Add("given up"), 0.2f);
        cat.agent.ClearPath();
        // A move without a path still ends with its action, so callers are not left waiting. Only
        // Halt drops the action.
        StepUntil(() => called.Count == 4, 4);
        cat.MoveTo(new(3, 0, 0), false, () => called.Add("never"), 0.2f);
        Stage.Play(0.5f);
        cat.Halt();
        StepUntil(() => !cat.moving, 3);
        // The extra seconds give a late "never" time to show up before the list is compared.
        Stage.Play(2);
        Assert.Equal(["near", "faces", "back", "given up"], called);
    }

    [Fact]
    public void CatAvoidsAndLeavesSphericalObstacles()
    {
        CreateFloorCollider(default);
        // The pot is only a collider and not a NavObstacle, so the test relies on the cat's own
        // avoidance to lead it around.
        var sphere = new Node("Pot") { LocalPosition = new(0, 0, 3), layer = 14 }.Add<SphereCollider>();
        var cat = CreateCat(default);
        cat.avoidance = true;
        cat.MoveTo(new(0.1f, 0, 6), false, null, 0);
        float minDistance = 9;
        StepUntil(() =>
        {
            // The cat's own height is used for the pot's centre, so the distance is horizontal.
            minDistance = MathF.Min(minDistance, GetDistance(cat.node, new(0, cat.node.Position.Y, 3)));
            return cat.node.Position.Z > 5 && !cat.moving;
        }, 10);
        // The lower limit shows that the cat kept clear of the pot, the upper one that it did pass
        // close by.
        Assert.InRange(minDistance, 0.4f, 1);
        // This target lies inside the pot, 0.1 from its centre. The cat must come to rest beside
        // the pot instead of trying without end.
        cat.MoveTo(sphere.node.Position + new Vector3(0.1f, 0, 0), false, null, 0);
        StepUntil(() => !cat.moving && cat.speed == 0 && !cat.moveRequested);
        Assert.InRange(GetDistance(cat.node, new(0, cat.node.Position.Y, 3)), 0.3f, 0.8f);
    }
}
