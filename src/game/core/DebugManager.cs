namespace Clv;

/// <summary>Decides whether debug mode is on and turns keys, touches and pad buttons into commands. Dormant otherwise.</summary>
[Order(-90)]
public partial class DebugManager : VexelBehavior
{
    [Singleton] public static DebugManager main;
    /// <summary>Stays on for the rest of the run, in every scene.</summary>
    public static bool debugActivated;

    public bool enableShortcuts = true;
    public List<DebugBlockingShortcut> debugBlockingShortcutKeys = [];
    /// <summary>While debug mode is on, menus behave as on a console platform.</summary>
    public bool pretendToBeConsole;
    /// <summary>The save writer takes its failure path.</summary>
    public bool saveFail;

    public static bool Debug => debugActivated || GameSettings.Exists && GameSettings.main.console;

    protected override void Create()
    {
        DebugCommands.Reset();
        DebugLog.Init();
        props = [];
    }

    protected override void Start()
    {
        if (!Debug) return;
        if (DebugBar.visible) DebugBar.Get();
        if (DebugInfo.visible) DebugInfo.Get();
        if (!enableShortcuts) return;
        foreach (var shortcut in debugBlockingShortcutKeys) AddKey(shortcut.key, () => BlockingManager.main.QueueScript(shortcut.blocking));
    }

    protected override void Update()
    {
        if (!Debug) return;
        WatchTouches();
        WatchKeys();
        if (Gamepad.enabled) WatchGamepad();
        Test(assignedKeys);
    }

    protected override void LateUpdate()
    {
        if (Debug) Test(assignedLateKeys);
    }
}
