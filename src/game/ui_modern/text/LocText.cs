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
    /// <summary>Before any scaling by language.</summary>
    public float fontSize;

    protected override void Start()
    {
        if (translateOnStart) TranslateText();
    }

    public void TranslateText()
    {
        var text = Get<DistanceText>();
        LocManager.main.ApplyLocModernTextSettings(text, true);
        text.font = LocManager.main.activeLanguage.modernFontAsset;
        if (fontSize == 0) fontSize = text.size;
        if (textScale != null) text.size = fontSize * textScale.GetLocScale();
        string translation = LocManager.main.Loc(string.IsNullOrEmpty(us) ? text.text : us, tid);
        if (stripTags) translation = TextUtils.StripAllTags(translation);
        text.text = LocManager.main.FinalLocStringFixes(translation);
        onTranslateText();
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
