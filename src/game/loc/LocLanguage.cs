namespace Clv;

/// <summary>The settings and texts of a language.</summary>
public class LocLanguage
{
    static readonly Dictionary<string, FontAsset> cachedFontAssets = [];

    public string name;
    /// <summary>The language's name in its own script.</summary>
    public string displayName;
    public string[] altColumnNames = [];
    /// <summary>Pairs of identifier and text, each terminated by U+0000.</summary>
    public TextAsset strings;
    /// <summary>Tags that are removed because the language does not use them.</summary>
    public string[] stripTags = [];
    public bool visibleToPlayer = true;
    public bool useIdeographicSpace;
    public bool useFullWidthLatin;
    public bool useFullWidthColon, spaceBeforeColon;
    public bool removeDivarIrozodMarkup;
    public bool spacesBetweenWords = true;
    /// <summary>The culture that determines letter case and the format of numbers.</summary>
    public string languageTag = "";
    public string modernFontAssetPath;
    public int maxCharsPerFontAtlas = 640;
    public float modernTextScale = 1;
    public float modernSymbolScale = 1;
    public float modernMenuSpacing = 1;
    public float modernDialogSpacing = 1;
    /// <summary>In thousandths of the font size.</summary>
    public float modernLineOffset, dingbatBaselineOffset;
    public bool disableCharacterSpacing;
    public string glyphRefChar = "M";
    public float lineSpacing = 1;
    public int columnWidthAdjustment;
    public bool extraPaddingOnEnums;
    public bool useWeaverForMenuTitles;
    public float linkHintPadding = 0.5f;
    public float linkHintVerticalOffset;
    public int popupColumnWidthAdjustment;
    public int popupLineHeight = 18;
    public int[] extraChars = [];

    public FontAsset modernFontAsset
    {
        get
        {
            string path = modernFontAssetPath ?? throw new InvalidOperationException($"The language \"{name}\" has no modernFontAssetPath");
            if (!cachedFontAssets.TryGetValue(path, out var font)) cachedFontAssets[path] = font = Fonts.Find(path);
            return font ?? throw new FileNotFoundException($"failed to load tmp font asset at path: '{path}'");
        }
    }

    /// <summary>Whether a font of the game or of the system has the first letter of the language's name. The Classic font only counts if <paramref name="classic"/> is true.</summary>
    public bool HasGlyphs(bool classic) => (classic && Fonts.FindPixel("Typewriter").Has(displayName[0])) || Fonts.Has(modernFontAsset, displayName[0]);

    public bool useItalics => !stripTags.Contains("i");
    public string[] AllColumnNames() => [name, .. altColumnNames];
    public override string ToString() => name;
}
