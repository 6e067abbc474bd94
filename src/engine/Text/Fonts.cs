namespace Engine;

/// <summary>The typefaces of the game, by name: see content/Fonts.</summary>
public static class Fonts
{
    static readonly Dictionary<(FontAsset, int), Typeface> stepIns = [];
    static readonly HashSet<int> missing = [];

    /// <summary>All typefaces, in the order in which they step in for each other.</summary>
    internal static readonly List<FontAsset> all = [];

    public static FontAsset Default => Find("Sans");
    /// <summary>"Sans", "Sans-Light"; a folder before the name does not matter.</summary>
    public static FontAsset Find(string name) => Resources.Find<FontAsset>(name[(name.LastIndexOf('/') + 1)..]);
    public static PixelFont FindPixel(string name) => Resources.Find<PixelFont>(name);

    /// <summary>This machine has that letter, in whatever typeface.</summary>
    public static bool Has(FontAsset font, int code) => font.Has(code) || all.Exists(other => other.Has(code)) || SystemFonts.Having(code) != null;

    /// <summary>The typeface that has a letter: the one that is asked for, or the first other one. Null when the system has none.</summary>
    internal static Typeface Having(FontAsset font, int code, bool italic)
    {
        if (italic && font.Italic?.Has(code) == true) return font.Italic;
        if (font.Has(code)) return font.Face;
        if (stepIns.TryGetValue((font, code), out var known)) return known;
        // The list is read with the first typeface of it.
        if (all.Count == 0) _ = Default;
        foreach (var other in all)
            if (other.Has(code)) return stepIns[(font, code)] = other.Face;
        if (Find("Dingbats") is { } dingbats && dingbats.Has(code)) return stepIns[(font, code)] = dingbats.Face;
        var last = SystemFonts.Having(code);
        // One line for each script, not for each letter.
        if (last == null && missing.Add(code >> 8)) Log.Warning($"No font of this system has \"{char.ConvertFromUtf32(code)}\" (U+{code:X4}) and its like");
        return stepIns[(font, code)] = last;
    }

    /// <summary>The material that text names after its font, such as "Sans-Regular-Wave": one look serves all fonts.</summary>
    public static Material GetMaterial(FontAsset font, string name)
    {
        if (string.IsNullOrEmpty(name) || name == font.name) return null;
        return Resources.Find<Material>(name, false) ?? Resources.Find<Material>("Text-" + name[(name.LastIndexOf('-') + 1)..]);
    }

    /// <summary>The tags that a named style stands for, from content/Fonts/Styles.txt; null when there is none.</summary>
    internal static string Style(string name)
    {
        if (Resources.Find<TextAsset>("Fonts/Styles") is not { } file) return null;
        foreach (string line in file.text.Split('\n'))
            if (line.StartsWith(name + ":")) return line[(name.Length + 1)..].Trim();
        return null;
    }

    internal static void Forget()
    {
        all.Clear();
        stepIns.Clear();
    }
}
