namespace Ziruvodo.Classic;

/// <summary>Small drawings between typed lines. Each is written as one code point on a line of its own, and takes up several lines of the page.</summary>
static class BlockDrawings
{
    public const string font = "Sketches";
    public const int lines = 4;

    static bool IsDrawing(string line) => line.Trim().EnumerateRunes().ToArray() is [{ Value: > 0x2000 } sign] && Fonts.Find(font).Has(sign.Value);

    /// <summary>Adds empty lines below each drawing, to make room for it.</summary>
    public static string Spread(string text) =>
        string.Join('\n', text.Split('\n').Select(line => IsDrawing(line) ? line.Trim() + new string('\n', lines - 1) : line));

    /// <summary>Separates the drawings and their line numbers from the text, in which their lines become empty.</summary>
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
