namespace Clv.UI.Modern;

/// <summary>Draws a window: a panel with a glow around it, and optionally a backdrop over the rest of the screen.</summary>
public class WindowPanel : Graphic
{
    const float InnerGlow = 0.1f;
    /// <summary>Directions around a corner, clockwise from the outward normal of one edge to that of the next.</summary>
    static readonly Vector2[] cornerFan = [new(0, -1), new(-0.383f, -0.924f), new(-0.707f, -0.707f), new(-0.924f, -0.383f), new(-1, 0)];

    public bool useGlow = true, useBackgroundFill, useBackground;

    public WindowPanel() => SetSharedMaterials(Resources.Find<Material>("Window"));

    // The shape of the backdrop depends on the display.
    protected override void OnActivated()
    {
        base.OnActivated();
        Devices.Display.Resized += Redraw;
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        Devices.Display.Resized -= Redraw;
    }

    protected override void BuildMesh(Mesh mesh)
    {
        var r = Rectangle.Rect;
        float glowRadius = (r.Width + r.Height) / 2, fill = useBackgroundFill ? 1 : 0;
        Vector2[] corners = [r.Min, new(r.X, r.Top), r.Max, new(r.Right, r.Y)];
        var part = mesh.AddPart(Primitive.Triangles);

        foreach (var corner in corners) Add(corner, Colour.Black, 1);
        part.Indices.AddRange([0, 1, 2, 0, 2, 3]);

        foreach (var corner in corners) Add(corner, Colour.White, useGlow ? InnerGlow : 0);
        for (int c = 0; c < 4; c++)
            foreach (var direction in cornerFan) Add(corners[c] + glowRadius * RotateByQuarters(direction, c), Colour.White, 0);
        for (int c = 0; c < 4; c++)
        {
            int innerVertex = 4 + c, nextInnerVertex = 4 + (c + 1) % 4;
            for (int i = 0; i < 5; i++) part.Indices.AddRange([innerVertex, GetOuterVertex(c, i), GetOuterVertex(c, i + 1)]);
            part.Indices.AddRange([innerVertex, GetOuterVertex(c, 5), nextInnerVertex]);
        }

        if (!useBackground) return;
        // Wherever the panel is, the backdrop has to cover the whole canvas.
        var backdropMargin = Vector2.Max(new Vector2(glowRadius), Canvas.Size - r.Size);
        Add(r.Min - backdropMargin, Colour.White, 0);
        Add(new Vector2(r.X - backdropMargin.X, r.Top + backdropMargin.Y), Colour.White, 0);
        Add(r.Max + backdropMargin, Colour.White, 0);
        Add(new Vector2(r.Right + backdropMargin.X, r.Y - backdropMargin.Y), Colour.White, 0);
        for (int c = 0; c < 4; c++)
        {
            int farVertex = 28 + c, nextFarVertex = 28 + (c + 1) % 4;
            for (int i = 0; i < 4; i++) part.Indices.AddRange([farVertex, GetOuterVertex(c, i + 1), GetOuterVertex(c, i)]);
            part.Indices.AddRange([farVertex, nextFarVertex, GetOuterVertex(c, 4), GetOuterVertex(c, 4), nextFarVertex, GetOuterVertex(c, 5)]);
        }

        static int GetOuterVertex(int corner, int step) => 8 + (corner * 5 + step) % 20;

        void Add(Vector2 position, Colour colour, float glow)
        {
            mesh.Positions.Add(new Vector3(position, 0));
            mesh.Colours.Add(colour);
            mesh.Uv.Add(new Vector4(glow, fill, 0, 0));
        }
    }

    /// <summary>Rotates clockwise by a number of quarter turns.</summary>
    static Vector2 RotateByQuarters(Vector2 v, int quarters)
    {
        for (; quarters > 0; quarters--) v = new Vector2(v.Y, -v.X);
        return v;
    }
}
