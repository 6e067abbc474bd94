/*
 * Samples paths by the distance travelled along them. CreatePath writes ground points as curve
 * JSON, loads and regenerates the curve and returns its one spline, which the tests then sample.
 */
using Clv;

namespace Tests.Rendering;

public class CurveTests : TestStage
{
    /// <summary>Creates a path of straight lines between points on the ground.</summary>
    static Clv.Curve.Spline CreatePath(bool isClosed, params (float x, float z)[] points)
    {
        string pointsJson = string.Join(",", points.Select((p, i) =>
        {
            // The modulo wraps around the ends, so the first of four points has the last, index 3,
            // as its previous one.
            var (previous, next) = (points[(i + points.Length - 1) % points.Length], points[(i + 1) % points.Length]);
            // Handles a third of the way to each neighbour make a Bézier segment straight and
            // evenly paced. Invariant formatting keeps decimal commas out of the JSON.
            return FormattableString.Invariant($$"""
                { "co": [{{p.x}}, 0, {{p.z}}], "radius": {{i}}, "tilt": 0,
                  "handle_left": [{{p.x + (previous.x - p.x) / 3}}, 0, {{p.z + (previous.z - p.z) / 3}}],
                  "handle_right": [{{p.x + (next.x - p.x) / 3}}, 0, {{p.z + (next.z - p.z) / 3}}] }
                """);
        }));
        // The comment must be accepted and the POLY spline skipped, or Single would fail.
        var curve = new Clv.Curve { data = CurveData.Load($$"""{ /* a path */ "splines": [ { "type": "POLY" }, { "type": "BEZIER", "use_cyclic_u": {{(isClosed ? "true" : "false")}}, "bezier_points": [{{pointsJson}}] } ] }""") };
        curve.Regenerate();
        return curve.splines.Single();
    }

    /// <summary>
    /// The open path is 12 long and stops at its ends. The closed one is 16 around, so 17 becomes 1
    /// and -1 becomes 15.
    /// </summary>
    [Theory]
    [InlineData(false, 0, 0, 0)]
    [InlineData(false, 3, 3, 0)]
    [InlineData(false, 5, 4, 1)]
    [InlineData(false, 99, 0, 4)]
    [InlineData(true, 17, 1, 0)]
    [InlineData(true, -1, 0, 1)]
    public void PathIsSampledByDistance(bool isClosed, float distance, float x, float z)
    {
        var sample = CreatePath(isClosed, (0, 0), (4, 0), (4, 4), (0, 4)).Sample(distance);
        var expected = new Vector3(x, 0, z);
        Assert.True(Vector3.Distance(expected, sample.position) < 0.01f, $"{sample.position}");
    }

    [Fact]
    public void PathWithoutLengthReturnsItsOnlyPoint()
    {
        // Both points coincide, so there is no length to divide by or wrap around.
        var sample = CreatePath(true, (2, 3), (2, 3)).Sample(5);
        Assert.Equal(new Vector3(2, 0, 3), sample.position);
        Assert.Equal(0, sample.radius);
    }
}
