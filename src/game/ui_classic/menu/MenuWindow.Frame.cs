namespace Clv.UI.Classic;

// The plate, and the darkness around it.
public partial class MenuWindow
{
    const float sizeAcceleration = 32;
    /// <summary>Beside the rows, and above and below them, both sides together.</summary>
    const int columnsAround = 4, rowsAround = 2;
    /// <summary>From row to row, in heights of a letter: calm to read, and room for a finger.</summary>
    const float airy = 1.4f;
    /// <summary>Pixels that stay free at the edges of the picture.</summary>
    const int margin = 16;
    /// <summary>A finger that presses again, as a share of the picture.</summary>
    const float samePlace = 0.03f;
    /// <summary>Columns and rows that the picture keeps free around the largest plate.</summary>
    const int outsidePlate = 2;

    /// <summary>Pixels by which the plate stands above the window's place.</summary>
    public static int ascent = 4;
    /// <summary>The darkness reaches further around a large plate; never less far than around one of so many letters.</summary>
    public static float minArea = 50;
    public static float epsilon = 0.001f;

    /// <summary>Never drawn: it says how large a letter's cell is.</summary>
    public BitmapText text;
    public TextMeta meta;
    public ScreenTrigger trigger, outside;
    /// <summary>Of one letter's cell, in pixels: as wide as a letter, as high as a row.</summary>
    public Vector2 glyph;
    /// <summary>How far a letter stands below its row's upper end.</summary>
    public float drop => MathF.Floor((glyph.Y - text.font.lineHeight) / 2);
    public Node plane, offset;
    public Node glow_tl, glow_tr, glow_bl, glow_br, glow_ct, glow_cb, glow_cl, glow_cr;
    readonly List<Renderer> frame = [];
    Material plane_m;
    Vector3 velocity;
    int lastPixelWidth, lastPixelHeight;
    PixelFont lastFont;
    /// <summary>The letters have changed their size.</summary>
    bool resize;
    /// <summary>Where the pointer was at that moment.</summary>
    Vector2 resizedAt = new(-1);

    void FindParts()
    {
        trigger = Get<ScreenTrigger>();
        outside = Find("Outside").Get<ScreenTrigger>();
        (offset, plane) = (Find("Offset"), Find("Offset/Plane"));
        (glow_tl, glow_tr, glow_bl, glow_br) = (Glow("TL"), Glow("TR"), Glow("BL"), Glow("BR"));
        (glow_ct, glow_cb, glow_cl, glow_cr) = (Glow("CT"), Glow("CB"), Glow("CL"), Glow("CR"));
        frame.AddRange(offset.GetAllInChildren<Renderer>());
        plane_m = plane.Get<Renderer>().material;
        text = Find("Text").Get<BitmapText>();
        meta = text.Get<TextMeta>();
        text.enabled = false;
        Measure(height);
        Switch(false);

        Node Glow(string side) => offset.Find("Glow_" + side);
    }

    public void EnableOutside() => outside.enabled = true;
    public void DisableOutside() => outside.enabled = false;
    public void EnableRenderers() => frame.ForEach(part => part.enabled = true);
    public void DisableRenderers() => frame.ForEach(part => part.enabled = false);
    public void OnTextResize() => (resize, resizedAt) = (true, Pointer.position);
    /// <summary>Who goes on pressing where an arrow has been does not want to leave.</summary>
    public bool HasShrunk => Vector2.Distance(Pointer.position, resizedAt) < samePlace;

    /// <summary>What cannot be seen cannot be hit.</summary>
    void Switch(bool on)
    {
        trigger.enabled = on;
        outside.enabled = on && current == this;
        if (on) EnableRenderers();
        else DisableRenderers();
        if (!on && menus.Exists()) menus.node.Active = false;
    }

    /// <summary>The rows stand closer where there are many of them for the picture.</summary>
    public void Measure(int rows)
    {
        glyph = text.GetCharSize(null);
        float most = MathF.Floor(View.height / (float)(rows + rowsAround + outsidePlate));
        glyph.Y = MathF.Max(glyph.Y, MathF.Min(most, MathF.Ceiling(text.font.lineHeight * airy)));
    }

    /// <summary>Gives a menu the usual letters, or smaller ones where it would not fit into the picture. True when they have changed.</summary>
    public bool Fit(Menu shown)
    {
        float columns = (shown.width + columnsAround + outsidePlate) * glyph.X / text.font.cellWidth;
        int usual = TextSettings.scale.GetValueOrDefault(meta.group), step = 0;
        while (usual + step > meta.data.minScale && !Fits(meta.font.Select(usual + step))) step--;
        return Dress(shown, step);

        bool Fits(PixelFont font) => columns * font.cellWidth <= View.width && (shown.height + rowsAround + outsidePlate) * font.lineHeight * text.lineSpacing <= View.height;
    }

    /// <summary>Gives a menu letters that are so many steps larger than usual.</summary>
    public bool Dress(Menu shown, int step)
    {
        bool changed = false;
        foreach (var one in shown.node.GetAllInChildren<TextMeta>().Append(meta))
        {
            if (one.scale == step) continue;
            one.scale = step;
            one.ReInstall();
            changed = true;
        }
        return changed;
    }

    /// <summary>Lays the menu out again when the picture or the letters have another size.</summary>
    void FollowSizes()
    {
        if (menu.Exists() && (resize || text.font != lastFont || View.width != lastPixelWidth || View.height != lastPixelHeight)) menu.Layout();
    }

    /// <summary>As a share of the picture, once it has grown to its menu.</summary>
    Vector2 PlateSize => new Vector2(width + columnsAround, height + rowsAround) * glyph * View.frag;

    public void UpdateSize(bool immediate)
    {
        if (menu.Exists() && !staticSize) (width, height) = (menu.width, menu.height);
        Stand();
        var target = new Vector3(PlateSize.X, 1, PlateSize.Y);
        if (immediate || resize) (plane.LocalScale, velocity) = (target, Vector3.Zero);
        else plane.LocalScale = Maths.AccelerateTowards(plane.LocalScale, target, ref velocity, sizeAcceleration, float.PositiveInfinity, Clock.RealDelta);

        var size = new Vector2(plane.LocalScale.X, plane.LocalScale.Z);
        var middle = new Vector2(0, ascent * View.frag.Y);
        offset.LocalPosition = new Vector3(middle, 0);
        (trigger.min, trigger.max) = (middle - size / 2, middle + size / 2);

        // As large as the plate is by now, not as it will be.
        var cells = size / View.frag / glyph - new Vector2(columnsAround, rowsAround);
        float reach = MathF.Max(minArea, cells.X * cells.Y) + glyph.Y;
        SpreadGlow(size, reach * View.frag);
        float covered = Math.Clamp(size.X * size.Y, 0, 1);
        foreach (var part in frame) part.material.Set("_Albedo", visibility * (0.5f + 0.5f * covered));
        plane_m.Set("_Alpha", visibility);
        plane_m.Set("_Extent", new Vector4(size / 2 / View.frag, 0, 0));
    }

    /// <summary>In the plate's own space x runs to the left and z down.</summary>
    void SpreadGlow(Vector2 size, Vector2 reach)
    {
        float x = size.X / 2, y = size.Y / 2;
        Place(glow_tl, x, -y, reach.X, reach.Y);
        Place(glow_tr, -x, -y, reach.X, reach.Y);
        Place(glow_bl, x, y, reach.X, reach.Y);
        Place(glow_br, -x, y, reach.X, reach.Y);
        Place(glow_ct, 0, -y, size.X, reach.Y);
        Place(glow_cb, 0, y, size.X, reach.Y);
        Place(glow_cl, x, 0, reach.X, size.Y);
        Place(glow_cr, -x, 0, reach.X, size.Y);

        static void Place(Node glow, float x, float z, float width, float height) =>
            (glow.LocalPosition, glow.LocalScale) = (new Vector3(x, 0, z), new Vector3(width, 1, height));
    }
}
