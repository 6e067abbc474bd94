namespace Engine;

/// <summary>The game's typefaces by name, see content/Fonts.</summary>
public static class Fonts
{
    static readonly Dictionary<(FontAsset, int), Typeface> fallbacks = [];
    static readonly HashSet<int> warnedBlocks = [];

    /// <summary>The typefaces from "Typefaces.txt", in the order in which they are searched for missing glyphs.</summary>
    internal static readonly List<FontAsset> all = [];

    public static FontAsset Default => Find("Sans");
    /// <summary>Finds a font such as "Sans" or "Sans-Light". A folder before the name is ignored.</summary>
    public static FontAsset Find(string name) => Resources.Find<FontAsset>(name[(name.LastIndexOf('/') + 1)..]);
    public static PixelFont FindPixel(string name) => Resources.Find<PixelFont>(name);

    /// <summary>Whether the font or another typeface on this machine has the character.</summary>
    public static bool Has(FontAsset font, int code) => font.Has(code) || all.Exists(other => other.Has(code)) || SystemFonts.FindTypeface(code) != null;

    /// <summary>Returns the typeface that draws a character: that of the font, or the first other typeface that has it. Null if the system has none.</summary>
    internal static Typeface FindTypeface(FontAsset font, int code, bool italic)
    {
        if (italic && font.Italic?.Has(code) == true) return font.Italic;
        if (font.Has(code)) return font.Face;
        if (fallbacks.TryGetValue((font, code), out var known)) return known;
        // The list is filled when the first typeface is read.
        if (all.Count == 0) _ = Default;
        foreach (var other in all)
            if (other.Has(code)) return fallbacks[(font, code)] = other.Face;
        if (Find("Dingbats") is { } dingbats && dingbats.Has(code)) return fallbacks[(font, code)] = dingbats.Face;
        var last = SystemFonts.FindTypeface(code);
        // One warning for each block of 256 characters, not for each character.
        if (last == null && warnedBlocks.Add(code >> 8)) Log.Warning($"No font on this system has \"{char.ConvertFromUtf32(code)}\" (U+{code:X4}) or similar characters");
        return fallbacks[(font, code)] = last;
    }

    /// <summary>Finds the material that a text names after its font. "Sans-Regular-Wave" leads to "Text-Wave", which all fonts share, unless a material has that very name.</summary>
    public static Material GetMaterial(FontAsset font, string name)
    {
        if (string.IsNullOrEmpty(name) || name == font.Name) return null;
        return Resources.Find<Material>(name, false) ?? Resources.Find<Material>("Text-" + name[(name.LastIndexOf('-') + 1)..]);
    }

    /// <summary>Returns the tags that a named style stands for, from content/Fonts/Styles.txt, or null.</summary>
    internal static string GetStyleTags(string name)
    {
        if (Resources.Find<TextAsset>("Fonts/Styles") is not { } file) return null;
        foreach (string line in file.Text.Split('\n'))
            if (line.StartsWith(name + ":")) return line[(name.Length + 1)..].Trim();
        return null;
    }

    internal static void Clear()
    {
        all.Clear();
        fallbacks.Clear();
    }
}
