namespace Clv.UI;

/// <summary>The one front through which the game asks for windows, the main menu and popups.</summary>
public abstract class UIManager : VexelBehavior
{
    public static UIManager main;

    public abstract void Init();
    /// <summary>The player asks for it, and nothing else is open.</summary>
    public abstract void OpenMainMenu();
    /// <summary>Shows a form in a window of its own, and returns the window.</summary>
    public abstract object ShowWindow(Form form);
    /// <summary>Shows a form in the main menu's window; none closes it.</summary>
    public abstract void ShowMainMenu(Form form);
    public abstract bool isMainMenuOpen { get; }
    public abstract Popup ShowPopup(Form form);
    public Popup ShowPopup(string text, PopupOptions options = null) => ShowPopup(PopupUtility.CreatePopupForm(text, options));

    /// <summary>Nobody else asks for the style when something is made that each style has of its own.</summary>
    public abstract IActorTab MakeTab(string name, ActorTabPlacement rest);
    /// <summary>Two talks stand side by side in the grove.</summary>
    public abstract BaseConversation MakeConversation(bool grove);
    public abstract ICaption MakeCaption();
    public abstract IOverlayElement MakeOverlayAction(OverlayAction parent);
    public abstract IOverlayElement MakeOverlayLabel(OverlayLabel parent);
    /// <summary>Makes what has a template in each style, "RadioWindow" for instance.</summary>
    public abstract Node MakeStyled(string template, Node parent = null);
    public abstract void ShowAnyButtonPrompt();
    /// <summary>Tells of a file that could not be read or written; the player goes on or leaves.</summary>
    public abstract void ShowBadDataPopup(string id, Action onConfirmed);

    /// <summary>Called by the game state when a scene comes up, before anybody listens to layers.</summary>
    public static void Bootstrap()
    {
        Layer.Reset();
        MessageResource.ClearCache();
        var managers = Stage.Find("/_Managers");
        if (!main.Exists()) Make(managers);
        if (GameStateManager.main.enableMenu && !MainMenu.main.Exists()) new Node("_MainMenu").Add<MainMenu>().Init();
        if (GameStateManager.main.enableOverlay && !OverlayManager.main.Exists()) new Node("OverlayManager", managers).Add<OverlayManager>().Init();
    }

    static void Make(Node managers)
    {
        var node = new Node("UIManager", managers);
        UIManager made = GameSettings.main.epoch == Epoch.Modern ? node.Add<UIManager_Modern>() : node.Add<UIManager_Classic>();
        made.Init();
        main = made;
    }

    /// <summary>The first scene comes up before the settings are read. What it has to say is said in the player's style.</summary>
    public static void FollowSettings()
    {
        if (main is UIManager_Modern == (GameSettings.main.epoch == Epoch.Modern)) return;
        main.node.Destroy();
        Make(main.node.Parent);
    }
}
