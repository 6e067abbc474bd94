namespace Clv;

/// <summary>Translates a Classic text, and keeps the spaces around it.</summary>
public class TranslateTextMesh : Behaviour
{
    public string us = "", tid;
    public TextMeta meta;

    protected override void Create() => meta = Get<TextMeta>();

    protected override void Start()
    {
        // Korean and Japanese glyphs are twice as wide as a space.
        int factor = LocManager.main.activeLanguage.name is LanguageNames.Korean or LanguageNames.Japanese ? 2 : 1;
        int leadingSpaces = us.TakeWhile(c => c == ' ').Count(), trailingSpaces = us.Reverse().TakeWhile(c => c == ' ').Count();
        string text = LocManager.main.Loc(us, tid).Trim(' ');
        meta.SetText(new string(' ', leadingSpaces * factor) + text + new string(' ', trailingSpaces * factor));
    }
}
