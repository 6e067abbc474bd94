namespace Engine;

/// <summary>A typeface at one weight.</summary>
public sealed class FontAsset
{
    /// <summary>The weights from 100 to 900, as names end.</summary>
    static readonly string[] weightNames = ["Thin", "ExtraLight", "Light", "Regular", "Medium", "SemiBold", "Bold", "ExtraBold", "Black"];

    readonly Func<Typeface> load, loadItalic;
    Typeface face, italicFace;
    bool loaded;

    public string name;
    public int weight = 400;
    /// <summary>Size at which line height, ascent and descent are given.</summary>
    public float pointSize = 90;
    public Material material;
    /// <summary>Assets for the weights 100 to 900, at 1 to 9; null means this one.</summary>
    public readonly FontAsset[] weights = new FontAsset[10];

    FontAsset(string family, int step, Func<Typeface> load, Func<Typeface> loadItalic)
    {
        name = $"{family}-{weightNames[step - 1]}";
        weight = step * 100;
        this.load = load;
        this.loadItalic = loadItalic;
        material = new Material(name, "Text") { queue = 3000 };
    }

    /// <summary>The asset for weight 400, which knows all others. Files are read when somebody needs them.</summary>
    internal static FontAsset Make(string family, Func<Typeface> load, Func<Typeface> loadItalic = null)
    {
        var regular = new FontAsset(family, 4, load, loadItalic);
        for (int step = 1; step <= 9; step++)
            if (step != 4) regular.weights[step] = new FontAsset(family, step, () => regular.Face, () => regular.Italic);
        return regular;
    }

    internal Typeface Face
    {
        get
        {
            if (!loaded)
            {
                loaded = true;
                face = load();
                italicFace = loadItalic?.Invoke();
            }
            return face;
        }
    }

    /// <summary>Null when the typeface has no italics of its own: upright letters lean then.</summary>
    internal Typeface Italic => Face == null ? null : italicFace;

    public float lineHeight => (Face?.LineHeight ?? 1.36f) * pointSize;
    public float ascent => (Face?.Ascent ?? 1.07f) * pointSize;
    public float descent => (Face?.Descent ?? -0.29f) * pointSize;

    /// <summary>Width of an upright stroke, in shares of the size; 0 when the system lacks the typeface.</summary>
    public float Stem => Face?.Stem(weight) ?? 0;

    /// <summary>The letter is in this typeface itself, not in one that steps in for it.</summary>
    public bool Has(int character) => Face?.Has(character) == true;

    public FontAsset WithWeight(int weight) => weights[Math.Clamp(weight / 100, 1, 9)] ?? this;
    public override string ToString() => name;
}
