namespace Clv;

/// <summary>Decides whether debug mode is on and turns keys, touches and pad buttons into commands. Dormant otherwise.</summary>
[Order(-90)]
public partial class DebugManager : VexelBehavior
{
    public static DebugManager main;
    /// <summary>Stays on for the rest of the run, in every scene.</summary>
    public static bool debugActivated;

    public bool enableShortcuts = true;
    public List<DebugBlockingShortcut> debugBlockingShortcutKeys = [];
    /// <summary>While debug mode is on, menus behave as on a console platform.</summary>
    public bool pretendToBeConsole;
    /// <summary>The save writer takes its failure path.</summary>
    public bool saveFail;

    public Dictionary<string, DebugAction> actions = [];
    public Action actionsUpdated = () => { };
    public int screenshotFactor = 1;

    public static bool Debug => debugActivated || GameSettings.Exists && GameSettings.main.console;

    public static void AddKey(Key key, Action action) => AddKey([key], action);
    public static void AddKey(List<Key> keys, Action action) { }
    public static void AddKeyLateUpdate(Key key, Action action) => AddKeyLateUpdate([key], action);
    public static void AddKeyLateUpdate(List<Key> keys, Action action) { }
    public static DebugAction AddAction(string name, Action action) => null;
    /// <summary>Offers the marked methods of an object as actions.</summary>
    public static void Register(object obj) { }

    public static void ToggleDebugBar() { }
    public static void ToggleInfo() { }
    public static void ToggleScreen() { }
    public static void ToggleActors() { }
    public static void ToggleFastForward() { }
    public static void ToggleSloMo() { }
    public static void ToggleMute() { }
    public static void ToggleTapEffect() { }
    public static void ResetTextSize() { }
    public static void IncreaseTextSize() { }
    public static void DecreaseTextSize() { }
    public static void ToggleDownsample() { }
    public static void ToggleSkip() { }
    public static void ReloadScene() { }
    public static void CycleVsync() { }
    public static void UnlockZavaz() { }
    public static void UnlockZiruvodo() { }
    public static void SaveGameState() { }
    public static void SaveAndReload() { }
}
