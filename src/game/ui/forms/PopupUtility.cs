namespace Clv.UI;

public static class PopupUtility
{
    /// <summary>A text, and below it the buttons that the options ask for.</summary>
    public static Form CreatePopupForm(string text, PopupOptions options = null) => new() { name = options?.name ?? "Popup" };
}
