/*
 * Turns a text description of symbols into glyphs made of pen lines. The constructor reads it
 * once: Add stores each symbol in a list, with its points as fractions of the em, and a dictionary
 * maps the code point to the position in that list, which serves as the glyph number. Callers get
 * the number from GetGlyph or Shape and pass it to the methods for advance, extents and outline.
 * Weight changes only the pen radius, so points and advances are the same at 100 and 900.
 */
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>
/// The game's own symbols, drawn with a pen. They are read from text:
/// <code>
/// pen 5 9 14 18 23 27 31 36 40      widths for the weights 100 to 900, in thousandths of the em
/// size 100                           units per em
/// U+E007 Bullet 60 O30 40 8          character, name, advance, strokes
/// </code>
/// Strokes: M and L with points, Q and C with control points before the end, Z back to the start, O a circle by centre and radius.
/// </summary>
sealed class StrokeTypeface : Typeface
{
    sealed record Symbol(float Advance, List<List<Vector2>> Lines, Rect Box);

    /// <summary>
    /// Half the pen width in ems, at indices 1 to 9 for the weights 100 to 900: a width of 18 is
    /// stored as 0.009. If the pen line lists fewer than nine widths, its last one also serves the
    /// heavier weights.
    /// </summary>
    readonly float[] penRadii = new float[10];
    readonly Dictionary<int, uint> glyphIndices = [];
    /// <summary>
    /// Slot 0 is null because GetGlyph returns 0 for characters without a symbol. Real symbols
    /// start at 1.
    /// </summary>
    readonly List<Symbol> symbols = [null];

    public StrokeTypeface(string text)
    {
        Ascent = 1;
        LineHeight = 1;
        float size = 100;
        int lineNumber = 0;
        foreach (string line in text.Split('\n'))
        {
            lineNumber++;
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            if (words.Length == 0 || words[0] == "#") continue;
            try
            {
                // Affects only the symbols below this line, since Add divides by the size at once.
                if (words[0] == "size") size = ParseNumber(words[1]);
                else if (words[0] == "pen")
                    for (int i = 1; i < penRadii.Length; i++) penRadii[i] = ParseNumber(words[Math.Min(i, words.Length - 1)]) / 2000;
                else Add(words, size);
            }
            catch (Exception failure) when (failure is FormatException or IndexOutOfRangeException)
            {
                throw new FormatException($"line {lineNumber}: {failure.Message}");
            }
        }
    }

    void Add(string[] words, float size)
    {
        // Without "U+", the word's first character is the symbol's own, which may be a surrogate
        // pair.
        int code = words[0].StartsWith("U+") ? int.Parse(words[0][2..], NumberStyles.HexNumber) : char.ConvertToUtf32(words[0], 0);
        var lines = ParseStrokes(string.Join(' ', words[3..]), size);
        // A symbol without strokes gets a single zero point here, because Aggregate would throw on
        // an empty sequence.
        var points = lines.SelectMany(l => l).DefaultIfEmpty().ToList();
        var min = points.Aggregate(Vector2.Min);
        var max = points.Aggregate(Vector2.Max);
        // The index has to be taken before the symbol is added. If a character is defined twice,
        // the later symbol wins.
        glyphIndices[code] = (uint)symbols.Count;
        symbols.Add(new Symbol(ParseNumber(words[2]) / size, lines, Rect.Between(min, max)));
    }

    static float ParseNumber(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// Coordinates are absolute. L, Q, C and Z continue the line begun last, so an M or O has to
    /// come before them. At size 100, "M10 20 L30 20 30 40" gives one line through (0.1, 0.2),
    /// (0.3, 0.2) and (0.3, 0.4).
    /// </summary>
    static List<List<Vector2>> ParseStrokes(string text, float size)
    {
        var lines = new List<List<Vector2>>();
        foreach (var (command, n) in SplitCommands(text))
            switch (command)
            {
                case 'M': lines.Add([GetPoint(n, 0)]); break;
                case 'L':
                    for (int i = 0; i < n.Count; i += 2) lines[^1].Add(GetPoint(n, i));
                    break;
                case 'Q':
                    for (int i = 0; i < n.Count; i += 4) Outline.AddCurve(lines[^1], GetPoint(n, i), GetPoint(n, i + 2));
                    break;
                case 'C':
                    for (int i = 0; i < n.Count; i += 6) Outline.AddCurve(lines[^1], GetPoint(n, i), GetPoint(n, i + 2), GetPoint(n, i + 4));
                    break;
                case 'Z': lines[^1].Add(lines[^1][0]); break;
                case 'O': lines.Add(CreateCircle(GetPoint(n, 0), n[2] / size)); break;
                default: throw new FormatException($"There is no stroke command \"{command}\"");
            }
        return lines;

        Vector2 GetPoint(List<float> n, int i) => new Vector2(n[i], n[i + 1]) / size;
    }

    /// <summary>
    /// 48 segments need 49 points: the last repeats the first, up to rounding, to close the circle.
    /// </summary>
    static List<Vector2> CreateCircle(Vector2 centre, float radius) =>
        Enumerable.Range(0, 49).Select(i => centre + radius * new Vector2(MathF.Cos(i * MathF.Tau / 48), MathF.Sin(i * MathF.Tau / 48))).ToList();

    /// <summary>
    /// A command's numbers extend to the next letter, so they cannot have exponents. "O30 40 8"
    /// gives 'O' with 30, 40 and 8.
    /// </summary>
    static IEnumerable<(char, List<float>)> SplitCommands(string text)
    {
        for (int i = 0; i < text.Length;)
        {
            char command = text[i++];
            if (command == ' ') continue;
            int end = i;
            while (end < text.Length && !char.IsLetter(text[end])) end++;
            yield return (command, text[i..end].Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(ParseNumber).ToList());
            i = end;
        }
    }

    /// <summary>
    /// Rounds down to whole hundreds: 450 uses index 4, and weights below 100 use index 1.
    /// </summary>
    static int GetWeightIndex(int weight) => Math.Clamp(weight / 100, 1, 9);
    public override uint GetGlyph(int code) => glyphIndices.GetValueOrDefault(code);

    public override float GetAdvance(uint glyph, int weight) => symbols[(int)glyph]?.Advance ?? 0;
    public override float GetStrokeWidth(int weight) => penRadii[GetWeightIndex(weight)] * 2;

    public override Rect GetExtents(uint glyph, int weight)
    {
        var symbol = symbols[(int)glyph];
        if (symbol == null || symbol.Lines.Count == 0) return default;
        // The box encloses the points only; the pen reaches one radius beyond them on each side.
        var pen = new Vector2(penRadii[GetWeightIndex(weight)]);
        return Rect.Between(symbol.Box.Min - pen, symbol.Box.Max + pen);
    }

    public override Outline GetOutline(uint glyph, int weight)
    {
        var outline = new Outline { PenRadius = penRadii[GetWeightIndex(weight)] };
        // The outline receives the symbol's own point lists, not copies, so changing them would
        // alter the symbol for later calls.
        if (symbols[(int)glyph] != null) outline.Lines.AddRange(symbols[(int)glyph].Lines);
        return outline;
    }

    public override void Shape(ReadOnlySpan<int> codes, bool rightToLeft, int weight, List<ShapedGlyph> glyphs)
    {
        for (int i = 0; i < codes.Length; i++)
        {
            // Right-to-left runs are added from the last code to the first, so three codes give
            // the indices 2, 1, 0. The index still refers to the order in the codes.
            int index = rightToLeft ? codes.Length - 1 - i : i;
            uint glyph = GetGlyph(codes[index]);
            glyphs.Add(new ShapedGlyph(glyph, index, GetAdvance(glyph, weight), default));
        }
    }
}
