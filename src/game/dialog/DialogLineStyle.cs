/*
 * Wraps texts and names in the tags that belong to a style, then lets StripTagsByLanguage remove
 * tags depending on the language. The results are still markup: BaseConversation styles a line
 * first and parses its XML afterwards, so tags added here must be well formed.
 */
namespace Clv;

/// <summary>Formats lines and speakers' names, by the name of a style.</summary>
public static class DialogLineStyle
{
    /// <summary>
    /// ApplyZaveriGlitchWithCaption splits here and needs exactly two parts: the first gets the
    /// glitch filter, the second stays plain. With any other number the text returns without tags.
    /// </summary>
    public const string FULLWIDTH_OPEN_PAREN = "（";

    /// <summary>
    /// The guarded "zaveri-glitch" case has to precede the general one, which would otherwise take
    /// its texts. A null or unknown style adds no tags.
    /// </summary>
    public static string ApplyLineStyle(string style, string text) => LocManager.main.StripTagsByLanguage(style switch
    {
        "questionnaire" or "memory-option" or "poetry" => $"<i>{text}</i>",
        "memory" => $"<color value=\"{(LocManager.main.IsChinese ? "#999" : "#777")}\"><i>{text}</i></color>",
        "recording" => $"<signal>{text}</signal>",
        "hypnosis" => $"<hypnosis>{text}</hypnosis>",
        "zaveri" => $"<tty>{text}</tty>",
        "zaveri-glitch" when LocManager.main.IsTraditionalChinese && text.Contains(FULLWIDTH_OPEN_PAREN) => ApplyZaveriGlitchWithCaption(text),
        "zaveri-glitch" => $"<tty><filter name=\"glitch\">{text}</filter></tty>",
        _ => text,
    });

    /// <summary>Formats a speaker's translated name with a colon. The style "poetry" leaves it out.</summary>
    public static string ApplySpeakerStyle(string style, string text)
    {
        var language = LocManager.main.activeLanguage;
        // The full-width colon wins over the spaced one. The colon is added before the tags, so
        // "Ann" can become "<b>Ann: </b>".
        string name = text + (language.useFullWidthColon ? "：" : language.spaceBeforeColon ? TextUtils.NBSP_UNICODE + ": " : ": ");
        return LocManager.main.StripTagsByLanguage(style switch
        {
            "questionnaire" => $"<i>{name}</i>",
            "recording" => $"<signal><b>{name}</b></signal>",
            "poetry" => "",
            "hypnosis" => $"<hypnosis><b>{name}</b></hypnosis>",
            "zaveri" or "zaveri-glitch" => $"<tty><b>{name}</b></tty>",
            _ => $"<b>{name}</b>",
        });
    }

    /// <summary>Keeps the text after the parenthesis readable.</summary>
    public static string ApplyZaveriGlitchWithCaption(string text) => text.Split(FULLWIDTH_OPEN_PAREN) is [var glitch, var caption]
        ? $"<tty><filter name=\"glitch\">{glitch}</filter>{FULLWIDTH_OPEN_PAREN}{caption}</tty>"
        : text;

    public static void TriggerLineEndEvent(string style)
    {
        if (style is "zaveri" or "zaveri-glitch") EventManager.TriggerEventSafely("typewriter-on-return-unbuffered");
    }
}
