using System.Globalization;

namespace Clv;

/// <summary>Integers that developer tools remember between runs, in a file beside the settings.</summary>
public static class Preferences
{
    static string File => Path.Combine(SaveGame.GetSaveFolder(), "preferences.txt");

    public static int GetInt(string key)
    {
        string line = Lines().Find(l => l.StartsWith(key + "="));
        return line != null && int.TryParse(line[(key.Length + 1)..], CultureInfo.InvariantCulture, out int value) ? value : 0;
    }

    public static void SetInt(string key, int value)
    {
        var lines = Lines();
        lines.RemoveAll(l => l.StartsWith(key + "="));
        lines.Add(key + "=" + value.ToString(CultureInfo.InvariantCulture));
        Directory.CreateDirectory(Path.GetDirectoryName(File));
        System.IO.File.WriteAllLines(File, lines);
    }

    static List<string> Lines() => System.IO.File.Exists(File) ? [.. System.IO.File.ReadAllLines(File)] : [];
}
