using System.Numerics;

namespace Engine;

public enum Anchor { UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight }

/// <summary>A drawn glyph: its code point, the first of its four vertices, and the index of its material.</summary>
public readonly record struct BitmapGlyph(int Code, int Vertex, int Material);

/// <summary>
/// Text in a pixel font. Supports &lt;b&gt; &lt;i&gt; &lt;color=..&gt; &lt;material=N&gt;, where N is the index of one of its materials.
/// Bounds are correct as soon as the text is set.
/// </summary>
public class BitmapText : Renderer
{
    /// <summary>Size of a font pixel in local units, at a <see cref="characterSize"/> of 1.</summary>
    const float PixelSize = 0.1f;
    /// <summary>Italic glyphs lean to the right by one pixel for this many pixels of their height.</summary>
    const float Slant = 4;
    /// <summary>A Thai vowel that consists of a ring and a letter, and the ring alone.</summary>
    const int SaraAm = 0x0E33, Nikhahit = 0x0E4D;
    /// <summary>Thai letters with a high stroke at their end. Marks above them move to the left.</summary>
    const string TallLetters = "ปฝฟฬ";
    /// <summary>How far marks move because of <see cref="TallLetters"/>, as a fraction of a cell.</summary>
    const float MarkShift = 0.3f;

    readonly record struct Style(bool IsBold, bool IsItalic, Colour? Colour, int Material);

    readonly List<(int code, Style style)> characters = [];
    readonly List<(int first, int end, int width)> lines = [];
    readonly List<(string tag, Style before)> openTags = [];
    readonly List<BitmapGlyph> glyphs = [];
    string source = "";
    PixelFont pixelFont;
    FontAsset fallback;
    Anchor anchorPosition = Anchor.UpperLeft;
    Align alignment;
    float spacing = 1, scale = 1;
    Vector2 grid;
    Colour ownColour = Colour.White;
    /// <summary>Right edge of the last base glyph, where its marks are placed.</summary>
    float markPosition;
    /// <summary>Upper edge of the marks above the last base glyph, in font pixels.</summary>
    int marksHeight;
    /// <summary>How far marks above the last base glyph move to the left, in font pixels.</summary>
    int marksShift;
    /// <summary><see cref="PixelFont.TextureVersion"/> when the mesh was built.</summary>
    int textureVersion;
    /// <summary>Left edge of the last base glyph's cell.</summary>
    float cellStart;
    /// <summary>Width of the last base glyph's cell.</summary>
    int cellWidth;
    bool readsMarkup = true, isStale = true;

    public string text { get => source; set => Change(ref source, value ?? ""); }
    public PixelFont font { get => pixelFont ??= Fonts.FindPixel("Typewriter"); set => Change(ref pixelFont, value); }
    /// <summary>Supplies the glyphs that <see cref="font"/> lacks.</summary>
    public FontAsset fallbackFont { get => fallback; set => Change(ref fallback, value); }
    public Anchor anchor { get => anchorPosition; set => Change(ref anchorPosition, value); }
    public Align align { get => alignment; set => Change(ref alignment, value); }
    public float lineSpacing { get => spacing; set => Change(ref spacing, value); }
    /// <summary>Scale of the glyphs, relative to the font's own size.</summary>
    public float characterSize { get => scale; set => Change(ref scale, value); }
    /// <summary>Size of a cell in font pixels. Each glyph is placed into a cell, wide glyphs into two, and marks onto the glyph before them. Only Thai letters keep their own width. Zero keeps that of each glyph.</summary>
    public Vector2 cell { get => grid; set => Change(ref grid, value); }
    public Colour colour { get => ownColour; set => Change(ref ownColour, value); }
    public bool markup { get => readsMarkup; set => Change(ref readsMarkup, value); }

    public BitmapText() => mesh = new Mesh { Name = "Text" };

    /// <summary>All drawn glyphs, in reading order.</summary>
    public IReadOnlyList<BitmapGlyph> Glyphs
    {
        get
        {
            Refresh();
            return glyphs;
        }
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        isStale = true;
    }

    /// <summary>Returns the width and height in font pixels, multiplied by <see cref="characterSize"/>.</summary>
    public Vector2 Measure() => Measure(source);

    public Vector2 Measure(string text)
    {
        Parse(text);
        return Size * scale;
    }

    /// <summary>Size of the text that was read last, in font pixels.</summary>
    Vector2 Size
    {
        get
        {
            int width = 0;
            foreach (var line in lines) width = Math.Max(width, line.width);
            return new Vector2(width, Height);
        }
    }

    float Height => lines.Count == 0 ? 0 : grid.Y > 0 ? lines.Count * grid.Y : font.LineHeight * (1 + (lines.Count - 1) * spacing);
    float LineStep => grid.Y > 0 ? grid.Y : font.LineHeight * spacing;

    /// <summary>Returns how far a glyph advances. Thai letters keep their own width even in cells: squeezed into a cell, wide letters would become illegible, and narrow letters would seem to have spaces between them.</summary>
    int GetAdvance(in PixelGlyph glyph, int code) => glyph.Advance == 0 ? 0 : grid.X > 0 && !LineBreaks.IsThai(code) ? (int)grid.X * GlyphColumns.Count(code) : GlyphColumns.Count(code) > 0 ? glyph.Advance : 0;

    // ---- markup

    void Parse(string text)
    {
        characters.Clear();
        lines.Clear();
        openTags.Clear();
        var style = new Style();
        int first = 0, width = 0;
        for (int i = 0; i < text.Length; i++)
        {
            if (readsMarkup && text[i] == '<' && text.IndexOf('>', i) is var end and > 0 && ApplyTag(text[(i + 1)..end], ref style))
            {
                i = end;
                continue;
            }
            if (text[i] == '\n')
            {
                lines.Add((first, characters.Count, width));
                (first, width) = (characters.Count, 0);
                continue;
            }
            if (text[i] == '\r') continue;
            int code = char.ConvertToUtf32(text, i);
            if (code > char.MaxValue) i++;
            if (code == SaraAm) characters.Insert(FindRingIndex(first), (Nikhahit, style));
            characters.Add((code, style));
            width += GetAdvance(font.Find(code, fallback, style.IsBold), code);
        }
        if (text.Length > 0) lines.Add((first, characters.Count, width));
    }

    /// <summary>Returns the index for the ring of the Thai vowel SARA AM: directly behind its letter, because it lies below the tone marks.</summary>
    int FindRingIndex(int first)
    {
        int index = characters.Count;
        while (index > first && characters[index - 1].code is >= 0x0E48 and <= 0x0E4B) index--;
        return index;
    }

    /// <summary>Returns false for unknown tags, which are then shown as text.</summary>
    bool ApplyTag(string tag, ref Style style)
    {
        if (tag.StartsWith('/'))
        {
            int index = openTags.FindLastIndex(o => o.tag == tag[1..]);
            if (index >= 0)
            {
                style = openTags[index].before;
                openTags.RemoveRange(index, openTags.Count - index);
            }
            return index >= 0 || tag is "/b" or "/i" or "/color" or "/material";
        }
        var before = style;
        var parts = tag.Split('=', 2);
        switch (parts[0])
        {
            case "b": style = style with { IsBold = true }; break;
            case "i": style = style with { IsItalic = true }; break;
            case "color" when parts.Length > 1 && Colour.TryParse(parts[1].Trim('"'), out var colour): style = style with { Colour = colour }; break;
            case "material" when parts.Length > 1 && int.TryParse(parts[1], out int n): style = style with { Material = Math.Max(n, 0) }; break;
            default: return false;
        }
        openTags.Add((parts[0], before));
        return true;
    }

    // ---- mesh

    void Refresh()
    {
        if (!isStale && textureVersion == font.TextureVersion) return;
        isStale = false;
        if (SharedMaterials.Count == 0) SetSharedMaterials(font.Material);
        // If the texture is full before the end of a long text, it is cleared. The first glyphs then have to be found again.
        for (int attempt = 0; attempt < 2; attempt++)
        {
            textureVersion = font.TextureVersion;
            Build();
            if (textureVersion == font.TextureVersion) return;
        }
    }

    void Build()
    {
        Parse(source);
        mesh.Clear();
        glyphs.Clear();
        var size = Size;
        int column = (int)anchorPosition % 3, row = (int)anchorPosition / 3;
        float left = -size.X * column / 2, top = size.Y * row / 2;
        for (int i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            float freeWidth = size.X - line.width;
            float x = left + MathF.Floor(alignment switch { Align.Center => freeWidth / 2, Align.Right => freeWidth, _ => 0 });
            float baseline = top - font.Ascent - i * LineStep;
            for (int n = line.first; n < line.end; n++) x += AddGlyph(characters[n].code, characters[n].style, x, baseline);
        }
        // The bounds contain the whole lines, not only their visible pixels.
        mesh.MarkChanged(false);
        mesh.Bounds = Bounds.Between(new Vector3(left, top - size.Y, 0) * PixelSize * scale, new Vector3(left + size.X, top, 0) * PixelSize * scale);
    }

    float AddGlyph(int code, in Style style, float x, float baseline)
    {
        var glyph = font.Find(code, fallback, style.IsBold);
        int advance = GetAdvance(glyph, code);
        float verticalOffset = 0;
        if (advance > 0)
        {
            (cellStart, cellWidth) = (x, advance);
            if (grid.X > 0) x += MathF.Floor((advance - glyph.Advance) / 2f);
            markPosition = x + glyph.Advance;
            marksHeight = 0;
            marksShift = TallLetters.Contains((char)code) ? (int)MathF.Round(font.CellWidth * MarkShift) : 0;
        }
        // Lines below or through characters fill the whole cell, so that a word has a continuous one.
        else if (PixelFont.IsLine(code)) (x, glyph) = (cellStart, glyph with { Width = cellWidth });
        else
        {
            x = glyph.Left >= 0 ? markPosition - font.CellWidth : markPosition;
            if (glyph.Bottom > 0)
            {
                x -= marksShift;
                verticalOffset = Math.Max(marksHeight + 1 - glyph.Bottom, 0);
                marksHeight = glyph.Top + (int)verticalOffset;
            }
        }
        if (glyph.Width > 0)
        {
            glyphs.Add(new BitmapGlyph(code, mesh.Positions.Count, style.Material));
            AddQuad(glyph, style, x, baseline + verticalOffset);
        }
        return advance;
    }

    void AddQuad(in PixelGlyph glyph, in Style style, float x, float baseline)
    {
        while (mesh.Parts.Count <= style.Material) mesh.AddPart(Primitive.Quads);
        for (int corner = 0; corner < 4; corner++)
        {
            var side = new Vector2(corner >> 1, (corner + 1 >> 1) & 1);
            float up = glyph.Bottom + glyph.Height * side.Y;
            var p = new Vector2(x + glyph.Left + glyph.Width * side.X + (style.IsItalic ? MathF.Floor(up / Slant) : 0), baseline + up);
            mesh.Parts[style.Material].Indices.Add(mesh.Positions.Count);
            mesh.Positions.Add(new Vector3(p * PixelSize * scale, 0));
            mesh.Uv.Add(new Vector4(glyph.Uv.Min + glyph.Uv.Size * side, glyph.Uv.X, glyph.Uv.Right));
            // Shaders can move and distort each glyph by itself, so they need its origin and the height of its line.
            mesh.Uv2.Add(new Vector4(x, baseline, font.LineHeight, 0));
            mesh.Colours.Add(style.Colour is { } styleColour ? styleColour with { A = styleColour.A * ownColour.A } : ownColour);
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

    protected internal override void Prepare(Camera camera) => Refresh();
}
