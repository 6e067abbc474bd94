namespace Clv.UI;

/// <summary>The game's ready-made popups. Each is shown at once and returned.</summary>
public static class Popups_Misc
{
    static Popup Show(string text, PopupOptions options = null) => UIManager.main.ShowPopup(text, options);
    static string Text(string id) => Message.Get("Popups_Misc", id);

    public static Popup PressAnyButton() => Show(Text("PressAnyButton"));

    /// <summary>A file could not be read: go on without it, or leave.</summary>
    public static Popup BadData_Startup() => ShowBadData("BadData_Startup", () =>
    {
        SafeFile.SetAsideUnreadable();
        Stage.LoadScene(Game.FirstScene);
    });

    /// <summary>A file could not be written: try again, or leave.</summary>
    public static Popup BadData_FailedRetry() => ShowBadData("BadData_FailedRetry", () =>
    {
        try
        {
            if (GlobalPersistentState.saveGame is { writeFailed: true } slot) slot.WriteGameStateToSaveFile();
            GameSettings.WriteSettingsToFile();
        }
        catch (BadDataException)
        {
            BadData_FailedRetry();
            return;
        }
        EventManager.TriggerEvent("suppress-camera-fader");
        SceneChangeManager.LoadPendingScene();
    });

    /// <summary>The choice counts when the popup has gone.</summary>
    static Popup ShowBadData(string text, Action onConfirmed)
    {
        Action chosen = () => { };
        return Show(Text(text), new PopupOptions
        {
            onConfirm = () => chosen = onConfirmed,
            confirmText = Text("label:confirm"),
            onCancel = Machine.IsConsole ? null : () => chosen = Stage.Quit,
            cancelText = Machine.IsConsole ? null : Text("label:quit"),
            onClose = () => chosen(),
        });
    }
}
