/*
 * Turns the font files of the game into named resources, as typefaces for scalable text and as
 * pixel fonts in fixed sizes. Both kinds choose by the file's extension or name and yield pairs of
 * name and resource; a file they do not know yields nothing. A ".strokes" file serves both, once
 * as a typeface with its weights and once at a list of pixel sizes. Reading "Typefaces.txt" also
 * refills the shared list in Fonts that is searched for missing glyphs.
 */
namespace Engine;

/// <summary>Reads typefaces. "Typefaces.txt" names the font files of the system to use; "*.strokes" contains the game's own symbols.</summary>
sealed class TypefaceFiles() : ResourceKind<FontAsset>("Fonts")
{
    protected override IEnumerable<(string name, FontAsset resource)> Read(TextAsset file)
    {
        // The strokes are parsed only when the face is first used. This font does not join
        // Fonts.all.
        if (file.Path.EndsWith(".strokes")) return GetWeights(file.Name, FontAsset.Create(file.Name, () => new StrokeTypeface(file.Text)));
        return file.Name == "Typefaces" ? ReadTypefaces(file.Text) : [];
    }

    static IEnumerable<(string, FontAsset)> ReadTypefaces(string text)
    {
        // Drops the remembered fallbacks too, which would otherwise still point to typefaces of
        // the previous list. As this is an iterator, it happens when the caller starts to
        // enumerate.
        Fonts.Clear();
        var italics = new Dictionary<string, string[]>();
        var families = new List<(string name, string[] files)>();
        // Collects everything before creating fonts, so an italic line may stand before or after
        // its family. "Sans: a.ttf, b.ttf" gives the name "Sans" and two files; lines without a
        // colon are skipped.
        foreach (string line in text.Split('\n'))
        {
            int colon = line.IndexOf(':');
            if (line.StartsWith('#') || colon < 0) continue;
            string name = line[..colon].Trim();
            var files = line[(colon + 1)..].Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
            // Cuts the 7 characters of " italic", so "Sans italic" is filed under "Sans".
            if (name.EndsWith(" italic")) italics[name[..^7]] = files;
            else families.Add((name, files));
        }
        foreach (var (name, files) in families)
        {
            // Files are looked up on first use, not here. Without an italic line the second loader
            // is null, and upright glyphs get slanted.
            var font = FontAsset.Create(name, () => SystemFonts.FindFirst(files), italics.TryGetValue(name, out var italicFiles) ? () => SystemFonts.FindFirst(italicFiles) : null);
            Fonts.all.Add(font);
            foreach (var entry in GetWeights(name, font)) yield return entry;
        }
    }

    /// <summary>All weights have names such as "Sans-Light". "Sans" alone is the regular weight.</summary>
    static IEnumerable<(string, FontAsset)> GetWeights(string family, FontAsset font)
    {
        // Expects the asset for weight 400, as only that one refers to the others. WithWeight(400)
        // returns the font itself, so "Sans" and "Sans-Regular" are the same asset.
        yield return (family, font);
        for (int i = 1; i <= 9; i++) yield return (font.WithWeight(i * 100).Name, font.WithWeight(i * 100));
    }
}

/// <summary>Reads pixel fonts, "*.pixels". "Typewriter@2" is Typewriter at twice its size, but "Symbols@48" are the game's own symbols at 48 pixels. A file with the line "traces NAME" offers that typeface at sizes in pixels.</summary>
sealed class PixelFontFiles() : ResourceKind<PixelFont>("Fonts")
{
    static readonly float[] enlargements = [1.25f, 1.5f, 2, 3, 4, 6];
    const string TracesPrefix = "traces ";
    static readonly int[] typefaceSizes = [36, 48, 60, 72, 108, 144, 216];
    static readonly int[] symbolSizes = [48, 64, 72, 96, 108, 128, 144, 192, 216, 288];

    protected override IEnumerable<(string name, PixelFont resource)> Read(TextAsset file)
    {
        if (file.Path.EndsWith(".strokes"))
        {
            // One set of symbols is shared by all the sizes.
            var symbols = new StrokeTypeface(file.Text);
            foreach (int size in symbolSizes) yield return ($"{file.Name}@{size}", new PixelFont($"{file.Name}@{size}", symbols, size));
        }
        if (!file.Path.EndsWith(".pixels")) yield break;
        // With a "traces" line, the rest of the file is not read.
        if (file.Text.Split('\n').FirstOrDefault(line => line.StartsWith(TracesPrefix)) is { } traced)
        {
            foreach (int size in typefaceSizes) yield return ($"{file.Name}@{size}", new PixelFont($"{file.Name}@{size}", traced[TracesPrefix.Length..].Trim(), size));
            yield break;
        }
        var font = Parse(file);
        yield return (file.Name, font);
        foreach (float scale in enlargements)
        {
            string name = FormattableString.Invariant($"{file.Name}@{scale}");
            yield return (name, new PixelFont(name, font, scale));
        }
    }

    static PixelFont Parse(TextAsset file)
    {
        // Used where the file does not state them. A "height" line has to precede the letters,
        // whose rows are counted with it.
        int cell = 7, height = 13, ascent = 10;
        var glyphs = new Dictionary<int, bool[,]>();
        var lines = file.Text.Split('\n');
        for (int i = 0; i < lines.Length; i++)
        {
            var words = lines[i].Trim('\r').Split(' ', 2);
            switch (words[0])
            {
                case "cell": cell = int.Parse(words[1]); break;
                case "height": height = int.Parse(words[1]); break;
                case "ascent": ascent = int.Parse(words[1]); break;
                case "letters":
                    int left = 0;
                    foreach (char letter in words[1])
                    {
                        // The first row alone sets the widths, so blank pixels there need a
                        // character other than a space. "##### ### #" gives widths 5, 3 and 1 at
                        // columns 0, 6 and 10.
                        int end = lines[i + 1].IndexOfAny([' ', '\r'], left), width = (end < 0 ? lines[i + 1].Length : end) - left;
                        glyphs[letter] = ParseGlyph(lines, i + 1, left, width, height);
                        left += width + 1;
                    }
                    // Skips the glyph rows, so that they are not taken for keywords; the loop then
                    // steps to the line after them.
                    i += height;
                    break;
            }
        }
        return new PixelFont(file.Name, cell, height, ascent, glyphs);
    }

    /// <summary>Reads a glyph. Its rows are written from the top, but stored from the bottom.</summary>
    static bool[,] ParseGlyph(string[] lines, int top, int left, int width, int height)
    {
        var pixels = new bool[height, width];
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                pixels[height - 1 - y, x] = top + y < lines.Length && left + x < lines[top + y].Length && lines[top + y][left + x] == '#';
        return pixels;
    }
}
