/*
 * Checks splines through given points and rails along nodes on the ground. Interpolate takes a
 * share of the spline counted in spans, Constant converts a share of the length into such a value,
 * and a rail moves a position along straight sides by a distance.
 */
using Clv;

namespace Tests.Rendering;

public class SplineTests : TestStage
{
    static readonly Vector3[] square = [new(0, 0, 0), new(4, 0, 0), new(4, 0, 4), new(0, 0, 4)];

    /// <summary>
    /// The curve passes through the corners and bulges between them: halfway along the second side
    /// x is (9 * 4 + 9 * 4) / 16 = 4.5. Open splines stop at the ends, cyclic ones wrap, so -0.25
    /// becomes 0.75.
    /// </summary>
    [Theory]
    [InlineData(false, 0, 0, 0)]
    [InlineData(false, 1, 0, 4)]
    [InlineData(false, 7, 0, 4)]
    [InlineData(false, 0.5f, 4.5f, 2)]
    [InlineData(true, 0.25f, 4, 0)]
    [InlineData(true, 1, 0, 0)]
    [InlineData(true, -0.25f, 0, 4)]
    [InlineData(true, 0.375f, 4.5f, 2)]
    public void SplineInterpolatesBetweenPoints(bool isCyclic, float v, float x, float z) =>
        Assert.InRange(Vector3.Distance(new(x, 0, z), new Spline(square, isCyclic).Interpolate(v)), 0, 0.001f);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void SplineIsSampledAtConstantSpeed(bool isCyclic)
    {
        // Far apart at one end, close together at the other.
        var line = new Spline([new(0, 0, 0), new(3, 0, -1), new(12, 0, 2), new(13, 0, 12), new(2, 0, 8)], isCyclic);
        var previousPoint = line.Interpolate(line.Constant(0));
        for (int i = 1; i < 40; i++)
        {
            var nextPoint = line.Interpolate(line.Constant(i / 40f));
            // A straight distance is shorter than the curve it cuts across, so more room is left
            // below than above.
            Assert.InRange(Vector3.Distance(previousPoint, nextPoint), line.length / 40 * 0.85f, line.length / 40 * 1.1f);
            previousPoint = nextPoint;
        }
        // The end of a cyclic spline is its start, so 1 wraps to 0.
        Assert.Equal((0, isCyclic ? 0 : 1), (line.Constant(0), line.Constant(1)));
        // The length must follow a point changed directly in the array.
        line.points[4] = new(200, 0, 8);
        Assert.InRange(line.length, 190, 500);
    }

    /// <summary>
    /// The position is first brought to the nearest place on the rail. From (9, 3) that is (4, 3),
    /// 7 along, and -5 leads to 2. The point (1, 2) is equally near the first and third sides, and
    /// the first wins.
    /// </summary>
    [Theory]
    [InlineData(1, 2, 0, 1, 0)]
    [InlineData(1, 2, 5, 4, 2)]
    [InlineData(9, 3, -5, 2, 0)]
    [InlineData(9, 3, 99, 0, 4)]
    [InlineData(9, 3, -99, 0, 0)]
    public void RailOffsetFollowsCornersAndStopsAtEnds(float x, float z, float offset, float toX, float toZ)
    {
        var rail = (PointRail)new Node("Rail").Add(new PointRail { points = Array.ConvertAll(square, p => new Node("Corner") { LocalPosition = p }) });
        Assert.Equal(12, rail.length);
        Assert.Equal(new Vector3(toX, 0, toZ), rail.Offset(new(x, 0, z), offset));
        // A rail without points returns the position unchanged.
        Assert.Equal(new Vector3(x, 0, z), new Node("None").Add<PointRail>().Offset(new(x, 0, z), offset));
    }
}
