namespace Engine;

/// <summary>A typeface in one weight.</summary>
public sealed class FontAsset
{
    /// <summary>The ends of names for the weights from 100 to 900.</summary>
    static readonly string[] weightNames = ["Thin", "ExtraLight", "Light", "Regular", "Medium", "SemiBold", "Bold", "ExtraBold", "Black"];

    readonly Func<Typeface> load, loadItalic;
    Typeface face, italicFace;
    bool isLoaded;

    public string Name;
    public int Weight = 400;
    /// <summary>The font size for which line height, ascent and descent are given.</summary>
    public float PointSize = 90;
    public Material Material;
    /// <summary>In the asset for weight 400, the assets for the other weights from 100 to 900, at the indices 1 to 9. In the other assets, all entries are null.</summary>
    public readonly FontAsset[] Weights = new FontAsset[10];

    FontAsset(string family, int step, Func<Typeface> load, Func<Typeface> loadItalic)
    {
        Name = $"{family}-{weightNames[step - 1]}";
        Weight = step * 100;
        this.load = load;
        this.loadItalic = loadItalic;
        Material = new Material(Name, "Text") { queue = 3000 };
    }

    /// <summary>Creates the asset for weight 400, which refers to those of all other weights. Font files are read on first use.</summary>
    internal static FontAsset Create(string family, Func<Typeface> load, Func<Typeface> loadItalic = null)
    {
        var regular = new FontAsset(family, 4, load, loadItalic);
        for (int step = 1; step <= 9; step++)
            if (step != 4) regular.Weights[step] = new FontAsset(family, step, () => regular.Face, () => regular.Italic);
        return regular;
    }

    internal Typeface Face
    {
        get
        {
            if (!isLoaded)
            {
                isLoaded = true;
                face = load();
                italicFace = loadItalic?.Invoke();
            }
            return face;
        }
    }

    /// <summary>Null if the typeface has no italics of its own. Then upright glyphs are slanted.</summary>
    internal Typeface Italic => Face == null ? null : italicFace;

    public float LineHeight => (Face?.LineHeight ?? 1.36f) * PointSize;
    public float Ascent => (Face?.Ascent ?? 1.07f) * PointSize;
    public float Descent => (Face?.Descent ?? -0.29f) * PointSize;

    /// <summary>Width of a vertical stroke, as a fraction of the font size; 0 if the system lacks the typeface.</summary>
    public float StrokeWidth => Face?.GetStrokeWidth(Weight) ?? 0;

    /// <summary>Whether this typeface itself has the character, not only a fallback.</summary>
    public bool Has(int character) => Face?.Has(character) == true;

    public FontAsset WithWeight(int weight) => Weights[Math.Clamp(weight / 100, 1, 9)] ?? this;
    public override string ToString() => Name;
}
