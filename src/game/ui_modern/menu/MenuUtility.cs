namespace Clv.UI.Modern;

public static class MenuUtility
{
    /// <summary>Keeps a line's height and width, and shows nothing.</summary>
    public const string hiddenEmdash = "<color=#00000000>—</color>";
    public static readonly TextField dingbatDivider = new() { name = "---", getText = () => Dingbats.Divider };
    public static string EmdashSpacer(int count) => $"<color=#00000000>{new string('—', count)}</color>";
}
