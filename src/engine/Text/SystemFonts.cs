namespace Engine;

/// <summary>The font files of this machine, by name without extension.</summary>
static class SystemFonts
{
    static Dictionary<string, string> files;
    static readonly Dictionary<string, FontFile> loaded = [];

    static IEnumerable<string> GetFolders()
    {
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        if (OperatingSystem.IsWindows())
            return [Environment.GetFolderPath(Environment.SpecialFolder.Fonts), Path.Combine(home, "AppData/Local/Microsoft/Windows/Fonts")];
        if (OperatingSystem.IsMacOS())
            return ["/System/Library/Fonts", "/Library/Fonts", Path.Combine(home, "Library/Fonts")];
        return ["/usr/share/fonts", "/usr/local/share/fonts", Path.Combine(home, ".local/share/fonts"), Path.Combine(home, ".fonts")];
    }

    static Dictionary<string, string> Search()
    {
        var found = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        foreach (string folder in GetFolders().Where(Directory.Exists))
            foreach (string path in Directory.EnumerateFiles(folder, "*.?t?", options))
                if (Path.GetExtension(path).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc") found.TryAdd(Path.GetFileNameWithoutExtension(path), path);
        return found;
    }

    /// <summary>Finds "NotoSans-Regular", or "PingFang#2" for another font in a collection. Null if there is no such file, or if it cannot be read.</summary>
    public static FontFile Find(string name)
    {
        if (loaded.TryGetValue(name, out var file)) return file;
        files ??= Search();
        var parts = name.Split('#');
        if (files.TryGetValue(parts[0], out string path))
        {
            try
            {
                file = new FontFile(path, parts.Length > 1 ? int.Parse(parts[1]) : 0);
                if (file.GlyphCount == 0) file = null;
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or ArgumentException or FormatException)
            {
                Log.Warning($"{path}: {failure.Message}");
            }
        }
        return loaded[name] = file;
    }

    /// <summary>Searches all font files except bold and italic ones for a character that none of the listed fonts has.</summary>
    public static Typeface FindTypeface(int code)
    {
        files ??= Search();
        foreach (string name in files.Keys.Order(StringComparer.Ordinal))
            if (!name.Contains("Bold") && !name.Contains("Italic") && Find(name) is { } file && file.GetGlyph(code) != 0) return new SystemTypeface(file, null);
        return null;
    }

    /// <summary>Returns the first of several pairs "regular + bold" whose regular font exists on this machine.</summary>
    public static Typeface FindFirst(string[] pairs)
    {
        foreach (string pair in pairs)
        {
            var names = pair.Split('+', StringSplitOptions.TrimEntries);
            if (Find(names[0]) is { } regular) return new SystemTypeface(regular, names.Length > 1 ? Find(names[1]) : null);
        }
        return null;
    }
}
