using MenuWindow = Clv.UI.Classic.MenuWindow;

namespace Clv;

/// <summary>Something is wrong with a file, and the game waits until the player has chosen what to do.</summary>
public class SystemPopupMenus : VexelBehavior, IDismissable
{
    public static bool paused;
    /// <summary>The one that is shown.</summary>
    public static SystemPopupMenus popupMenu;

    public string menuEntryPoint;
    public MenuWindow window;
    Action onConfirmed = () => { };
    bool closed;

    public static void OpenBadData_StartupMenu() => Popups_Misc.BadData_Startup();
    public static void OpenBadData_FailedRetryMenu() => Popups_Misc.BadData_FailedRetry();

    internal static void Open(string template, Action onConfirmed)
    {
        VexelMenu.paused = false;
        PopupWindow.popup.OrNull()?.Close(true);
        popupMenu.OrNull()?.Exit();
        popupMenu = Templates.Make(template).Get<SystemPopupMenus>();
        popupMenu.onConfirmed = onConfirmed;
    }

    public static void Pause()
    {
        paused = true;
        InputManager.Escape();
    }

    public static void Unpause()
    {
        paused = false;
        ReturnInput();
    }

    /// <summary>The input is not counted: who closes last gives it back.</summary>
    internal static void ReturnInput()
    {
        if (!paused && !PopupWindow.paused && !MenuWindow.stack.Exists(window => window.escapeScene)) InputManager.Return();
    }

    // ---- life

    protected override void Create()
    {
        window = Get<MenuWindow>();
        window.Register(this);
        // Whoever wanted to leave waits for the answer.
        Layer.Increment(Layer.Popups);
    }

    protected override void Start()
    {
        if (closed) return;
        Pause();
        window.Enter(menuEntryPoint);
    }

    protected override void OnDisabled() => Exit();

    public void Exit()
    {
        if (closed) return;
        closed = true;
        if (popupMenu == this) popupMenu = null;
        window.Exit();
        Layer.Decrement(Layer.Popups);
        Unpause();
        node.Destroy();
    }

    // ---- what the player chooses

    public void ConfirmDeleteCorruptSave() => GoOn();
    public void RetryFail() => GoOn();

    void GoOn()
    {
        Exit();
        onConfirmed();
    }

    public void QuitTheGame() => Stage.Quit();

    [Menu.Method] public string NotConsole() => VexelMenu.Say(!PlatformInfo.IsConsole);
    [Menu.Method] public string Ask(string id) => Popups_Misc.Text(id);
    [Menu.Method] public string[] GetChoices(string name) => LocManager.main.GetEnumStrings(name);

    // Escape is no answer.
    int IDismissable.dismissOrder => Layer.Popups * 1000;
    bool IDismissable.dismissPass => closed;
    bool IDismissable.Dismiss() => false;
}
