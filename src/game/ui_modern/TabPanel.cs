/*
 * Builds the mesh of an actor's tab from two triangle fans around the centre of the rectangle. The
 * glow is added first and the black panel second, so that the panel covers it. Setting
 * triangleWeights requests a redraw, which leads to BuildMesh with the new triangle sizes.
 */
namespace Clv.UI.Modern;

/// <summary>Draws a tab: a black panel with a triangle that points at the actor, in front of a faint glow.</summary>
public class TabPanel : Graphic
{
    const float TriangleSize = 16, GlowSize = 0;
    static readonly Colour glowColour = Colour.White.Faded(25 / 255f), glowEdgeColour = Colour.White.Faded(0);
    static readonly Vector2[] glowDirections =
    [
        new(0, -1), new(-0.4f, -0.9f), new(-0.7f, -0.7f), new(-0.9f, -0.4f), new(-1, 0), new(-0.9f, 0.4f), new(-0.7f, 0.7f), new(-0.4f, 0.9f),
        new(0, 1), new(0.4f, 0.9f), new(0.7f, 0.7f), new(0.9f, 0.4f), new(1, 0), new(0.9f, -0.4f), new(0.7f, -0.7f), new(0.4f, -0.9f),
    ];

    Vector4 weights;

    /// <summary>Size of the triangle, from 0 to 1, for a tab above (x), right of (y), below (z) and left of (w) its actor.</summary>
    public Vector4 triangleWeights
    {
        get => weights;
        set
        {
            // Skips the redraw for changes too small to see.
            if ((value - weights).LengthSquared() < 1e-10f) return;
            weights = value;
            Redraw();
        }
    }

    protected override void BuildMesh(Mesh mesh)
    {
        var r = Rectangle.Rect;
        var centre = r.Centre;
        var (above, right, below, left) = (TriangleSize * weights.X, TriangleSize * weights.Y, TriangleSize * weights.Z, TriangleSize * weights.W);
        float largestTriangle = Maths.Max(above, right, below, left);
        // Half the size of the panel, but no less than the largest triangle, whose base would
        // otherwise be wider than its side: a height of 20 with a full triangle gives 16, not 10.
        float x = MathF.Max(largestTriangle, r.Width / 2), y = MathF.Max(largestTriangle, r.Height / 2);

        float glowRadius = GlowSize + 4 * MathF.Max(x, y);
        AddFan(glowColour, glowEdgeColour, glowDirections.Select(direction => direction * glowRadius));
        // Three points on each side form its triangle. At weight 1 the tip stands out by 16 from a
        // base of 32; at weight 0 the three points coincide on the edge. A tab above its actor
        // points down, hence the negative y.
        AddFan(Colour.Black, Colour.Black,
        [
            new(above, -y), new(0, -y - above), new(-above, -y), new(-x, -y),
            new(-x, -right), new(-x - right, 0), new(-x, right), new(-x, y),
            new(-below, y), new(0, y + below), new(below, y), new(x, y),
            new(x, left), new(x + left, 0), new(x, -left), new(x, -y),
        ]);

        void AddFan(Colour innerColour, Colour outerColour, IEnumerable<Vector2> outline)
        {
            // The second fan follows the first in the same lists, so its indices start at this
            // offset.
            int first = mesh.Positions.Count;
            Add(centre, innerColour);
            foreach (var offset in outline) Add(centre + offset, outerColour);
            var part = mesh.Parts.Count > 0 ? mesh.Parts[0] : mesh.AddPart(Primitive.Triangles);
            int count = mesh.Positions.Count - first - 1;
            // The remainder closes the ring: with 16 outline points, the last triangle joins point
            // 16 to point 1.
            for (int i = 0; i < count; i++) part.Indices.AddRange([first, first + 1 + i, first + 1 + (i + 1) % count]);
        }

        void Add(Vector2 position, Colour colour)
        {
            // The three lists run in parallel, with one entry per vertex.
            mesh.Positions.Add(new Vector3(position, 0));
            mesh.Colours.Add(colour);
            mesh.Uv.Add(default);
        }
    }
}
