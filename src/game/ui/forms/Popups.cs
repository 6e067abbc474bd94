namespace Clv.UI;

/// <summary>Predefined popups. Each method shows a popup immediately.</summary>
public static class Popups_Misc
{
    /// <summary>Stands for the path of the save folder in texts.</summary>
    const string SaveFolderPlaceholder = "${folder}";

    internal static string Text(string id)
    {
        string text = Message.Get("Popups_Misc", id);
        return text.Contains(SaveFolderPlaceholder) ? text.Replace(SaveFolderPlaceholder, SaveGame.GetSaveFolder()) : text;
    }

    public static void PressAnyButton() => UIManager.main.ShowAnyButtonPrompt();

    /// <summary>Reports a file that could not be read. The player continues without it or quits.</summary>
    public static void BadData_Startup() => UIManager.main.ShowBadDataPopup("BadData_Startup", () =>
    {
        SafeFile.QuarantineDamagedFiles();
        Stage.LoadScene(Game.FirstScene);
    });

    /// <summary>Reports a file that could not be written. The player tries again or quits.</summary>
    public static void BadData_FailedRetry()
    {
        // The screen may be faded to black, which would hide the popup.
        EventManager.TriggerEvent("suppress-camera-fader");
        UIManager.main.ShowBadDataPopup("BadData_FailedRetry", Retry);
    }

    static void Retry()
    {
        try
        {
            if (GlobalPersistentState.saveGame is { WriteFailed: true } slot) slot.WriteGameStateToSaveFile();
            // Settings that have never been loaded must not be overwritten. The file may be readable by now.
            if (GameSettings.settingsLoaded) GameSettings.WriteSettingsToFile();
            else GameSettings.LoadSettings();
        }
        catch (BadDataException)
        {
            BadData_FailedRetry();
            return;
        }
        // If no scene change is pending, the current scene continues, and has to fade again later.
        if (SceneChangeManager.main.pendingSceneLoad == "") EventManager.TriggerEvent("unsuppress-camera-fader");
        SceneChangeManager.LoadPendingScene();
    }
}
