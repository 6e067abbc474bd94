namespace Clv.UI.Modern;

/// <summary>Shows its text in the player's language.</summary>
public class LocText : Behaviour
{
    public string us, tid;
    public bool translateOnStart = true;
    public bool stripTags;
    public LocTextScale textScale;
    public Action onTranslateText = delegate { };
    public float fontSize;
    public void TranslateText() { }
}

/// <summary>How large a text is in each language.</summary>
public class LocTextScale
{
    public record struct Rule(string languageName, float scale);
    public float defaultScale = 1;
    public List<Rule> rules = [];
    public float GetLocScale() => defaultScale;
}
