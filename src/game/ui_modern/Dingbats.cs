namespace Clv.UI.Modern;

/// <summary>Symbols of the dingbat font.</summary>
public static class Dingbats
{
    public const string Space = " ", ToggleBox = "\uE000", ToggleMark = "\uE001", ArrowLeft = "\uE002", ArrowRight = "\uE003",
        BarVertical = "\uE004", BarHorizontal = "\uE005", Diamond = "\uE006", Bullet = "\uE007", More = "\uE008", Dismiss = "\uE009",
        Circle = "\uE00A", Success = "\uE00B", Fail = "\uE00C", Divider = "\uE00D";

    public const string fontTag = "<font=\"Dingbats-Regular\">{0}</font>";
    /// <summary>Marks the text to be drawn in the dingbat font, whatever the surrounding font is.</summary>
    public static string WithFontTag(string text) => string.Format(fontTag, text);
}
