using MenuWindow = Clv.UI.Classic.MenuWindow;

namespace Clv;

/// <summary>Asks what to do about a file that cannot be read or written. The game waits for the player's answer.</summary>
public class SystemPopupMenus : VexelBehavior, IDismissable
{
    public static bool paused;
    /// <summary>The prompt that is shown.</summary>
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
        popupMenu = Templates.Create(template).Get<SystemPopupMenus>();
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

    /// <summary>Returns the input, unless another popup or menu still needs it, because <see cref="InputManager.Escape"/> does not count its calls.</summary>
    internal static void ReturnInput()
    {
        if (!paused && !PopupWindow.paused && !MenuWindow.stack.Exists(window => window.escapeScene)) InputManager.Return();
    }

    // ---- lifecycle

    protected override void Create()
    {
        window = Get<MenuWindow>();
        window.Register(this);
        // Pauses the game, so that a scene change waits for the answer.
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

    // ---- script methods

    public void ConfirmDeleteCorruptSave() => Confirm();
    public void RetryFail() => Confirm();

    void Confirm()
    {
        Exit();
        onConfirmed();
    }

    public void QuitTheGame() => Stage.Quit();

    [Menu.Method] public string NotConsole() => VexelMenu.FormatBool(!PlatformInfo.IsConsole);
    [Menu.Method] public string Ask(string id) => Popups_Misc.Text(id);
    [Menu.Method] public string[] GetChoices(string name) => LocManager.main.GetEnumStrings(name);

    // Escape does not answer the question.
    int IDismissable.dismissOrder => Layer.Popups * 1000;
    bool IDismissable.dismissPass => closed;
    bool IDismissable.Dismiss() => false;
}
