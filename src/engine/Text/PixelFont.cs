using System.Numerics;

namespace Engine;

/// <summary>A glyph's area in the font's texture, and its position in pixels relative to pen and baseline.</summary>
readonly record struct PixelGlyph(Rect Uv, int Left, int Bottom, int Width, int Height, int Advance)
{
    public int Top => Bottom + Height;
}

/// <summary>Glyphs on a pixel grid, stored as text in content/Fonts. Those that a font lacks are rasterised from the system's fonts.</summary>
public sealed class PixelFont
{
    /// <summary>Number of glyphs for which the texture should have room.</summary>
    const int GlyphCapacity = 2000;
    /// <summary>Number of the game's own symbols for which the texture has room.</summary>
    const int SymbolCapacity = 40;
    /// <summary>Number of glyphs of a traced typeface for which the texture has room.</summary>
    const int TypefaceCapacity = 60;
    /// <summary>Largest width and height of the texture in pixels.</summary>
    const int MaxTextureSize = 4096;
    /// <summary>Additional width of bold strokes, as a fraction of the line height.</summary>
    const float BoldGrowth = 0.035f;
    /// <summary>Font weight of symbols and of the system's glyphs.</summary>
    const int RegularWeight = 400;
    /// <summary>Square glyphs are lowered by their height divided by this.</summary>
    const int SquareDropDivisor = 20;
    /// <summary>Combining character that strikes out the character before it.</summary>
    const int Strikethrough = 0x0336;
    const int SaraAm = 0x0E33, SaraAa = 0x0E32;

    readonly Dictionary<int, bool[,]> glyphPixels;
    readonly float scale = 1;
    /// <summary>The same character can look different in another language, so the fallback font is part of the key.</summary>
    readonly Dictionary<(int, FontAsset, bool), PixelGlyph> glyphs = [];
    readonly Typeface symbols;
    readonly string typefaceName;
    readonly int textureSize;
    Texture texture;
    int x, y, rowHeight;

    public string Name;
    /// <summary>Pixels from line to line.</summary>
    public readonly int LineHeight;
    /// <summary>Width of an ordinary glyph's cell in pixels.</summary>
    public readonly int CellWidth;
    /// <summary>Pixels from the top of a line to its baseline.</summary>
    public readonly int Ascent;
    public Material Material;
    /// <summary>Increases when the full texture is cleared. Glyphs that were found before are then invalid.</summary>
    public int TextureVersion { get; private set; }

    PixelFont(string name, int lineHeight, int cellWidth, int ascent, int capacity = GlyphCapacity)
    {
        this.Name = name;
        (this.LineHeight, this.CellWidth, this.Ascent) = (lineHeight, cellWidth, ascent);
        for (textureSize = 512; textureSize < MaxTextureSize && textureSize * textureSize < capacity * lineHeight * lineHeight;) textureSize *= 2;
        Material = new Material(name, "BitmapText") { queue = 3000 };
    }

    /// <summary>An empty font, whose glyphs all come from the system's fonts.</summary>
    public PixelFont() : this("", 13, 7, 10) => glyphPixels = [];

    /// <summary><paramref name="glyphPixels"/> has the pixels of each glyph, the lowest row first.</summary>
    internal PixelFont(string name, int cellWidth, int lineHeight, int ascent, Dictionary<int, bool[,]> glyphPixels) : this(name, lineHeight, cellWidth, ascent) => this.glyphPixels = glyphPixels;

    /// <summary>The game's own symbols, at a size in pixels.</summary>
    internal PixelFont(string name, Typeface symbols, int size) : this(name, size, size, size, SymbolCapacity)
    {
        glyphPixels = [];
        this.symbols = symbols;
    }

    /// <summary>Glyphs traced from a typeface, each with its own width.</summary>
    internal PixelFont(string name, string typefaceName, int size) : this(name, size * 5 / 4, size * 2 / 7, size, TypefaceCapacity)
    {
        glyphPixels = [];
        this.typefaceName = typefaceName;
    }

    /// <summary>A font with the glyphs of another one, enlarged.</summary>
    internal PixelFont(string name, PixelFont original, float scale) : this(name, (int)(original.LineHeight * scale), (int)(original.CellWidth * scale), (int)(original.Ascent * scale))
    {
        glyphPixels = original.glyphPixels;
        this.scale = scale;
    }

    /// <summary>Contains the glyphs that have been needed since it was last cleared.</summary>
    public Texture Texture => texture ??= new Texture { Name = Name, Width = textureSize, Height = textureSize, Grey = true, Nearest = true, Pixels = new byte[textureSize * textureSize] };

    public bool Has(int character) => glyphPixels.ContainsKey(character) || symbols?.Has(character) == true;

    /// <summary>Returns a glyph. Those that this font lacks are rasterised, preferably from <paramref name="fallback"/>.</summary>
    internal PixelGlyph Find(int code, FontAsset fallback = null, bool bold = false)
    {
        // The ring of this vowel is a mark of its own.
        if (code == SaraAm) code = SaraAa;
        if (glyphPixels.ContainsKey(code)) fallback = null;
        if (glyphs.TryGetValue((code, fallback, bold), out var glyph)) return glyph;
        if (glyphPixels.TryGetValue(code, out var pixels)) glyph = Draw(code, pixels, bold);
        else if (IsLine(code)) glyph = DrawLine(code == Strikethrough);
        else if (code is ' ' or 0xA0) glyph = new PixelGlyph(default, 0, 0, 0, 0, CellWidth);
        else if (code is 0x3000 or LineBreaks.EnSpace) glyph = new PixelGlyph(default, 0, 0, 0, 0, CellWidth * 2);
        else if (code is 0x200B or 0xFEFF) glyph = default;
        // The narrowest space is one pixel wide, so that spaces can fill any width.
        else if (code == 0x200A) glyph = new PixelGlyph(default, 0, 0, 0, 0, 1);
        else glyph = Rasterise(code, fallback, bold);
        return glyphs[(code, fallback, bold)] = glyph;
    }

    PixelGlyph Draw(int code, bool[,] pixels, bool bold)
    {
        int width = (int)(pixels.GetLength(1) * scale), bottom = Ascent - LineHeight, baseline = (int)MathF.Round(-bottom / scale);
        // Thai letters are half as high as their line: their lower and upper edges stay aligned.
        if (scale != 1) pixels = LineBreaks.IsThai(code) ? GlyphRasteriser.EnlargeClose(pixels, scale, baseline, baseline + pixels.GetLength(0) / 2) : GlyphRasteriser.Enlarge(pixels, scale);
        if (IsLine(code)) return Add(pixels, 0, bottom, 0, bold);
        // Thai letters are not placed in cells, so bold ones need more space to keep their distance.
        if (bold && LineBreaks.IsThai(code)) width += BoldPixels;
        if (GlyphColumns.Count(code) > 0) return Add(pixels, 0, bottom, width, bold);
        // A mark keeps only the rows with pixels, so that other marks can be placed above it.
        int height = pixels.GetLength(0), columnCount = pixels.GetLength(1);
        var rows = Enumerable.Range(0, height).Where(y => Enumerable.Range(0, columnCount).Any(x => pixels[y, x])).ToList();
        var mark = new bool[rows[^1] + 1 - rows[0], columnCount];
        Array.Copy(pixels, rows[0] * columnCount, mark, 0, mark.Length);
        return Add(mark, -width, bottom + rows[0], 0, bold);
    }

    /// <summary>Whether a character draws a line below or through the one before it.</summary>
    public static bool IsLine(int code) => code is 0x0332 or Strikethrough;

    /// <summary>Fills the width of a cell, so that a word has a continuous line.</summary>
    PixelGlyph DrawLine(bool isStrikethrough)
    {
        var line = new bool[Math.Max((int)MathF.Round(LineHeight / 16f), 1), CellWidth];
        for (int y = 0; y < line.GetLength(0); y++)
            for (int x = 0; x < CellWidth; x++) line[y, x] = true;
        return Add(line, 0, isStrikethrough ? (int)(Ascent * 0.32f) : (Ascent - LineHeight) / 2, 0, false);
    }

    /// <summary>Additional width of bold strokes in pixels.</summary>
    int BoldPixels => Math.Max((int)MathF.Round(LineHeight * BoldGrowth), 1);

    int EmSize => symbols != null ? LineHeight : LineHeight * 12 / 13;

    /// <summary>Rasterises a glyph of the traced typeface, of the game's own symbols, or of the system's fonts.</summary>
    PixelGlyph Rasterise(int code, FontAsset fallback, bool bold)
    {
        if (typefaceName != null && Fonts.Find(typefaceName) is { } asset && asset.Has(code)) return Rasterise(asset, code, bold);
        var face = symbols ?? Fonts.FindTypeface(fallback ?? Fonts.Default, code, false);
        uint glyph = face?.GetGlyph(code) ?? 0;
        if (glyph == 0) return new PixelGlyph(default, 0, 0, 0, 0, CellWidth);
        bool isSquare = symbols == null && GlyphColumns.IsSquare(code);
        int em = isSquare ? CellWidth * 2 : EmSize, left, bottom;
        float width = face.GetAdvance(glyph, RegularWeight) * em;
        int advance = isSquare ? em : (int)MathF.Round(symbols == null ? MathF.Min(width, CellWidth) : width);
        var outline = face.GetOutline(glyph, RegularWeight);
        var pixels = symbols != null ? DrawSymbol(outline, out left, out bottom) : GlyphRasteriser.Draw(outline, new Vector2(advance < width ? em * advance / width : em, em), out left, out bottom);
        // Square characters are about as high as the line, so they lie a little lower than others.
        if (isSquare) bottom -= em / SquareDropDivisor;
        return pixels.Length == 0 ? new PixelGlyph(default, 0, 0, 0, 0, advance) : Add(pixels, left, bottom, advance, bold);
    }

    PixelGlyph Rasterise(FontAsset asset, int code, bool bold)
    {
        uint glyph = asset.Face.GetGlyph(code);
        var pixels = GlyphRasteriser.Draw(asset.Face.GetOutline(glyph, asset.Weight), new Vector2(Ascent), out int left, out int bottom, GlyphRasteriser.ThinCoverage);
        return Add(pixels, left, bottom, (int)MathF.Round(asset.Face.GetAdvance(glyph, asset.Weight) * Ascent), bold);
    }

    /// <summary>Draws the lines of a symbol with a square pen that moves pixel by pixel.</summary>
    bool[,] DrawSymbol(Outline outline, out int left, out int bottom)
    {
        (left, bottom) = (0, 0);
        var lines = outline.Lines.ConvertAll(line => line.ConvertAll(p => (x: (int)MathF.Floor(p.X * EmSize), y: (int)MathF.Floor(p.Y * EmSize))));
        var points = lines.SelectMany(line => line).ToList();
        if (points.Count == 0) return new bool[0, 0];
        int penSize = Math.Max((int)MathF.Round(outline.PenRadius * 2 * EmSize), 1), penOffset = (penSize - 1) / 2;
        (left, bottom) = (points.Min(p => p.x) - penOffset, points.Min(p => p.y) - penOffset);
        var pixels = new bool[points.Max(p => p.y) - bottom - penOffset + penSize, points.Max(p => p.x) - left - penOffset + penSize];
        foreach (var line in lines)
            for (int i = 1; i < line.Count; i++)
            {
                var (from, to) = (line[i - 1], line[i]);
                int steps = Math.Max(Math.Max(Math.Abs(to.x - from.x), Math.Abs(to.y - from.y)), 1);
                for (int step = 0; step <= steps; step++)
                    Stamp(from.x + (int)MathF.Round((to.x - from.x) * step / (float)steps) - left - penOffset, from.y + (int)MathF.Round((to.y - from.y) * step / (float)steps) - bottom - penOffset);
            }
        return pixels;

        void Stamp(int x, int y)
        {
            for (int dy = 0; dy < penSize; dy++)
                for (int dx = 0; dx < penSize; dx++) pixels[y + dy, x + dx] = true;
        }
    }

    /// <summary>Widens all strokes to the right, but never closes a gap.</summary>
    static bool[,] Embolden(bool[,] pixels)
    {
        int height = pixels.GetLength(0), width = pixels.GetLength(1) + 1;
        var bold = new bool[height, width];
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                bold[y, x] = IsSet(x, y) || IsSet(x - 1, y) && !IsSet(x + 1, y);
        return bold;

        bool IsSet(int x, int y) => x >= 0 && x < width - 1 && pixels[y, x];
    }

    PixelGlyph Add(bool[,] pixels, int left, int bottom, int advance, bool bold)
    {
        for (int grown = 0; bold && grown < BoldPixels; grown++) pixels = Embolden(pixels);
        int width = pixels.GetLength(1), height = pixels.GetLength(0);
        // The shaders of text effects also read slightly beyond the edge of a glyph.
        int gap = 1 + LineHeight / 20;
        Material.texture ??= Texture;
        if (x + width + gap > textureSize) (x, y, rowHeight) = (0, y + rowHeight, 0);
        if (y + height + gap > textureSize)
        {
            glyphs.Clear();
            Array.Clear(texture.Pixels);
            (x, y, rowHeight) = (0, 0, 0);
            TextureVersion++;
            texture.MarkChanged();
        }
        for (int py = 0; py < height; py++)
            for (int px = 0; px < width; px++) texture.Pixels[(y + py) * textureSize + x + px] = pixels[py, px] ? (byte)255 : (byte)0;
        texture.MarkChanged(y, height + gap);
        var glyph = new PixelGlyph(new Rect(x / (float)textureSize, y / (float)textureSize, width / (float)textureSize, height / (float)textureSize), left, bottom, width, height, advance);
        x += width + gap;
        rowHeight = Math.Max(rowHeight, height + gap);
        return glyph;
    }
}
