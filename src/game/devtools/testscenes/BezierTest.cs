/*
 * Rebuilds its curves from the nodes and fields in every LateUpdate, because DebugDraw keeps
 * nothing between frames; changes to the fields therefore show at once.
 */
namespace Clv;

/// <summary>Draws a Bézier curve, its direction at one point, and a curve that approximates a circular arc.</summary>
public class BezierTest : VexelBehavior
{
    const float Size = 3;
    static readonly Colour faint = new(1, 1, 1, 0.5f), blue = new(0.4f, 0.6f, 1), green = new(0.4f, 1, 0.5f);

    public Node a, b, c, d;
    /// <summary>
    /// The field radians is multiplied by pi before use, so 1 passes an angle of pi.
    /// </summary>
    public float time, radians = 1, radius = 1;

    protected override void LateUpdate()
    {
        var curve = new Bezier3(a.Position, b.Position, c.Position, d.Position, 16);
        float parameter = curve.Arc(time);
        DebugDraw.Curve(curve.Position, Colour.White);
        DebugDraw.Ray(curve.Position(parameter), curve.Direction(parameter), blue);
        // A full circle for comparison: with radius 1, t = 0.25 gives (0, 3, 0).
        DebugDraw.Curve(t => new Vector3(MathF.Cos(t * MathF.Tau), MathF.Sin(t * MathF.Tau), 0) * Size * radius, faint);
        var arc = GeometryUtils.BezierArc(Size * radius, radians * MathF.PI);
        DebugDraw.Curve(t => new Vector3(arc.Position(t), 0), green);
    }
}
