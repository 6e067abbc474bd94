/*
 * Keeps integers as "key=value" lines in a text file, which is read in full on each call and
 * rewritten in full on each change, so nothing is cached in between.
 */
using System.Globalization;

namespace Clv;

/// <summary>Integers that are remembered between runs, in a file beside the settings.</summary>
public static class Preferences
{
    static string FilePath => Path.Combine(SaveGame.GetSaveFolder(), "preferences.txt");

    public static int GetInt(string key)
    {
        // The "=" in the prefix keeps the key "a" from matching a line such as "ab=1".
        string line = ReadLines().Find(l => l.StartsWith(key + "="));
        // A missing key and an unparsable number both give 0, just like a stored 0.
        return line != null && int.TryParse(line[(key.Length + 1)..], CultureInfo.InvariantCulture, out int value) ? value : 0;
    }

    public static void SetInt(string key, int value)
    {
        var lines = ReadLines();
        lines.RemoveAll(l => l.StartsWith(key + "="));
        lines.Add(key + "=" + value.ToString(CultureInfo.InvariantCulture));
        Directory.CreateDirectory(Path.GetDirectoryName(FilePath));
        System.IO.File.WriteAllLines(FilePath, lines);
    }

    static List<string> ReadLines() => System.IO.File.Exists(FilePath) ? [.. System.IO.File.ReadAllLines(FilePath)] : [];
}
