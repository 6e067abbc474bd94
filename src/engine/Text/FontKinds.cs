namespace Engine;

/// <summary>Reads the typefaces: "Typefaces.txt" says which files of the system to use, "*.strokes" holds signs of our own.</summary>
sealed class FontKind() : ResourceKind<FontAsset>("Fonts")
{
    protected override IEnumerable<(string name, FontAsset thing)> Read(TextAsset file)
    {
        if (file.path.EndsWith(".strokes")) return Weights(file.name, FontAsset.Make(file.name, () => new DrawnTypeface(file.text)));
        return file.name == "Typefaces" ? Typefaces(file.text) : [];
    }

    static IEnumerable<(string, FontAsset)> Typefaces(string text)
    {
        Fonts.Forget();
        var italics = new Dictionary<string, string[]>();
        var families = new List<(string name, string[] files)>();
        foreach (string line in text.Split('\n'))
        {
            int colon = line.IndexOf(':');
            if (line.StartsWith('#') || colon < 0) continue;
            string name = line[..colon].Trim();
            var files = line[(colon + 1)..].Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
            if (name.EndsWith(" italic")) italics[name[..^7]] = files;
            else families.Add((name, files));
        }
        foreach (var (name, files) in families)
        {
            var font = FontAsset.Make(name, () => SystemFonts.First(files), italics.TryGetValue(name, out var leaning) ? () => SystemFonts.First(leaning) : null);
            Fonts.all.Add(font);
            foreach (var entry in Weights(name, font)) yield return entry;
        }
    }

    /// <summary>"Sans" is the regular weight; "Sans-Light" and so on are the others.</summary>
    static IEnumerable<(string, FontAsset)> Weights(string family, FontAsset font)
    {
        yield return (family, font);
        for (int i = 1; i <= 9; i++) yield return (font.At(i * 100).name, font.At(i * 100));
    }
}
