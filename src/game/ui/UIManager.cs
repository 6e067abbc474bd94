namespace Clv.UI;

/// <summary>Creates windows, menus, popups and other interface elements that differ between the two styles. Forms are only shown in the Modern style.</summary>
public abstract class UIManager : VexelBehavior
{
    public static UIManager main;

    public abstract void Init();
    /// <summary>Called when the player asks for the menu and there is no open window to dismiss.</summary>
    public abstract void OpenMainMenu();
    /// <summary>Shows a form in a window of its own, and returns the window; null in the Classic style.</summary>
    public abstract object ShowWindow(Form form);
    /// <summary>Shows a form in the main menu's window; null closes the window.</summary>
    public abstract void ShowMainMenu(Form form);
    public abstract bool isMainMenuOpen { get; }
    public abstract Popup ShowPopup(Form form);
    public Popup ShowPopup(string text, PopupOptions options = null) => ShowPopup(PopupUtility.CreatePopupForm(text, options));

    public abstract IActorTab CreateTab(string name, ActorTabPlacement rest);
    /// <summary><paramref name="grove"/> creates one of the two conversations that are shown side by side in the grove.</summary>
    public abstract BaseConversation CreateConversation(bool grove);
    public abstract ICaption CreateCaption();
    public abstract IOverlayElement CreateOverlayAction(OverlayAction parent);
    public abstract IOverlayElement CreateOverlayLabel(OverlayLabel parent);
    /// <summary>Instantiates the current style's version of a template, for instance of "RadioWindow".</summary>
    public abstract Node CreateStyled(string template, Node parent = null);
    public abstract void ShowAnyButtonPrompt();
    /// <summary>Reports a file that could not be read or written. The player confirms or quits.</summary>
    public abstract void ShowBadDataPopup(string id, Action onConfirmed);

    /// <summary>Called by the game state when a scene starts, before other components listen to layers.</summary>
    public static void Bootstrap()
    {
        Layer.Reset();
        MessageResource.ClearCache();
        var managers = Stage.Find("/_Managers");
        if (!main.Exists()) CreateManager(managers);
        if (GameStateManager.main.enableMenu && !MainMenu.main.Exists()) new Node("_MainMenu").Add<MainMenu>().Init();
        if (GameStateManager.main.enableOverlay && !OverlayManager.main.Exists()) new Node("OverlayManager", managers).Add<OverlayManager>().Init();
    }

    static void CreateManager(Node managers)
    {
        var node = new Node("UIManager", managers);
        UIManager manager = GameSettings.main.epoch == Epoch.Modern ? node.Add<UIManager_Modern>() : node.Add<UIManager_Classic>();
        manager.Init();
        main = manager;
    }

    /// <summary>Replaces the manager if the settings ask for the other style. The first scene starts before the settings are loaded, but its messages should appear in the player's style.</summary>
    public static void ApplyStyleSetting()
    {
        if (main is UIManager_Modern == (GameSettings.main.epoch == Epoch.Modern)) return;
        main.node.Destroy();
        CreateManager(main.node.Parent);
    }
}
