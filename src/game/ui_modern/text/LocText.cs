namespace Clv.UI.Modern;

/// <summary>Shows its text in the player's language.</summary>
public class LocText : Behaviour
{
    /// <summary>English source text. If empty, the component's own text is translated.</summary>
    public string us;
    public string tid;
    public bool translateOnStart = true;
    public bool stripTags;
    public LocTextScale textScale;
    public Action onTranslateText = delegate { };
    /// <summary>Space for the text on a sign, centred on the node, or to its right for left-aligned text. Translations are fitted into it; the English text keeps its size.</summary>
    public Vector2 availableSize;
    /// <summary>Distance of the printed lines that the text has to match, in units of the text. Fonts differ in their line height. 0 uses that of the font.</summary>
    public float lineHeight;
    /// <summary>Shows all lines but the first, in a rectangle of its own.</summary>
    public SdfText otherLines;
    /// <summary>Font size before scaling by language.</summary>
    public float fontSize;

    public string English => string.IsNullOrEmpty(us) ? Get<SdfText>().text : us;

    protected override void Start()
    {
        if (translateOnStart) TranslateText();
    }

    public void TranslateText()
    {
        var text = Get<SdfText>();
        if (fontSize == 0) fontSize = text.size;
        if (textScale != null) text.size = fontSize * textScale.GetLocScale();
        string translation = LocManager.main.Loc(English, tid);
        if (stripTags) translation = TextUtils.StripAllTags(translation);
        translation = LocManager.main.FinalLocStringFixes(translation);
        if (otherLines != null && translation.IndexOf('\n') is >= 0 and var firstLineEnd)
        {
            SetText(otherLines, translation[(firstLineEnd + 1)..]);
            translation = translation[..firstLineEnd];
        }
        if (availableSize != default && LocManager.main.NotEnglish)
        {
            var rectangle = node.Get<Rectangle>() ?? (Rectangle)node.Add(new Rectangle { pivot = new Vector2(text.align == Align.Left ? 0 : 0.5f, 0.5f) });
            rectangle.sizeDelta = availableSize;
        }
        SetText(text, translation);
        onTranslateText();
    }

    void SetText(SdfText text, string translation)
    {
        var language = LocManager.main.activeLanguage;
        // Signs keep their alignment. Wrapped text starts at the side where its language does.
        LocManager.main.ApplyLocModernTextSettings(text, !text.wraps);
        // Keep decorative fonts, unless the language needs a font of its own.
        if (text.font == Fonts.Default || language.modernFontAsset != Fonts.Default) text.font = language.modernFontAsset;
        if (language.disableCharacterSpacing) text.characterSpacing = 0;
        if (lineHeight > 0) text.lineSpacing = (lineHeight / text.size - text.font.LineHeight / text.font.PointSize) * 100;
        text.text = translation;
        if (availableSize != default && LocManager.main.NotEnglish) text.Fit();
    }
}

/// <summary>Text scale for each language.</summary>
public class LocTextScale
{
    public record struct Rule(string languageName, float scale);

    public float defaultScale = 1;
    public List<Rule> rules = [];

    public float GetLocScale()
    {
        foreach (var rule in rules)
            if (rule.languageName == LocManager.main.activeLanguage.name) return rule.scale;
        return defaultScale;
    }
}
