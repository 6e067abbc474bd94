using System.Numerics;

namespace Engine;

/// <summary>Where a letter stands in the font's texture, and where it is drawn: pixels from the pen and the line.</summary>
readonly record struct PixelLetter(Rect Uv, int Left, int Bottom, int Width, int Height, int Advance);

/// <summary>Letters on a grid, kept as text in content/Fonts. What a font lacks is drawn on its grid from the system's letters.</summary>
public sealed class PixelFont
{
    const int Size = 1024;

    readonly Dictionary<int, bool[,]> drawn;
    /// <summary>The same sign may look another way in another language.</summary>
    readonly Dictionary<(int, FontAsset), PixelLetter> letters = [];
    readonly Typeface signs;
    Texture texture;
    int x, y, row;

    public string name;
    /// <summary>Pixels from line to line, and of an ordinary letter's cell.</summary>
    public readonly int lineHeight, cellWidth, ascent;
    public Material material;

    PixelFont(string name, int lineHeight, int cellWidth, int ascent)
    {
        this.name = name;
        (this.lineHeight, this.cellWidth, this.ascent) = (lineHeight, cellWidth, ascent);
        material = new Material(name, "BitmapText") { queue = 3000 };
    }

    /// <summary>Nothing drawn of its own.</summary>
    public PixelFont() : this("", 13, 7, 10) => drawn = [];

    /// <summary>The grid's pixels, the lowest row first; one grid for each letter.</summary>
    internal PixelFont(string name, int cellWidth, int lineHeight, int ascent, Dictionary<int, bool[,]> drawn) : this(name, lineHeight, cellWidth, ascent) => this.drawn = drawn;

    /// <summary>Signs of our own at a size in pixels.</summary>
    internal PixelFont(string name, Typeface signs, int size) : this(name, size, size, size)
    {
        drawn = [];
        this.signs = signs;
    }

    /// <summary>All letters that have been needed so far.</summary>
    public Texture Texture => texture ??= new Texture { name = name, width = Size, height = Size, grey = true, nearest = true, pixels = new byte[Size * Size] };

    public bool Has(int character) => drawn.ContainsKey(character) || signs?.Has(character) == true;

    /// <summary>The same letters, larger, with their steps smoothed.</summary>
    internal PixelFont Enlarged(int times)
    {
        var large = drawn.ToDictionary(d => d.Key, d => PixelScaling.Enlarge(d.Value, times));
        return new PixelFont($"{name}@{times}", cellWidth * times, lineHeight * times, ascent * times, large);
    }

    /// <summary>What is not drawn here is traced from the other typeface.</summary>
    internal PixelLetter Find(int code, FontAsset others = null)
    {
        if (drawn.ContainsKey(code)) others = null;
        if (letters.TryGetValue((code, others), out var letter)) return letter;
        if (drawn.TryGetValue(code, out var pixels)) letter = Add(pixels, 0, ascent - lineHeight, IsMark(code) ? 0 : cellWidth);
        else if (code is ' ' or 0xA0) letter = new PixelLetter(default, 0, 0, 0, 0, cellWidth);
        else if (code == 0x3000) letter = new PixelLetter(default, 0, 0, 0, 0, cellWidth * 2);
        else if (code is 0x200B or 0xFEFF) letter = default;
        else letter = Trace(code, others);
        return letters[(code, others)] = letter;
    }

    static bool IsMark(int code) => code is 0x0332 or 0x0336;

    /// <summary>Puts the system's letter on the grid.</summary>
    PixelLetter Trace(int code, FontAsset others)
    {
        var face = signs ?? Fonts.Having(others ?? Fonts.Default, code, false);
        uint glyph = face?.Glyph(code) ?? 0;
        if (glyph == 0) return new PixelLetter(default, 0, 0, 0, 0, cellWidth);
        const int weight = 400;
        int em = signs != null ? lineHeight : lineHeight * 12 / 13;
        int advance = LineBreaks.IsWide(code) ? em : (int)MathF.Round(face.Advance(glyph, weight) * em);
        var outline = face.Trace(glyph, weight);
        if (signs != null) return Draw(outline, em, advance);
        var pixels = PixelTracer.Draw(outline, em, out int left, out int bottom);
        return pixels.Length == 0 ? new PixelLetter(default, 0, 0, 0, 0, advance) : Add(pixels, left, bottom, advance);
    }

    /// <summary>Signs of our own are lines drawn with a pen: pixels that it covers by nearly half are set.</summary>
    PixelLetter Draw(Outline outline, int em, int advance)
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var point in outline.lines.Concat(outline.edges).SelectMany(l => l)) (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        if (min.X > max.X) return new PixelLetter(default, 0, 0, 0, 0, advance);
        int left = (int)MathF.Floor((min.X - outline.pen) * em), bottom = (int)MathF.Floor((min.Y - outline.pen) * em);
        int width = (int)MathF.Ceiling((max.X + outline.pen) * em) - left, height = (int)MathF.Ceiling((max.Y + outline.pen) * em) - bottom;
        const int scale = DistanceField.Scale;
        int fieldWidth = width * scale / em + 1, fieldHeight = height * scale / em + 1;
        var field = new byte[fieldWidth * fieldHeight];
        DistanceField.Draw(outline, new Vector2(left, bottom) / em, field, fieldWidth, 0, 0, fieldWidth, fieldHeight);
        var pixels = new bool[height, width];
        for (int py = 0; py < height; py++)
            for (int px = 0; px < width; px++)
            {
                int at = (int)((py + 0.5f) * scale / em) * fieldWidth + (int)((px + 0.5f) * scale / em);
                float inside = (field[at] - 128) / 127f * DistanceField.Reach * em / scale;
                pixels[py, px] = inside > -0.08f;
            }
        return Add(pixels, left, bottom, advance);
    }

    PixelLetter Add(bool[,] pixels, int left, int bottom, int advance)
    {
        int width = pixels.GetLength(1), height = pixels.GetLength(0);
        material.texture ??= Texture;
        if (x + width + 1 > Size) (x, y, row) = (0, y + row, 0);
        if (y + height + 1 > Size)
        {
            // Letters that stand nowhere are found anew when they are next needed.
            letters.Clear();
            Array.Clear(texture.pixels);
            (x, y, row) = (0, 0, 0);
        }
        for (int py = 0; py < height; py++)
            for (int px = 0; px < width; px++) texture.pixels[(y + py) * Size + x + px] = pixels[py, px] ? (byte)255 : (byte)0;
        texture.Changed(y, height);
        var letter = new PixelLetter(new Rect(x / (float)Size, y / (float)Size, width / (float)Size, height / (float)Size), left, bottom, width, height, advance);
        x += width + 1;
        row = Math.Max(row, height + 1);
        return letter;
    }
}
