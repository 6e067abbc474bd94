namespace Clv.UI;

/// <summary>The one front through which the game asks for windows, the main menu and popups.</summary>
public abstract class UIManager : VexelBehavior
{
    public static UIManager main;

    public abstract void Init();
    /// <summary>Shows a form in a window of its own, and returns the window.</summary>
    public abstract object ShowWindow(Form form);
    /// <summary>Shows a form in the main menu's window; none closes it.</summary>
    public abstract void ShowMainMenu(Form form);
    public abstract bool isMainMenuOpen { get; }
    public abstract Popup ShowPopup(Form form);
    public abstract Popup ShowPopup(string text, PopupOptions options = null);

    /// <summary>Called by the game state when a scene comes up, before anybody listens to layers.</summary>
    public static void Bootstrap() => Layer.Reset();
}
