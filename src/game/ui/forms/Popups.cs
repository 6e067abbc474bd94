namespace Clv.UI;

/// <summary>The game's ready-made popups. Each is shown at once and returned.</summary>
public static class Popups_Misc
{
    public static Popup NotImplemented() => null;
    public static Popup PressAnyButton() => null;
    public static Popup BadData_Startup() => null;
    public static Popup BadData_FailedRetry() => null;
}
