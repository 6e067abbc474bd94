namespace Clv;

/// <summary>Draws a row of points, bent around a circle.</summary>
public class DevedTestBend : VexelBehavior
{
    public Node[] transforms = [];
    /// <summary>Radius of the circle.</summary>
    public float factor = 1;

    protected override void LateUpdate()
    {
        var bent = Array.ConvertAll(transforms, part => GeometryUtils.Bend(Vector.V2(part.Position), 1 / factor));
        DebugDraw.Line(bent.Select(point => Vector.V3(point)), Colour.White);
        DebugUtils.Set("1/factor", 1 / factor);
        DebugUtils.Set("last-x", bent[^1].X);
        DebugUtils.Set("last-y", bent[^1].Y);
    }
}
