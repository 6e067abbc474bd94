using System.Globalization;

namespace Clv;

public partial class GameStateManager
{
    /// <summary>Saves the active slot. False if the file could not be written: the player is then being asked what to do.</summary>
    public static bool Save()
    {
        EventManager.TriggerEventSafely("pre-save");
        GlobalPersistentState.lastSaveTime = DateTime.Now;
        SetGameVar("none:blank", false);
        SetGameVar("none:save-timestamp", GetTimestamp());
        // With fractions of a second, because two windows may start a game in the same second.
        if (GetGameVar("none:save-history").Empty) SetGameVar("none:save-history", DateTime.Now.ToString(dateFormat + "fffffff", CultureInfo.InvariantCulture));
        if (main.currentAct != Act.None)
        {
            SetGameVar("none:save-act-number", GetGameVar("act-number").stringValue);
            SetGameVar("none:save-scene-number", GetGameVar("scene-number").stringValue);
            SetGameVar("none:save-scene-name", GetGameVar("current-scene-name").stringValue);
        }
        GlobalPersistentState.saveGame.Commit();
        if (main.suppressSave) return true;
        try
        {
            GlobalPersistentState.saveGame.WriteGameStateToSaveFile();
            return true;
        }
        catch (BadDataException failure)
        {
            Log.Warning($"{failure.Message}: {failure.InnerException?.Message}");
            Popups_Misc.BadData_FailedRetry();
            return false;
        }
    }

    /// <summary>For events and scripts. All other callers use <see cref="Save"/>, which ignores <see cref="disableSave"/>.</summary>
    public static void SaveUnlessDisabled()
    {
        if (!main.disableSave) Save();
    }

    internal static string GetTimestamp() => DateTime.Now.ToString(dateFormat, CultureInfo.InvariantCulture);

    public static string FriendlyTimeSinceSave()
    {
        if (GlobalPersistentState.lastSaveTime is not { } lastSaveTime) return "never";
        var elapsed = DateTime.Now - lastSaveTime;
        if (elapsed.TotalSeconds < 30) return "just now";
        return MathF.Round((float)elapsed.TotalMinutes) switch
        {
            > 59 => "over an hour ago",
            1 => "a minute ago",
            var minutes => $"{minutes} minutes ago",
        };
    }

    public static void ResetSaveDataForCurrentAct() => GlobalPersistentState.saveGame.ResetSaveDataForAct(main.currentActData.actName);
}
