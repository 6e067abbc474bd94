namespace Ziruvodo.Classic;

/// <summary>Small drawings between the lines of a Classic page. Each is written as one code point on a line of its own, and takes up several lines of the page.</summary>
static class BlockDrawings
{
    public const string Font = "Sketches";
    public const int LinesPerDrawing = 4;

    static bool IsDrawing(string line) => line.Trim().EnumerateRunes().ToArray() is [{ Value: > 0x2000 } codePoint] && Fonts.Find(Font).Has(codePoint.Value);

    /// <summary>Adds empty lines below each drawing, to make room for it.</summary>
    public static string AddSpaceForDrawings(string text) =>
        string.Join('\n', text.Split('\n').Select(line => IsDrawing(line) ? line.Trim() + new string('\n', LinesPerDrawing - 1) : line));

    /// <summary>Separates the drawings and their line numbers from the text, in which their lines become empty.</summary>
    public static (string plainText, List<(int line, string codePoint)> drawings) SeparateDrawings(string text)
    {
        var drawings = new List<(int, string)>();
        var textLines = text.Split('\n');
        for (int i = 0; i < textLines.Length; i++)
        {
            if (!IsDrawing(textLines[i])) continue;
            drawings.Add((i, textLines[i].Trim()));
            textLines[i] = "";
        }
        return (string.Join('\n', textLines), drawings);
    }
}
