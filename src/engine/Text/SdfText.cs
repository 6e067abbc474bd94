using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

public enum Align { Left, Center, Right, Justified }
public enum AlignVertical { Top, Middle, Bottom, Baseline, Midline }

/// <summary>
/// Text rendered from signed distance fields: sharp at any size, with markup, links, pages and right-to-left text.
/// On a node with a <see cref="Rectangle"/> it fills that; elsewhere it is placed at the origin. Outside of canvases, a unit of size is 0.1 metres.
/// </summary>
public class SdfText : Renderer
{
    [Flags]
    enum DirtyFlags { Nothing, Colours = 1, Positions = 2, Glyphs = 4 }

    static readonly TextComposer measuringComposer = new();

    readonly TextComposer composer = new();
    DirtyFlags dirtyFlags = DirtyFlags.Glyphs;
    string source = "";
    FontAsset fontAsset;
    Material materialOverride;
    float fontSize = 36, letterGap, lineGap, opacity = 1;
    int fontWeight = 400, shownPage = 1;
    bool isItalic, isWrapping = true, isRightToLeft, isPaged;
    Colour ownColour = Colour.White;
    Align alignment;
    AlignVertical verticalAlignment;
    Vector4 margins;
    TextBounds area;
    float wrappedWidth = -1, wrappedHeight;

    public string text { get => source; set => Change(ref source, value ?? "", DirtyFlags.Glyphs); }
    public FontAsset font { get => fontAsset ??= Fonts.Default; set => Change(ref fontAsset, value, DirtyFlags.Glyphs); }
    /// <summary>The material of all glyphs whose tags give no other font. Null for the font's own.</summary>
    public Material fontMaterial { get => materialOverride; set => Change(ref materialOverride, value, DirtyFlags.Glyphs); }
    public float size { get => fontSize; set => Change(ref fontSize, value, DirtyFlags.Glyphs); }
    public int weight { get => fontWeight; set => Change(ref fontWeight, value, DirtyFlags.Glyphs); }
    public bool italic { get => isItalic; set => Change(ref isItalic, value, DirtyFlags.Glyphs); }
    public Colour colour { get => ownColour; set => Change(ref ownColour, value, DirtyFlags.Colours); }
    public Align align { get => alignment; set => Change(ref alignment, value, DirtyFlags.Glyphs); }
    public AlignVertical alignVertical { get => verticalAlignment; set => Change(ref verticalAlignment, value, DirtyFlags.Positions); }
    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 margin { get => margins; set => Change(ref margins, value, DirtyFlags.Positions); }
    public bool wraps { get => isWrapping; set => Change(ref isWrapping, value, DirtyFlags.Positions); }
    /// <summary>Lines begin at the right, if the text has any right-to-left characters. Latin words in them keep their direction.</summary>
    public bool rightToLeft { get => isRightToLeft; set => Change(ref isRightToLeft, value, DirtyFlags.Glyphs); }
    /// <summary>In hundredths of the font size.</summary>
    public float characterSpacing { get => letterGap; set => Change(ref letterGap, value, DirtyFlags.Glyphs); }
    /// <summary>In hundredths of the font size.</summary>
    public float lineSpacing { get => lineGap; set => Change(ref lineGap, value, DirtyFlags.Positions); }
    /// <summary>Shows one page at a time. Pages end at "&lt;page&gt;" and where the height is used up.</summary>
    public bool paged { get => isPaged; set => Change(ref isPaged, value, DirtyFlags.Positions); }
    public int page { get => shownPage; set => Change(ref shownPage, value, DirtyFlags.Positions); }
    public bool hitByPointer { get; set; }
    /// <summary>Opacity of the whole text, multiplied by that of its colour.</summary>
    public float alpha { get => opacity; set => Change(ref opacity, value, DirtyFlags.Colours); }

    /// <summary>The result of the last layout. Call <see cref="Rebuild"/> first if something has changed since.</summary>
    public TextLayout Layout { get; } = new();
    /// <summary>Raised after vertices or colours have been updated, before they are drawn. Listeners can change both.</summary>
    public event Action<SdfText> BeforeDrawn;
    /// <summary>Raised after every new layout.</summary>
    public event Action<SdfText> LaidOut;

    public SdfText() => mesh = new Mesh { Name = "Text" };

    void Change<T>(ref T field, T value, DirtyFlags flags)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        dirtyFlags |= flags;
        if (flags != DirtyFlags.Colours) wrappedWidth = -1;
    }

    public bool HasPendingChanges => dirtyFlags != DirtyFlags.Nothing || area != GetArea();

    /// <summary>Updates the layout now instead of when the text is drawn.</summary>
    public void Rebuild()
    {
        dirtyFlags |= DirtyFlags.Positions;
        Refresh();
    }

    void Refresh()
    {
        var newArea = GetArea();
        if (area != newArea)
        {
            if (newArea.Box.Width != area.Box.Width && source.Contains('%')) dirtyFlags |= DirtyFlags.Glyphs;
            area = newArea;
            dirtyFlags |= DirtyFlags.Positions;
        }
        if (dirtyFlags == DirtyFlags.Nothing) return;
        bool isNew = dirtyFlags > DirtyFlags.Colours;
        if (isNew) LayOut();
        dirtyFlags = DirtyFlags.Nothing;
        Recolour();
        if (isNew) LaidOut?.Invoke(this);
        BeforeDrawn?.Invoke(this);
        mesh.MarkChanged();
    }

    void LayOut()
    {
        if ((dirtyFlags & DirtyFlags.Glyphs) != 0) Read(composer, source, area.Box.Width);
        Wrap(area.IsBound && isWrapping ? area.Box.Width : float.MaxValue);
        TextPlacer.Place(composer, area, Layout, mesh);
        UpdateMaterials();
    }

    /// <summary>Sets the materials of the layout. Copies that were made for this text stay, as long as it needs the same materials.</summary>
    void UpdateMaterials()
    {
        bool isUnchanged = lastMaterials.Count == Layout.Parts.Count;
        for (int i = 0; isUnchanged && i < lastMaterials.Count; i++) isUnchanged = lastMaterials[i] == Layout.Parts[i].Material;
        if (isUnchanged) return;
        lastMaterials.Clear();
        foreach (var part in Layout.Parts) lastMaterials.Add(part.Material);
        SetSharedMaterials(lastMaterials);
    }
    readonly List<Material> lastMaterials = [];

    CharacterStyle BaseStyle => new() { Font = font, Weight = fontWeight, IsItalic = isItalic, Size = fontSize, Align = alignment, Material = materialOverride };

    void Read(TextComposer composer, string text, float width) => composer.Read(text, BaseStyle, width, isRightToLeft, letterGap);

    void Wrap(float width)
    {
        if (wrappedWidth == width) return;
        wrappedWidth = width;
        wrappedHeight = composer.BreakLines(width, lineGap);
    }

    TextBounds GetArea()
    {
        var bounds = new TextBounds { Unit = 1, Vertical = verticalAlignment, Page = isPaged ? Math.Max(shownPage, 1) : 0 };
        if (node == null) return bounds;
        if (Canvas == null) bounds.Unit = 0.1f;
        if (node.Get<Rectangle>() is not { } rectangle) return bounds;
        var rect = rectangle.Rect;
        float unit = bounds.Unit;
        bounds.IsBound = true;
        bounds.Box = new Rect(rect.X / unit + margins.X, rect.Y / unit + margins.W, rect.Width / unit - margins.X - margins.Z, rect.Height / unit - margins.Y - margins.W);
        return bounds;
    }

    /// <summary>Applies the colours from the markup, or the text's own. The opacity of the text applies to both.</summary>
    void Recolour()
    {
        var colours = CollectionsMarshal.AsSpan(mesh.Colours);
        float fade = ownColour.A * opacity;
        foreach (ref readonly var character in CollectionsMarshal.AsSpan(Layout.Characters))
        {
            if (!character.visible) continue;
            var colour = character.colour ?? ownColour with { A = 1 };
            colours.Slice(character.Vertex, character.corners).Fill(colour with { A = colour.A * fade });
        }
    }

    // ---- measurement

    /// <summary>Returns the size with margins: the width without wrapping, and the height at the current width, or at the given one.</summary>
    public Vector2 GetPreferredSize(string text = null, float? width = null)
    {
        var newArea = GetArea();
        float available = !isWrapping ? float.MaxValue
            : width is { } givenWidth ? givenWidth - margins.X - margins.Z
            : newArea.IsBound ? newArea.Box.Width : float.MaxValue;
        float height, natural;
        if (text == null || text == source)
        {
            if ((dirtyFlags & DirtyFlags.Glyphs) != 0)
            {
                Read(composer, source, newArea.Box.Width);
                dirtyFlags = dirtyFlags & ~DirtyFlags.Glyphs | DirtyFlags.Positions;
                wrappedWidth = -1;
            }
            if (wrappedWidth != available) dirtyFlags |= DirtyFlags.Positions;
            Wrap(available);
            (natural, height) = (composer.NaturalWidth, wrappedHeight);
        }
        else
        {
            Read(measuringComposer, text, available);
            (natural, height) = (measuringComposer.NaturalWidth, measuringComposer.BreakLines(available, lineGap));
        }
        return new Vector2(natural + margins.X + margins.Z, height + margins.Y + margins.W) * newArea.Unit;
    }

    /// <summary>Reduces line spacing and font size until the text fits into its rectangle without splitting words. Centred lines then become about equally long.</summary>
    public void Fit()
    {
        const float ShrinkFactor = 0.96f, MaxLineHeight = 1.5f;
        var rectangle = node.Get<Rectangle>();
        wraps = true;
        while (!Fits(rectangle.Size.Y))
            if (font.LineHeight / font.PointSize + lineSpacing / 100 > MaxLineHeight) lineSpacing -= 4;
            else size *= ShrinkFactor;
        if (align != Align.Center) return;
        var originalSize = rectangle.sizeDelta;
        float height = GetPreferredSize().Y, widthFactor = 1;
        for (float next = ShrinkFactor; next > 0.3f; next *= ShrinkFactor)
        {
            rectangle.sizeDelta = originalSize * new Vector2(next, 1);
            if (!Fits(height)) break;
            widthFactor = next;
        }
        rectangle.sizeDelta = originalSize * new Vector2(widthFactor, 1);
    }

    bool Fits(float height) => GetPreferredSize().Y <= height * 1.001f && !composer.CutsWords;

    /// <summary>The area of the shown text without margins, in local coordinates.</summary>
    public Rect DrawnBounds
    {
        get
        {
            Refresh();
            return Layout.Bounds;
        }
    }

    public override Bounds Bounds
    {
        get
        {
            Refresh();
            return base.Bounds;
        }
    }

    protected internal override void Prepare(Camera camera)
    {
        Refresh();
        if (Stage.RenderBackend != null) GlyphAtlas.RenderPending();
    }

    // ---- hit testing

    /// <summary>Converts a screen pixel to local coordinates on the plane of the text.</summary>
    Vector2? ToLocal(Vector2 pixel, Camera camera)
    {
        if (camera == null && Canvas != null)
        {
            var local = node.PointToLocal(new Vector3(Canvas.ToCanvas(pixel), 0));
            return new Vector2(local.X, local.Y);
        }
        camera ??= Camera.Main;
        if (camera == null) return null;
        var area = camera.PixelRect;
        var ray = camera.GetViewportRay((pixel - area.Min) / area.Size);
        var (origin, direction) = (node.PointToLocal(ray.Origin), node.VectorToLocal(ray.Direction));
        if (MathF.Abs(direction.Z) < 1e-9f) return null;
        var hit = origin - direction * (origin.Z / direction.Z);
        return new Vector2(hit.X, hit.Y);
    }

    /// <summary>Returns the index of the link under a screen pixel, or -1.</summary>
    public int FindLink(Vector2 pixel, Camera camera = null)
    {
        Refresh();
        if (Layout.Links.Count == 0 || ToLocal(pixel, camera) is not { } point) return -1;
        for (int i = 0; i < Layout.Links.Count; i++)
        {
            var link = Layout.Links[i];
            for (int c = link.first; c < link.first + link.count; c++)
            {
                var character = Layout.Characters[c];
                if ((!isPaged || character.page == shownPage) && point.X >= character.left && point.X <= character.right && point.Y >= character.bottom && point.Y <= character.top) return i;
            }
        }
        return -1;
    }

    /// <summary>Returns the index of the character nearest to a screen pixel, or -1 if there is none.</summary>
    public int FindNearestCharacter(Vector2 pixel, Camera camera = null)
    {
        Refresh();
        if (ToLocal(pixel, camera) is not { } point) return -1;
        int nearest = -1;
        float minSquaredDistance = float.MaxValue;
        for (int i = 0; i < Layout.Characters.Count; i++)
        {
            var character = Layout.Characters[i];
            if (isPaged && character.page != shownPage) continue;
            var closest = Vector2.Clamp(point, new Vector2(character.left, character.bottom), new Vector2(character.right, character.top));
            float distance = Vector2.DistanceSquared(point, closest);
            if (distance >= minSquaredDistance) continue;
            minSquaredDistance = distance;
            nearest = i;
        }
        return nearest;
    }
}
