namespace Clv.UI.Classic;

// The window's background and the soft shadow around it. Nodes and materials call the shadow "Glow".
public partial class MenuWindow
{
    const float SizeAcceleration = 32;
    /// <summary>Padding around the rows, in columns and rows, both sides together.</summary>
    const int ColumnsAround = 4, RowsAround = 2;
    /// <summary>Usual distance between rows, in line heights.</summary>
    const float RowSpacing = 1.4f;
    /// <summary>Margin at the edges of the screen, in pixels.</summary>
    const int Margin = 16;
    /// <summary>Distance that the pointer may move and still count as unmoved, as a fraction of the screen.</summary>
    const float RepeatedPressDistance = 0.03f;
    /// <summary>Columns and rows of the screen that stay free around the largest window, both sides together.</summary>
    const int MarginCells = 2;

    /// <summary>Pixels by which the background is raised above the window's position.</summary>
    public static int ascent = 4;
    /// <summary>The shadow grows with the number of cells in the window. A window with fewer cells than this has the shadow of one with this many.</summary>
    public static float minArea = 50;
    /// <summary>Depth by which <see cref="outside"/> lies behind the window.</summary>
    public static float epsilon = 0.001f;

    /// <summary>Never drawn: measures the size of a glyph's cell.</summary>
    public BitmapText text;
    public TextMeta meta;
    public ScreenTrigger trigger, outside;
    /// <summary>Size of a cell in pixels: as wide as a glyph, as high as a row.</summary>
    public Vector2 glyph;
    /// <summary>Distance from the top of a row to the top of its glyphs, in pixels.</summary>
    public float TextTopOffset => MathF.Floor((glyph.Y - text.font.LineHeight) / 2);
    public Node plane, offset;
    public Node glow_tl, glow_tr, glow_bl, glow_br, glow_ct, glow_cb, glow_cl, glow_cr;
    readonly List<Renderer> frame = [];
    Material plane_m;
    Vector3 velocity;
    int lastPixelWidth, lastPixelHeight;
    PixelFont lastFont;
    /// <summary>Whether the text size has changed.</summary>
    bool resize;
    /// <summary>Position of the pointer when the text size changed.</summary>
    Vector2 pointerAtResize = new(-1);

    void FindParts()
    {
        trigger = Get<ScreenTrigger>();
        outside = Find("Outside").Get<ScreenTrigger>();
        (offset, plane) = (Find("Offset"), Find("Offset/Plane"));
        (glow_tl, glow_tr, glow_bl, glow_br) = (FindGlow("TL"), FindGlow("TR"), FindGlow("BL"), FindGlow("BR"));
        (glow_ct, glow_cb, glow_cl, glow_cr) = (FindGlow("CT"), FindGlow("CB"), FindGlow("CL"), FindGlow("CR"));
        frame.AddRange(offset.GetAllInChildren<Renderer>());
        plane_m = plane.Get<Renderer>().material;
        text = Find("Text").Get<BitmapText>();
        meta = text.Get<TextMeta>();
        text.enabled = false;
        UpdateGlyphSize(height);
        SetShown(false);

        Node FindGlow(string side) => offset.Find("Glow_" + side);
    }

    public void EnableOutside() => outside.enabled = true;
    public void DisableOutside() => outside.enabled = false;
    public void EnableRenderers() => frame.ForEach(renderer => renderer.enabled = true);
    public void DisableRenderers() => frame.ForEach(renderer => renderer.enabled = false);
    public void OnTextResize() => (resize, pointerAtResize) = (true, Pointer.position);
    /// <summary>Whether the pointer is still where it was when the text size changed. A player who keeps pressing where an arrow was does not want to leave the menu.</summary>
    public bool PointerHasStayedSinceResize => Vector2.Distance(Pointer.position, pointerAtResize) < RepeatedPressDistance;

    /// <summary>Shows or hides the window. A hidden window must not accept presses.</summary>
    void SetShown(bool isShown)
    {
        trigger.enabled = isShown;
        outside.enabled = isShown && current == this;
        if (isShown) EnableRenderers();
        else DisableRenderers();
        if (!isShown && menus.Exists()) menus.node.IsActive = false;
    }

    /// <summary>Updates <see cref="glyph"/>. The rows move closer together if there are many of them for the height of the screen.</summary>
    public void UpdateGlyphSize(int rows)
    {
        glyph = text.GetCharSize(null);
        float maxRowHeight = MathF.Floor(View.height / (float)(rows + RowsAround + MarginCells));
        glyph.Y = MathF.Max(glyph.Y, MathF.Min(maxRowHeight, MathF.Ceiling(text.font.LineHeight * RowSpacing)));
    }

    /// <summary>Gives a menu the usual text size, or a smaller one if it would not fit the screen. Returns whether the size has changed.</summary>
    public bool FitTextSize(Menu targetMenu)
    {
        float columns = (targetMenu.width + ColumnsAround + MarginCells) * glyph.X / text.font.CellWidth;
        int usualScale = TextSettings.scale.GetValueOrDefault(meta.group), step = 0;
        while (usualScale + step > meta.data.minScale && !Fits(meta.font.Select(usualScale + step))) step--;
        return ApplyTextScale(targetMenu, step);

        bool Fits(PixelFont font) => columns * font.CellWidth <= View.width && (targetMenu.height + RowsAround + MarginCells) * font.LineHeight * text.lineSpacing <= View.height;
    }

    /// <summary>Sets a menu's text size, in steps relative to the usual one. Returns whether it has changed.</summary>
    public bool ApplyTextScale(Menu targetMenu, int step)
    {
        bool changed = false;
        foreach (var textMeta in targetMenu.node.GetAllInChildren<TextMeta>().Append(meta))
        {
            if (textMeta.scale == step) continue;
            textMeta.scale = step;
            textMeta.ReInstall();
            changed = true;
        }
        return changed;
    }

    /// <summary>Lays the menu out again when the screen or the text has changed its size.</summary>
    void UpdateLayoutIfResized()
    {
        if (menu.Exists() && (resize || text.font != lastFont || View.width != lastPixelWidth || View.height != lastPixelHeight)) menu.Layout();
    }

    /// <summary>Size that the background grows or shrinks to, as a fraction of the screen.</summary>
    Vector2 TargetSize => new Vector2(width + ColumnsAround, height + RowsAround) * glyph * View.frag;

    public void UpdateSize(bool immediate)
    {
        if (menu.Exists() && !staticSize) (width, height) = (menu.width, menu.height);
        UpdatePosition();
        var target = new Vector3(TargetSize.X, 1, TargetSize.Y);
        if (immediate || resize) (plane.LocalScale, velocity) = (target, Vector3.Zero);
        else plane.LocalScale = Maths.AccelerateTowards(plane.LocalScale, target, ref velocity, SizeAcceleration, float.PositiveInfinity, Clock.RealDelta);

        var size = new Vector2(plane.LocalScale.X, plane.LocalScale.Z);
        var middle = new Vector2(0, ascent * View.frag.Y);
        offset.LocalPosition = new Vector3(middle, 0);
        (trigger.min, trigger.max) = (middle - size / 2, middle + size / 2);

        // The shadow fits the current size of the background, not its target.
        var cells = size / View.frag / glyph - new Vector2(ColumnsAround, RowsAround);
        float glowReach = MathF.Max(minArea, cells.X * cells.Y) + glyph.Y;
        SpreadGlow(size, glowReach * View.frag);
        float coveredArea = Math.Clamp(size.X * size.Y, 0, 1);
        foreach (var renderer in frame) renderer.material.Set("_Albedo", visibility * (0.5f + 0.5f * coveredArea));
        plane_m.Set("_Alpha", visibility);
        plane_m.Set("_Extent", new Vector4(size / 2 / View.frag, 0, 0));
    }

    /// <summary>In the local space of <see cref="offset"/> x runs to the left and z downwards.</summary>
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
