namespace Clv;

/// <summary>Runs the debug commands for keys, touches and gamepad buttons while debug mode is on.</summary>
[Order(-90)]
public partial class DebugManager : VexelBehavior
{
    [Singleton] public static DebugManager main;
    /// <summary>Turns debug mode on for the rest of the run, in every scene.</summary>
    public static bool debugActivated;

    /// <summary>Whether <see cref="debugBlockingShortcutKeys"/> work. All other keys do in any case.</summary>
    public bool enableShortcuts = true;
    public List<DebugBlockingShortcut> debugBlockingShortcutKeys = [];
    /// <summary>In debug mode, menus behave as on a console platform.</summary>
    public bool pretendToBeConsole;
    /// <summary>Makes writing a save file fail, to test what happens then.</summary>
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
        UpdateTouches();
        UpdateKeys();
        if (Gamepad.enabled) UpdateGamepad();
        TestKeys(assignedKeys);
    }

    protected override void LateUpdate()
    {
        if (Debug) TestKeys(assignedLateKeys);
    }
}
