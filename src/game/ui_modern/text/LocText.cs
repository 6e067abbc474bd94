namespace Clv.UI.Modern;

/// <summary>Shows its text in the player's language.</summary>
public class LocText : Behaviour
{
    /// <summary>In English; the text as it stands when empty.</summary>
    public string us;
    public string tid;
    public bool translateOnStart = true;
    public bool stripTags;
    public LocTextScale textScale;
    public Action onTranslateText = delegate { };
    /// <summary>What a sign has for its letters, around its node or to the right of it, as they are aligned. Other languages keep to it; English stands as it was painted.</summary>
    public Vector2 availableSize;
    /// <summary>Between the printed lines on which it stands, in units of the text: typefaces differ in this.</summary>
    public float lineHeight;
    /// <summary>Shows all but the first line, in the rectangle that it has.</summary>
    public SdfText below;
    /// <summary>Before any scaling by language.</summary>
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
        if (below != null && translation.IndexOf('\n') is >= 0 and var end)
        {
            Write(below, translation[(end + 1)..]);
            translation = translation[..end];
        }
        if (availableSize != default && LocManager.main.NotEnglish)
        {
            var plate = node.Get<Rectangle>() ?? (Rectangle)node.Add(new Rectangle { pivot = new Vector2(text.align == Align.Left ? 0 : 0.5f, 0.5f) });
            plate.sizeDelta = availableSize;
        }
        Write(text, translation);
        onTranslateText();
    }

    void Write(SdfText text, string words)
    {
        var language = LocManager.main.activeLanguage;
        // A sign stands where it was put; a letter begins where its language does.
        LocManager.main.ApplyLocModernTextSettings(text, !text.wraps);
        // What is painted in letters of another kind stays so, unless the language needs its own.
        if (text.font == Fonts.Default || language.modernFontAsset != Fonts.Default) text.font = language.modernFontAsset;
        if (language.disableCharacterSpacing) text.characterSpacing = 0;
        if (lineHeight > 0) text.lineSpacing = (lineHeight / text.size - text.font.lineHeight / text.font.pointSize) * 100;
        text.text = words;
        if (availableSize != default && LocManager.main.NotEnglish) text.Fit();
    }
}

/// <summary>How large a text is in each language.</summary>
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
