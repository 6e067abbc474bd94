/*
 * Turns points into a line strip and draws it immediately. Curve, Ray and Axes all end in Line,
 * which builds a new mesh for each call, so callers have to repeat the call in every frame.
 */
namespace Clv;

/// <summary>Draws lines for one frame, for test scenes.</summary>
static class DebugDraw
{
    static readonly Colour rightColour = new(1, 0.45f, 0.4f), upColour = new(0.5f, 0.9f, 0.6f);

    public static void Line(IEnumerable<Vector3> points, Colour colour)
    {
        var mesh = new Mesh();
        mesh.Positions.AddRange(points);
        // Needs the positions to be filled in first, as it adds one colour for each.
        mesh.Colours.AddRange(mesh.Positions.Select(_ => colour));
        mesh.AddPart(Primitive.LineStrip, Enumerable.Range(0, mesh.Positions.Count));
        mesh.RecalculateBounds();
        Immediate.Draw(mesh, Matrix4x4.Identity, Resources.Find<Material>("Line"));
    }

    /// <summary>
    /// The direction is not normalized: its length is the length of the line.
    /// </summary>
    public static void Ray(Vector3 from, Vector3 direction, Colour colour) => Line([from, from + direction], colour);

    /// <summary>Draws a curve with a parameter from 0 to 1.</summary>
    public static void Curve(Func<float, Vector3> getPoint, Colour colour, int pieceCount = 64) =>
        Line(Enumerable.Range(0, pieceCount + 1).Select(i => getPoint((float)i / pieceCount)), colour);

    public static void Axes(Vector3 origin, float size, Vector3 forward, Vector3 up)
    {
        Ray(origin, forward * size, Colour.White);
        Ray(origin, up * size, upColour);
        // With up (0, 1, 0) and forward (0, 0, 1), this order gives (1, 0, 0); swapping them would
        // flip the axis.
        Ray(origin, Vector3.Cross(up, forward) * size, rightColour);
    }
}
