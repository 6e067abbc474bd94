using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

public enum Align { Left, Center, Right, Justified }
public enum AlignVertical { Top, Middle, Bottom, Baseline, Midline }

/// <summary>Text drawn from signed distances: sharp at any size, with markup, links, pages and right-to-left runs.
/// On a node with a <see cref="Rectangle"/> it fills that; elsewhere it stands at the origin. Away from canvases a size unit is 0.1 metre.</summary>
public class SdfText : Renderer
{
    [Flags]
    enum DirtyFlags { Nothing, Colours = 1, Places = 2, Letters = 4 }

    static readonly TextComposer measuring = new();

    readonly TextComposer composer = new();
    DirtyFlags stale = DirtyFlags.Letters;
    string source = "";
    FontAsset fontAsset;
    Material look;
    float fontSize = 36, letterGap, lineGap, opacity = 1;
    int fontWeight = 400, shownPage = 1;
    bool isItalic, isWrapping = true, isRightToLeft, isPaged;
    Colour ownColour = Colour.White;
    Align alignment;
    AlignVertical verticalAlignment;
    Vector4 margins;
    TextBounds room;
    float brokenAt = -1, brokenHeight;

    public string text { get => source; set => Change(ref source, value ?? "", DirtyFlags.Letters); }
    public FontAsset font { get => fontAsset ??= Fonts.Default; set => Change(ref fontAsset, value, DirtyFlags.Letters); }
    /// <summary>How letters are drawn that no tag gives another look; the font's own material when null.</summary>
    public Material fontMaterial { get => look; set => Change(ref look, value, DirtyFlags.Letters); }
    public float size { get => fontSize; set => Change(ref fontSize, value, DirtyFlags.Letters); }
    public int weight { get => fontWeight; set => Change(ref fontWeight, value, DirtyFlags.Letters); }
    public bool italic { get => isItalic; set => Change(ref isItalic, value, DirtyFlags.Letters); }
    public Colour colour { get => ownColour; set => Change(ref ownColour, value, DirtyFlags.Colours); }
    public Align align { get => alignment; set => Change(ref alignment, value, DirtyFlags.Letters); }
    public AlignVertical alignVertical { get => verticalAlignment; set => Change(ref verticalAlignment, value, DirtyFlags.Places); }
    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 margin { get => margins; set => Change(ref margins, value, DirtyFlags.Places); }
    public bool wraps { get => isWrapping; set => Change(ref isWrapping, value, DirtyFlags.Places); }
    /// <summary>Lines begin at the right; Latin words within them keep their own direction.</summary>
    public bool rightToLeft { get => isRightToLeft; set => Change(ref isRightToLeft, value, DirtyFlags.Letters); }
    /// <summary>Both are in hundredths of the size.</summary>
    public float characterSpacing { get => letterGap; set => Change(ref letterGap, value, DirtyFlags.Letters); }
    public float lineSpacing { get => lineGap; set => Change(ref lineGap, value, DirtyFlags.Places); }
    /// <summary>Shows one page at a time, broken at "&lt;page&gt;" and where the height ends.</summary>
    public bool paged { get => isPaged; set => Change(ref isPaged, value, DirtyFlags.Places); }
    public int page { get => shownPage; set => Change(ref shownPage, value, DirtyFlags.Places); }
    public bool hitByPointer { get; set; }
    /// <summary>Fades the whole text, on top of its colour.</summary>
    public float alpha { get => opacity; set => Change(ref opacity, value, DirtyFlags.Colours); }

    /// <summary>Of the last layout; ask for <see cref="Rebuild"/> first when something has changed since.</summary>
    public TextLayout Layout { get; } = new();
    /// <summary>After the corners were made anew, before they are drawn: corners and colours may be rewritten here.</summary>
    public event Action<SdfText> BeforeDrawn;
    /// <summary>After every new layout.</summary>
    public event Action<SdfText> LaidOut;

    public SdfText() => mesh = new Mesh { name = "Text" };

    void Change<T>(ref T field, T value, DirtyFlags what)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        stale |= what;
        if (what != DirtyFlags.Colours) brokenAt = -1;
    }

    public bool HasPendingChanges => stale != DirtyFlags.Nothing || room != FindRoom();

    /// <summary>Lays the text out now instead of before the next draw.</summary>
    public void Rebuild()
    {
        stale |= DirtyFlags.Places;
        Refresh();
    }

    void Refresh()
    {
        var now = FindRoom();
        if (room != now)
        {
            if (now.Box.Width != room.Box.Width && source.Contains('%')) stale |= DirtyFlags.Letters;
            room = now;
            stale |= DirtyFlags.Places;
        }
        if (stale == DirtyFlags.Nothing) return;
        bool isNew = stale > DirtyFlags.Colours;
        if (isNew) LayOut();
        stale = DirtyFlags.Nothing;
        Recolour();
        if (isNew) LaidOut?.Invoke(this);
        BeforeDrawn?.Invoke(this);
        mesh.MarkChanged();
    }

    void LayOut()
    {
        if ((stale & DirtyFlags.Letters) != 0) Read(composer, source, room.Box.Width);
        Break(room.IsBound && isWrapping ? room.Box.Width : float.MaxValue);
        TextPlacer.Place(composer, room, Layout, mesh);
        ShareMaterials();
    }

    /// <summary>Copies that somebody made for this text stay, as long as it needs the same materials.</summary>
    void ShareMaterials()
    {
        bool same = shared.Count == Layout.parts.Count;
        for (int i = 0; same && i < shared.Count; i++) same = shared[i] == Layout.parts[i].Material;
        if (same) return;
        shared.Clear();
        foreach (var part in Layout.parts) shared.Add(part.Material);
        SetSharedMaterials(shared);
    }
    readonly List<Material> shared = [];

    CharacterStyle Plain => new() { font = font, weight = fontWeight, italic = isItalic, size = fontSize, align = alignment, material = look };

    void Read(TextComposer composer, string text, float width) => composer.Read(text, Plain, width, isRightToLeft, letterGap);

    void Break(float width)
    {
        if (brokenAt == width) return;
        brokenAt = width;
        brokenHeight = composer.Break(width, lineGap);
    }

    TextBounds FindRoom()
    {
        var found = new TextBounds { Unit = 1, Vertical = verticalAlignment, Page = isPaged ? Math.Max(shownPage, 1) : 0 };
        if (node == null) return found;
        if (Canvas == null) found.Unit = 0.1f;
        if (node.Get<Rectangle>() is not { } rectangle) return found;
        var rect = rectangle.Rect;
        float unit = found.Unit;
        found.IsBound = true;
        found.Box = new Rect(rect.X / unit + margins.X, rect.Y / unit + margins.W, rect.Width / unit - margins.X - margins.Z, rect.Height / unit - margins.Y - margins.W);
        return found;
    }

    /// <summary>Colours from the markup, or the text's own; both fade with it.</summary>
    void Recolour()
    {
        var colours = CollectionsMarshal.AsSpan(mesh.colours);
        float fade = ownColour.A * opacity;
        foreach (ref readonly var character in CollectionsMarshal.AsSpan(Layout.characters))
        {
            if (!character.visible) continue;
            var colour = character.colour ?? ownColour with { A = 1 };
            colours.Slice(character.vertex, character.corners).Fill(colour with { A = colour.A * fade });
        }
    }

    // ---- measures

    /// <summary>Margins included: the width without any wrapping, and the height at the current width unless another is given.</summary>
    public Vector2 PreferredSize(string text = null, float? width = null)
    {
        var now = FindRoom();
        float available = !isWrapping ? float.MaxValue
            : width is { } given ? given - margins.X - margins.Z
            : now.IsBound ? now.Box.Width : float.MaxValue;
        float height, natural;
        if (text == null || text == source)
        {
            if ((stale & DirtyFlags.Letters) != 0)
            {
                Read(composer, source, now.Box.Width);
                stale = stale & ~DirtyFlags.Letters | DirtyFlags.Places;
                brokenAt = -1;
            }
            if (brokenAt != available) stale |= DirtyFlags.Places;
            Break(available);
            (natural, height) = (composer.NaturalWidth, brokenHeight);
        }
        else
        {
            Read(measuring, text, available);
            (natural, height) = (measuring.NaturalWidth, measuring.Break(available, lineGap));
        }
        return new Vector2(natural + margins.X + margins.Z, height + margins.Y + margins.W) * now.Unit;
    }

    /// <summary>Takes smaller letters until all words find room in its rectangle, uncut; lines that stand far apart move together first. Lines in the middle of it become about equally long.</summary>
    public void Fit()
    {
        const float Step = 0.96f, Close = 1.5f;
        var rectangle = node.Get<Rectangle>();
        wraps = true;
        while (!Fits(rectangle.Size.Y))
            if (font.lineHeight / font.pointSize + lineSpacing / 100 > Close) lineSpacing -= 4;
            else size *= Step;
        if (align != Align.Center) return;
        var room = rectangle.sizeDelta;
        float height = PreferredSize().Y, share = 1;
        for (float next = Step; next > 0.3f; next *= Step)
        {
            rectangle.sizeDelta = room * new Vector2(next, 1);
            if (!Fits(height)) break;
            share = next;
        }
        rectangle.sizeDelta = room * new Vector2(share, 1);
    }

    bool Fits(float height) => PreferredSize().Y <= height * 1.001f && !composer.CutsWords;

    /// <summary>What is drawn, without margins, in the node's frame.</summary>
    public Rect DrawnBounds
    {
        get
        {
            Refresh();
            return Layout.bounds;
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
        if (Stage.RenderBackend != null) GlyphAtlas.Draw();
    }

    // ---- places

    /// <summary>A display pixel in the node's frame, on the plane of the text.</summary>
    Vector2? ToText(Vector2 pixel, Camera camera)
    {
        if (camera == null && Canvas != null)
        {
            var local = node.PointToLocal(new Vector3(Canvas.ToCanvas(pixel), 0));
            return new Vector2(local.X, local.Y);
        }
        camera ??= Camera.Main;
        if (camera == null) return null;
        var area = camera.PixelRect;
        var ray = camera.ViewportRay((pixel - area.Min) / area.Size);
        var (origin, direction) = (node.PointToLocal(ray.Origin), node.VectorToLocal(ray.Direction));
        if (MathF.Abs(direction.Z) < 1e-9f) return null;
        var hit = origin - direction * (origin.Z / direction.Z);
        return new Vector2(hit.X, hit.Y);
    }

    /// <summary>The link under a display pixel, or -1.</summary>
    public int LinkAt(Vector2 pixel, Camera camera = null)
    {
        Refresh();
        if (Layout.links.Count == 0 || ToText(pixel, camera) is not { } point) return -1;
        for (int i = 0; i < Layout.links.Count; i++)
        {
            var link = Layout.links[i];
            for (int c = link.first; c < link.first + link.count; c++)
            {
                var at = Layout.characters[c];
                if ((!isPaged || at.page == shownPage) && point.X >= at.left && point.X <= at.right && point.Y >= at.bottom && point.Y <= at.top) return i;
            }
        }
        return -1;
    }

    /// <summary>The character nearest to a display pixel, or -1 for an empty text.</summary>
    public int NearestCharacter(Vector2 pixel, Camera camera = null)
    {
        Refresh();
        if (ToText(pixel, camera) is not { } point) return -1;
        int nearest = -1;
        float least = float.MaxValue;
        for (int i = 0; i < Layout.characters.Count; i++)
        {
            var at = Layout.characters[i];
            if (isPaged && at.page != shownPage) continue;
            var closest = Vector2.Clamp(point, new Vector2(at.left, at.bottom), new Vector2(at.right, at.top));
            float away = Vector2.DistanceSquared(point, closest);
            if (away >= least) continue;
            least = away;
            nearest = i;
        }
        return nearest;
    }
}
