/*
 * Supplies the windows, popups, captions and other elements of one interface style, and ties their
 * visibility to layers. Init prepares settings and cameras and creates the lasting elements,
 * including the main menu window if the menu is enabled. Windows and popups report appearing and
 * disappearing through callbacks that update the layers. UpdateInputOverride derives the input
 * state from the menu request and the popup layer, so it has to run after either changes.
 */
namespace Clv.UI;

/// <summary>Creates the interface elements of the Modern style.</summary>
public class UIManager_Modern : UIManager
{
    public Modern.MenuWindow mainMenuWindow;
    /// <summary>
    /// Follows the last form passed to ShowMainMenu, not whether the window can be seen.
    /// </summary>
    bool isMenuRequested;
    public readonly MenuWindowOptions mainMenuOptions = new() { compactFormat = MenuWindowFormat.AnchoredSide };

    public override void Init()
    {
        ModernSettings.Init();
        ModernUtility.SetupSceneCameraLayers();
        TextEffectSettings.ClearDelegates();
        if (LocManager.main.Exists()) TextEffectUtility.LocaleSetup();
        // Without the menu, mainMenuWindow stays null; isMainMenuOpen allows for that, but
        // ShowMainMenu needs the window.
        if (GameStateManager.main.enableMenu) MainMenu_Init();
        MainMenuAction.CreateInstance();
        DebugBarAction.CreateInstance();
    }

    public void MainMenu_Init()
    {
        mainMenuWindow = Modern.MenuWindow.Create("MainMenu", Layer.MainMenu);
        mainMenuWindow.onWillBecomeVisible += () => Layer.Enable(Layer.MainMenu);
        mainMenuWindow.onBecameHidden += () => Layer.Disable(Layer.MainMenu);
        mainMenuWindow.ApplyOptions(mainMenuOptions);
    }

    public override void OpenMainMenu() => MainMenu.main.OrNull()?.Open();

    public override object ShowWindow(Form form)
    {
        var window = Modern.MenuWindow.Create(form.name ?? "Window", Layer.Windows);
        form.onDismiss += () => window.Close(true);
        // Several windows can be open together, so the layer is counted, whereas the single main
        // menu switches its layer on and off. The handlers are attached before DisplayForm so that
        // they don't miss the window's appearance.
        window.onWillBecomeVisible += () => Layer.Increment(Layer.Windows);
        window.onBecameHidden += () => Layer.Decrement(Layer.Windows);
        window.DisplayForm(form);
        return window;
    }

    public override void ShowMainMenu(Form form)
    {
        // A null form withdraws the request, and the input goes back unless a popup is present.
        isMenuRequested = form != null;
        UpdateInputOverride();
        mainMenuWindow.DisplayForm(form);
    }

    /// <summary>Gives the interface the input while the main menu or a popup is open, even if a script has locked the input.</summary>
    void UpdateInputOverride()
    {
        if (isMenuRequested || Layer.IsPresent(Layer.Popups)) InputManager.Escape();
        else InputManager.Return();
    }

    public override bool isMainMenuOpen => mainMenuWindow.OrNull()?.isVisible == true;

    public override IActorTab CreateTab(string name, ActorTabPlacement rest) => Modern.ActorTab.Create(name, rest);
    public override BaseConversation CreateConversation(bool grove) => grove ? new ModernGroveConversation() : new ModernConversation();
    public override ICaption CreateCaption() => SubtitlerCaption.CreateInstance();
    public override IOverlayElement CreateOverlayAction(OverlayAction parent) => OverlayAction_Modern.Create(parent);
    public override IOverlayElement CreateOverlayLabel(OverlayLabel parent) => OverlayLabel_Modern.Create(parent);
    public override Node CreateStyled(string template, Node parent = null) => Templates.Create(template + "_Modern", parent);

    public override void ShowAnyButtonPrompt() => ShowPopup(Popups_Misc.Text("PressAnyButton"));

    /// <summary>The choice takes effect after the popup has disappeared.</summary>
    public override void ShowBadDataPopup(string id, Action onConfirmed)
    {
        // The buttons merely store the chosen action here and onClose runs it. The empty default
        // covers closing without a choice. On consoles there is no button to quit.
        Action afterClose = () => { };
        ShowPopup(Popups_Misc.Text(id), new PopupOptions
        {
            onConfirm = () => afterClose = onConfirmed,
            confirmText = Popups_Misc.Text("label:confirm"),
            onCancel = PlatformInfo.IsConsole ? null : () => afterClose = Stage.Quit,
            cancelText = PlatformInfo.IsConsole ? null : Popups_Misc.Text("label:quit"),
            onClose = () => afterClose(),
        });
    }

    public override Popup ShowPopup(Form form)
    {
        // The window calls these when it appears and after it has disappeared, so the layer is present as long as the popup is visible.
        form.onEnter += () => Layer.Increment(Layer.Popups);
        form.onExit += () => Layer.Decrement(Layer.Popups);
        // Handlers run in the order they were added, so the layer count is already up to date when
        // this one reads it. If one of two popups closes, the count is still 1 and the interface
        // keeps the input.
        form.onEnter += UpdateInputOverride;
        form.onExit += UpdateInputOverride;
        var popup = new MenuPopup(form);
        // Opened last, so that the handlers are in place when the form enters.
        popup.Open();
        return popup;
    }
}
