/*
 * Checks spatial helpers against values that can be worked out by hand: transforms, node lookup by
 * pattern, ground sampling, circles, projections and line smoothing. Each test builds its own
 * nodes or values, and results that pass through rotation or trigonometry are compared with a
 * tolerance. Transforms take degrees, while arcs and bending take radians.
 */
using Clv;

namespace Tests.Core;

public class GeometryTests : TestStage
{
    static void AssertClose(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < 0.001f, $"{actual} instead of {expected}");

    [Fact]
    public void TransformAxesFollowRotation()
    {
        // A turn of 90 degrees about the up axis makes forward point right, so a local point one
        // unit ahead lands at X = 1 + 1 = 2, with Y and Z unchanged.
        var transform = new Trs(new Vector3(1, 2, 3), Rotations.FromEuler(0, 90, 0));
        AssertClose(Axis.Right, transform.forward);
        AssertClose(new Vector3(2, 2, 3), transform.TransformPoint(Axis.Forward));
        AssertClose(Axis.Forward, transform.InverseTransformPoint(new Vector3(2, 2, 3)));
        transform.scale = new Vector3(2);
        AssertClose(Axis.Right, transform.forward);
        AssertClose(Axis.Right * 2, transform.TransformDirection(Axis.Forward));
        // The turn about the origin takes Z to X and X to minus Z, so (1, 2, 3) moves to (3, 2,
        // -1).
        transform.RotateAround(Vector3.Zero, Axis.Up, 90);
        AssertClose(new Vector3(3, 2, -1), transform.position);
        AssertClose(-Axis.Forward * 2, transform.forward);

        var rotated = Trs.identity;
        rotated.up = new Vector3(0, 1, 1);
        AssertClose(new Vector3(0, 1, 1), rotated.up);
        AssertClose(new Vector3(0, -1, 1).Normalized(), rotated.forward);
        AssertClose(Axis.Right, rotated.right);
    }

    [Theory]
    [InlineData("/Room/Door", "/Room/Door")]
    [InlineData("/*/Door", "/Room/Door")]
    [InlineData("/*/Lamp", "/Room/Hall/Lamp")]
    [InlineData("/Room/*/Lamp", "/Room/Hall/Lamp")]
    [InlineData("/Room/Closet", null)]
    [InlineData("/*/Closet", null)]
    [InlineData("/*/Nowhere", null)]
    [InlineData("*/", null)]
    public void GlobFindsOnlyActiveNodes(string pattern, string expected)
    {
        // A star can stand for several levels, so the Lamp inside Hall is found from the root.
        // Door exists under Room and under Hall, and the one nearer to the root must win.
        var room = new Node("Room");
        new Node("Door", room);
        var hall = new Node("Hall", room);
        new Node("Door", hall);
        new Node("Lamp", hall);
        // An inactive node counts as missing, even when the pattern is its exact path.
        new Node("Closet", room) { IsActive = false };
        Assert.Equal(expected, TransformUtils.Glob(room, pattern)?.Path);
    }

    [Fact]
    public void SurfaceFollowsSlopeOfGround()
    {
        var ground = new Node("Ground") { LocalEuler = new Vector3(-20, 0, 0) };
        // The box is 2 high and its centre lies 1 below the node, so its top face passes through
        // the node's origin at any slope. At Z = 4 the surface is therefore 4 * tan(20°), about
        // 1.456, high.
        ground.Add(new BoxCollider { size = new Vector3(50, 2, 50), centre = new Vector3(0, -1, 0) });
        var foot = new Vector3(0, 4 * MathF.Tan(20 * Rotations.ToRadians), 4);
        var found = Surface.Average(new Trs(foot, Quaternion.Identity), 0.5f, 10, -1);
        AssertClose(foot, found.position);
        AssertClose(ground.Up, found.up);
        AssertClose(ground.Forward, found.forward);
        // The origin lies on the ground too, but with 0 as the second argument there is an
        // exception instead of a result.
        Assert.Throws<SurfaceException>(() => Surface.Average(new Trs(Vector3.Zero, Quaternion.Identity), 0, 10, -1));
    }

    [Fact]
    public void CirclesAndArcsAreCalculated()
    {
        // Points 2 apart are a diameter of a circle with radius 1, so its centre is their
        // midpoint. Points 3 apart can't both lie on such a circle.
        Assert.True(GeometryUtils.CircleCenter(Vector2.Zero, new Vector2(0, 2), 1, out var centre));
        Assert.Equal(new Vector2(0, 1), centre, (a, b) => Vector2.Distance(a, b) < 0.001f);
        Assert.False(GeometryUtils.CircleCenter(Vector2.Zero, new Vector2(0, 3), 1, out _));
        // The ratio is 4/3 * tan(angle / 4), and for half a circle tan(45°) is 1.
        Assert.Equal(4f / 3, GeometryUtils.BezierArcRatio(MathF.PI), 0.0001f);
        var bent = GeometryUtils.Bend(new Vector2(MathF.PI / 2, 0), 1);
        Assert.Equal(new Vector2(1, 1), bent, (a, b) => Vector2.Distance(a, b) < 0.001f);
    }

    [Fact]
    public void PartialProjectionMatchesWholeView()
    {
        var whole = Camera.CreatePerspective(40, 1.5f, 0.1f, 100);
        Assert.Equal(whole, CameraExt.CreatePerspectiveTransform(40, 1.5f, 0.1f, 100, 0, 1, 0, 1), (a, b) => AreEqual(a, b));
        Assert.Equal(whole, CameraExt.CreatePerspectiveTransform(40, 1.5f, 0.1f, 100, 1, new Vector2(0.3f), Vector2.Zero), (a, b) => AreEqual(a, b));
        var right = CameraExt.CreatePerspectiveTransform(40, 1.5f, 0.1f, 100, 0.5f, 1, 0, 1);
        var point = new Vector4(0.3f, 0.1f, -2, 1);
        Vector4 inWhole = Vector4.Transform(point, whole), inRight = Vector4.Transform(point, right);
        // The right half begins at the centre of the whole view, so 0 to 1 there is stretched to
        // -1 to 1 here. The division by W has to come first.
        Assert.Equal(inWhole.X / inWhole.W * 2 - 1, inRight.X / inRight.W, 0.0001f);

        static bool AreEqual(Matrix4x4 a, Matrix4x4 b) => Vector4.Distance(a.X, b.X) + Vector4.Distance(a.Y, b.Y) + Vector4.Distance(a.Z, b.Z) + Vector4.Distance(a.W, b.W) < 0.001f;
    }

    [Fact]
    public void SmoothedLineKeepsEndPoints()
    {
        Vector3[] points = [new(0, 0, 0), new(1, 3, 0), new(2, 0, 0), new(3, 3, 0), new(4, 0, 0)];
        var smoothed = LineUtils.Average(points, 1, 2);
        Assert.Equal(points[0], smoothed[0]);
        // The middle point becomes the mean of itself and its neighbours: Y = (3 + 0 + 3) / 3 = 2.
        AssertClose(new Vector3(2, 2, 0), smoothed[2]);
        Assert.Equal(points[4], smoothed[4]);
    }
}
