namespace Clv;

// Sizes and positions of the parts.
public partial class SaveWindow_Classic
{
    /// <summary>Dimensions of the window's parts, in pixels.</summary>
    /// <param name="Name">Suffix of the textures' names.</param>
    /// <param name="Extent">Half the size of a slot.</param>
    /// <param name="Margin">Space between the slots and the sides of the window.</param>
    /// <param name="Gap">Space above the line, and part of the space below it.</param>
    /// <param name="LineOffset">From the line's centre to its lower edge.</param>
    /// <param name="SlotOffset">From the centre of a slot's image to its lower left corner, on both axes.</param>
    record Size(string Name, int Extent, int Margin, int Gap, int LineOffset, int SlotOffset)
    {
        public int Width => 2 * (Margin + 4 * Extent);
    }

    static readonly Size tiny = new("Tiny", 37, 24, 10, -16, -128), small = new("Small", 74, 48, 16, -16, -128),
        medium = new("Medium", 128, 64, 22, -16, -128), large = new("Large", 184, 96, 32, -32, -256);

    /// <summary>Largest text size, in steps from the usual size of menus.</summary>
    const int MaxTextScale = 1;

    public int extent;
    /// <summary>Preferred height of the window's centre, from 0.5 in the middle of the screen to 1 at its top. It is lower if there is not enough room above.</summary>
    public float up = 0.5f;

    /// <summary>Selects the size by the height of the screen and the size of symbols. On narrow screens, the largest size that fits.</summary>
    static Size ChooseSize()
    {
        int symbolScale = TextSettings.scale.GetValueOrDefault("Symbol");
        var preferred = View.height < 720 || symbolScale < 0 ? small : symbolScale < 3 ? medium : large;
        return Array.Find([large, medium, small], size => size.Extent <= preferred.Extent && size.Width <= View.width) ?? tiny;
    }

    public void Layout()
    {
        var size = ChooseSize();
        extent = size.Extent;
        FitTextSize(size.Width - size.Margin);
        for (int i = 0; i < slots.Length; i++) SetTexture(slots[i], $"SaveSlot_{i}_{size.Name}", new Vector2(size.SlotOffset));
        SetTexture(line, "SaveLine_" + size.Name, new Vector2(-size.Width / 2, size.LineOffset));
        SetTexture(arrow, "SaveArrow_" + size.Name, new Vector2(-32, -16));
        line.width = size.Width;

        float rowHeight = header.mesh.GetCharSize(null).Y, y = rowHeight;
        Place(header.node, 0, y);
        y += 2 * rowHeight + extent;
        var corner = new Vector2(extent) * frag;
        for (int i = 0; i < slots.Length; i++)
        {
            Place(slots[i].node, (i - 1) * 3 * extent, y);
            (triggers[i].min, triggers[i].max) = (-corner, corner);
        }
        y += extent + size.Gap;
        Place(line.node, 0, y);
        Place(arrow.node, 0, y);
        rowHeight = location.mesh.GetCharSize(null).Y;
        y += 1.5f * rowHeight + size.Gap;
        Place(location.node, 0, y);
        y += 1.5f * rowHeight;
        Place(time.node, 0, y);

        int halfHeight = (int)(y + size.Margin) / 2;
        content.LocalPosition = new Vector3(0, halfHeight * frag.Y, content.LocalPosition.Z);
        SetScreenSize(size.Width, 2 * halfHeight);
        float maxCentre = 1 - (halfHeight + size.Margin / 4) * frag.Y;
        node.Position = node.Position with { Y = MathF.Max(MathF.Min(up, maxCentre), 0.5f) };
        menuw.position = new Vector2(node.Position.X, node.Position.Y);
        relayout = false;
        if (hint.Exists() && Gamepad.Live(this)) DropHint();
    }

    /// <summary>Reduces the text size by up to three steps if the titles of the saves do not fit.</summary>
    void FitTextSize(int maxWidth)
    {
        int scale = MaxTextScale;
        do
        {
            foreach (var text in new[] { location, time })
            {
                text.scale = scale;
                text.Install();
            }
        }
        while (selector.titles.Max(title => location.mesh.Measure(title).X) > maxWidth && scale-- > -2);
        time.scale--;
        time.Install();
    }

    void SetTexture(TextureMesh image, string name, Vector2 offset)
    {
        image.texture = textureByName[name];
        image.offset = offset;
    }

    void Place(Node part, float right, float down) => part.LocalPosition = new Vector3(right * frag.X, -MathF.Round(down) * frag.Y, part.LocalPosition.Z);

    public void OnTextResize() => relayout = true;
    public void OnScreenResize() => Layout();

    protected override void BeforeDraw(Camera camera)
    {
        if (relayout) Layout();
        base.BeforeDraw(camera);
    }
}
