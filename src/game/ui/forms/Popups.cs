namespace Clv.UI;

/// <summary>The game's ready-made popups. Each is shown at once.</summary>
public static class Popups_Misc
{
    /// <summary>Where the game writes.</summary>
    const string folder = "${folder}";

    internal static string Text(string id)
    {
        string text = Message.Get("Popups_Misc", id);
        return text.Contains(folder) ? text.Replace(folder, SaveGame.GetSaveFolder()) : text;
    }

    public static void PressAnyButton() => UIManager.main.ShowAnyButtonPrompt();

    /// <summary>A file could not be read: go on without it, or leave.</summary>
    public static void BadData_Startup() => UIManager.main.ShowBadDataPopup("BadData_Startup", () =>
    {
        SafeFile.QuarantineDamagedFiles();
        Stage.LoadScene(Game.FirstScene);
    });

    /// <summary>A file could not be written: try again, or leave.</summary>
    public static void BadData_FailedRetry()
    {
        // The question may come while the picture is black, and must be seen.
        EventManager.TriggerEvent("suppress-camera-fader");
        UIManager.main.ShowBadDataPopup("BadData_FailedRetry", Retry);
    }

    static void Retry()
    {
        try
        {
            if (GlobalPersistentState.saveGame is { writeFailed: true } slot) slot.WriteGameStateToSaveFile();
            // Those that have not been read yet may be there by now.
            if (GameSettings.settingsLoaded) GameSettings.WriteSettingsToFile();
            else GameSettings.LoadSettings();
        }
        catch (BadDataException)
        {
            BadData_FailedRetry();
            return;
        }
        // A journey ends in the dark anyway; whoever stays wants to see later scenes fade.
        if (SceneChangeManager.main.pendingSceneLoad == "") EventManager.TriggerEvent("unsuppress-camera-fader");
        SceneChangeManager.LoadPendingScene();
    }
}
