/*
 * Runs the pause menu: it builds the forms, moves between them and leaves the scene on request.
 * Init must come first; it sets the static instance and the messages and defines the forms once.
 * Open and EnterMenu push a form on the stack and show it, while EscapeMenu and SaveMenu pop it,
 * restore or save its values and show the form below. An empty stack closes the menu. Actions that
 * leave the scene clear the stack, lock the game and change the scene after a delay.
 */
using Ziruvodo;

namespace Clv.UI;

/// <summary>The pause menu of the Modern style, with its options: a tree of forms, of which one is shown. A stack stores the way back.</summary>
public partial class MainMenu : VexelBehavior
{
    public static MainMenu main;
    public static string messageResourceName = "MainMenu";
    /// <summary>Minimum width of the menu at the side, as a fraction of the screen, for the default font size.</summary>
    public static float anchoredWidth = 0.2f;

    public Form rootMenu, loadMenu, quitMenu;
    /// <summary>
    /// The top is the form on screen. With root, options and audio on the stack, leaving audio
    /// shows options again, and leaving root closes the menu.
    /// </summary>
    readonly Stack<Form> menuStack = [];
    MessageResource messageResource;
    bool isMenuDefined;

    // Shared by several forms. The actions apply to the form on screen.
    DisplayOptions pageOptions;
    FormField flexibleSpace, divider, dismiss, confirm;

    public static bool isAvailable => main.Exists();
    public bool isOpened => uiManager.Exists() && uiManager.isMainMenuOpen;
    public static UIManager uiManager => UIManager.main;

    /// <summary>
    /// May run again on the same object. The forms are then kept, and their labels use the new
    /// message resource, because they look up their texts through the field on each request.
    /// </summary>
    public void Init()
    {
        main = this;
        menuStack.Clear();
        messageResource = new MessageResource(messageResourceName, true);
        DefineMenu();
    }

    Message _(string messageId) => messageResource.GetMessage(messageId);
    /// <summary>
    /// For texts that come with their own translation id, such as the enum labels, and are not in
    /// the menu's message resource.
    /// </summary>
    static Message _(string us, string tid) => new(null, tid, us, LocManager.main.Loc(us, tid));
    public Message GetConfirmLabel() => _("confirm");
    public Message GetCancelLabel() => _("cancel");

    // ---- forms

    void DefineMenu()
    {
        if (isMenuDefined) return;
        // The width is computed anew on each request. At the default font size 0.2 stays 0.2; at
        // 1.25 times that size the result is 2.5 tenths, rounded up to 0.3.
        pageOptions = new DisplayOptions { dynamicWidth = DynamicWidth(anchoredWidth) };
        flexibleSpace = new SpaceField { name = "...", isFlexible = true };
        divider = MenuUtility.dingbatDivider;
        dismiss = new DismissField { name = "dismiss", action = EscapeMenu };
        // One instance serves all settings pages. This works because SaveMenu and EscapeMenu take
        // the form from the stack instead of being tied to a page.
        confirm = new ConfirmField { name = "confirm", getConfirmLabel = GetConfirmLabel, getCancelLabel = GetCancelLabel, onConfirm = SaveMenu, onCancel = EscapeMenu };

        // The quit entry is offered as long as at least one of the two ways out exists.
        rootMenu = CreatePage("root", flexibleSpace, CreateRoadSign(), CreateSpacer(),
            CreateEntry("resume", "root:resume", EscapeMenu),
            CreateEntry("ziruvodo", "root:ephemera", OpenZiruvodo, CanOpenZiruvodo),
            CreateEntry("options", "root:options", () => EnterMenu(optionsMenu)),
            CreateEntry("load", "root:load", () => EnterMenu(loadMenu), CanLoad),
            CreateEntry("quit", "root:quit", () => EnterMenu(quitMenu), () => CanQuitToDesktop() || CanQuitToCircle()),
            flexibleSpace);
        loadMenu = CreatePage("load", flexibleSpace,
            CreateEntry("continue", "load:confirm", QuitToSaveSlotSelection),
            CreateEntry("back", "load:cancel", EscapeMenu));
        quitMenu = CreatePage("quit", flexibleSpace,
            CreateEntry("circle", "quit:compass", QuitToCompass),
            CreateEntry("desktop", "quit:desktop", QuitToDesktop),
            CreateEntry("back", "quit:cancel", EscapeMenu));
        // Needs the shared fields and pageOptions assigned above.
        DefineSettings();
        isMenuDefined = true;
    }

    /// <summary>
    /// Dismissing a page acts like its cancel button, so the previous values are restored in both
    /// cases.
    /// </summary>
    Form CreatePage(string name, params FormField[] fields) => new() { name = name, displayOptions = pageOptions, onDismiss = EscapeMenu, fields = [.. fields] };

    ActionField CreateEntry(string name, string label, Action action, BoolOutput available = null) =>
        new() { name = name, getLabel = () => _(label), action = action, getAvailable = available ?? (() => true) };

    static TextField CreateRoadSign() => new()
    {
        name = "roadsign",
        getText = () => Symbol.lookup["Circle"],
        displayOptions = new DisplayOptions
        {
            fontOverride = ModernUtility.GetSymbolFontAsset(),
            bypassLocFeatures = true,
            textScale = ModernSettings.symbolScale * 4,
            textStyle = "center",
        },
    };

    static SpaceField CreateSpacer() => new()
    {
        name = "spacer",
        getHeightFactor = () => LocManager.main.activeLanguage.modernMenuSpacing is var spacing ? spacing * (1.25f - spacing) : 0,
    };

    /// <summary>Returns a width that grows with the font size, in steps of a tenth of the screen.</summary>
    public static Func<float> DynamicWidth(float baseWidth) =>
        () => MathF.Ceiling(MathF.Round(baseWidth * ModernSettings.uiFontSize / ModernSettings.baseFontSize / 0.1f, 4)) * 0.1f;

    // ---- navigation

    public void Open()
    {
        // The first check prevents a second root form from being pushed while the menu is already
        // open.
        if (!isOpened && GameStateManager.main.isMenuAvailable) EnterMenu(rootMenu);
    }

    /// <summary>Opens a form with its first button selected. Going back to a form keeps its selection.</summary>
    public void EnterMenu(Form menu)
    {
        menu.selectedIndex = 0;
        menuStack.Push(menu);
        uiManager.ShowMainMenu(menu);
    }

    /// <summary>Restores the previous values of the current form and leaves it.</summary>
    public void EscapeMenu()
    {
        // With an empty stack there is nothing to leave, so a repeated call has no effect.
        if (!menuStack.TryPop(out var menu)) return;
        menu.Reset();
        PreviousMenu();
    }

    public void SaveMenu()
    {
        if (!menuStack.TryPop(out var menu)) return;
        // The form is saved before the previous one appears. A popup that saving opens, such as
        // the message about a new style, is therefore requested first.
        menu.Save();
        PreviousMenu();
    }

    /// <summary>
    /// Passing null closes the menu when no form is left.
    /// </summary>
    void PreviousMenu() => uiManager.ShowMainMenu(menuStack.TryPeek(out var menu) ? menu : null);

    /// <summary>
    /// Closes the whole menu at once. The dropped forms are neither reset nor saved.
    /// </summary>
    public void ClearMenus()
    {
        menuStack.Clear();
        uiManager.ShowMainMenu(null);
    }

    // ---- availability

    public static bool IsConsolePlatform() => PlatformInfo.IsConsole || DebugManager.Debug && DebugManager.main.OrNull()?.pretendToBeConsole == true;
    /// <summary>
    /// Unlike IsConsolePlatform, this ignores the debug option that pretends to be a console.
    /// </summary>
    public static bool IsDesktopPlatform() => !PlatformInfo.IsConsole && !PlatformInfo.IsMobile;

    /// <summary>Whether the song in the bar is being performed. The inventory cannot be opened then.</summary>
    public static bool IsSongPlaying;

    /// <summary>
    /// A missing InputManager or DialogManager does not block the inventory, since a null result
    /// differs from true. GameStateManager must exist.
    /// </summary>
    public static bool CanOpenZiruvodo() =>
        !IsSongPlaying && GameStateManager.main.enableZiruvodo && InputManager.main.OrNull()?.locked != true && DialogManager.main.OrNull()?.dialogRunning != true;

    /// <summary>
    /// Outside the standalone build loading is always offered; within it the game state decides.
    /// </summary>
    public static bool CanLoad() => !GlobalPersistentState.standaloneBuild || GameStateManager.main.canLoadInMenu;
    public static bool CanQuitToDesktop() => !IsConsolePlatform();
    public static bool CanQuitToCircle() => !GlobalPersistentState.standaloneBuild && Stage.SceneName is not ("Revidod" or "SaveSlotSelection");

    // ---- leaving the scene

    public void OpenZiruvodo()
    {
        const float Pause = 0.25f;
        ClearMenus();
        // The viewer is looked up after the pause, not before, and nothing happens if there is
        // none by then.
        if (!ZiruvodoUtility.isOpened) StartCoroutine(TimeUtils.Delay(() => ZiruvodoUtility.viewer?.Toggle(), Pause, false));
    }

    public void QuitToSaveSlotSelection() => LeaveScene(() => SceneChangeManager.LoadScene("SaveSlotSelection", false));
    public void QuitToLanguageSelect() => LeaveScene(() => SceneChangeManager.LoadScene("LanguageSelect", false));
    public void QuitToCompass() => LeaveScene(SceneChangeManager.QuitToCompass);
    public void QuitToDesktop() => LeaveScene(SceneChangeManager.Quit);

    /// <summary>Locks everything immediately. A second later the screen turns black and the change of scene begins.</summary>
    void LeaveScene(Action changeScene)
    {
        // Menu and game are shut before the delay starts, so that the player cannot act during the
        // remaining second.
        ClearMenus();
        GameStateManager.Lockdown();
        StartCoroutine(TimeUtils.Delay(() =>
        {
            // The screen has to be black before the change begins, or the old scene would still be
            // visible during it.
            GameStateManager.SetBlankScreen(true);
            changeScene();
        }, 1, false));
    }

    // ---- text popups

    static string AddPlatformSuffix(string name) => name + (PlatformInfo.IsMobile ? "_Mobile" : "_PC");
    /// <summary>
    /// The table has one text per kind of platform: on a desktop the id becomes "Credits_PC", on a
    /// mobile device "Credits_Mobile".
    /// </summary>
    public static Popup Popup_Credits() => ShowText("Credits", AddPlatformSuffix("Credits"));
    public static Popup Popup_Controls() => ShowText("Controls", AddPlatformSuffix("Controls"));
    public static Popup Popup_Multiplayer() => ShowText("Multiplayer", "Multiplayer");

    /// <summary>
    /// Sets no button options, only a size limit of three quarters for the container.
    /// </summary>
    static Popup ShowText(string table, string id) => uiManager.ShowPopup(new MessageResource(table).GetMessage(id), new PopupOptions
    {
        displayOptions = new DisplayOptions { containerMaxWidth = 0.75f, containerMaxHeight = 0.75f },
    });
}
