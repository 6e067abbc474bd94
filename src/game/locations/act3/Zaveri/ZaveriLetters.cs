using Engine.Shapes;

namespace Clv;

/// <summary>Text as strokes of the beam: <c>&lt;zaveriLetters text="ROAD" size="0.5"/&gt;</c>. The size is the height of a capital. Lower case becomes upper case.</summary>
public sealed class ZaveriLetters : Shape
{
    const int Height = 6;
    const int Width = 4;
    /// <summary>Distance from one glyph to the next, in units of the grid.</summary>
    const int Advance = 6;

    /// <summary>Points on a grid of four by six, as pairs of x and y. A slash begins a new stroke.</summary>
    static readonly Dictionary<char, string> strokes = new()
    {
        ['A'] = "00 04 26 44 40/03 43", ['B'] = "00 06 36 45 44 33 03/33 42 41 30 00", ['C'] = "45 36 16 05 01 10 30 41", ['D'] = "00 06 26 44 42 20 00",
        ['E'] = "40 00 06 46/03 33", ['F'] = "00 06 46/03 33", ['G'] = "45 36 16 05 01 10 30 41 43 23", ['H'] = "00 06/46 40/03 43", ['I'] = "10 30/20 26/16 36",
        ['J'] = "01 10 30 41 46", ['K'] = "00 06/46 03 40", ['L'] = "06 00 40", ['M'] = "00 06 23 46 40", ['N'] = "00 06 40 46", ['O'] = "10 01 05 16 36 45 41 30 10",
        ['P'] = "00 06 36 45 44 33 03", ['Q'] = "10 01 05 16 36 45 41 30 10/22 40", ['R'] = "00 06 36 45 44 33 03/23 40", ['S'] = "45 36 16 05 04 13 33 42 41 30 10 01",
        ['T'] = "20 26/06 46", ['U'] = "06 01 10 30 41 46", ['V'] = "06 20 46", ['W'] = "06 10 23 30 46", ['X'] = "00 46/06 40", ['Y'] = "06 23 46/23 20", ['Z'] = "06 46 00 40",
        ['0'] = "10 01 05 16 36 45 41 30 10/12 34", ['1'] = "15 26 20/10 30", ['2'] = "05 16 36 45 44 00 40", ['3'] = "06 46 23 33 42 41 30 10 01", ['4'] = "30 36 02 42",
        ['5'] = "46 06 03 33 42 41 30 10 01", ['6'] = "45 36 16 05 01 10 30 41 42 33 03", ['7'] = "06 46 10", ['8'] = "13 04 05 16 36 45 44 33 13 02 01 10 30 41 42 33",
        ['9'] = "01 10 30 41 45 36 16 05 04 13 43", ['.'] = "20 21", [','] = "21 10", [':'] = "21 22/24 25", ['-'] = "13 33", ['\''] = "25 26", ['!'] = "20 21/22 26",
        ['?'] = "05 16 36 45 44 23 22/20 21", ['/'] = "00 46", ['+'] = "13 33/22 24", ['='] = "12 32/14 34", ['%'] = "00 46/05 16/30 41", ['('] = "36 25 21 30", [')'] = "16 25 21 10",
    };

    public string text = "";
    public float size = 1;
    /// <summary>Point of the text that lies at the node, from 0 (left end) to 1 (right end).</summary>
    public float anchor = 0.5f;

    protected override void Build(MeshBuilder to)
    {
        float unit = size / Height, left = -anchor * (text.Length * Advance - (Advance - Width)) * unit;
        foreach (char glyph in text.ToUpperInvariant())
        {
            foreach (string stroke in strokes.GetValueOrDefault(glyph, "").Split('/', StringSplitOptions.RemoveEmptyEntries))
                to.AddLine(Array.ConvertAll(stroke.Split(' '), p => new Vector3(left + (p[0] - '0') * unit, (p[1] - '0') * unit, 0)));
            left += Advance * unit;
        }
    }
}
