namespace Ziruvodo.Classic;

/// <summary>Small drawings among typed lines. Each is written as one sign with a line to itself, and takes some lines of the page.</summary>
static class BlockDrawings
{
    public const string font = "Sketches";
    public const int lines = 4;

    static bool IsDrawing(string line) => line.Trim().EnumerateRunes().ToArray() is [{ Value: > 0x2000 } sign] && Fonts.Find(font).Has(sign.Value);

    /// <summary>Makes room below each drawing.</summary>
    public static string Spread(string text) =>
        string.Join('\n', text.Split('\n').Select(line => IsDrawing(line) ? line.Trim() + new string('\n', lines - 1) : line));

    /// <summary>Parts the words from the drawings, which know their lines.</summary>
    public static (string words, List<(int line, string sign)> drawings) Take(string text)
    {
        var drawings = new List<(int, string)>();
        var words = text.Split('\n');
        for (int i = 0; i < words.Length; i++)
        {
            if (!IsDrawing(words[i])) continue;
            drawings.Add((i, words[i].Trim()));
            words[i] = "";
        }
        return (string.Join('\n', words), drawings);
    }
}
