using System.Globalization;

namespace Clv;

/// <summary>Selection of one of the three save slots, with the title and age of their saves.</summary>
public class SaveSlotSelection : StyleVariants
{
    public static string messageResourceName = "SaveSlotSelection";
    public MessageResource messageResource;
    public string[] titles = new string[3], times = new string[3], blankTitles, blankTimes;
    public bool[] haveSave = new bool[3];

    public Message _(string messageId) => messageResource.GetMessage(messageId);
    public static Message _(string us, string tid) => new(tid, tid, us, LocManager.main.Loc(us, tid));

    protected override void Create()
    {
        messageResource = new MessageResource(messageResourceName, true);
        blankTitles = [_("blank-notebook").body, _("blank-videotape").body, _("blank-audiotape").body];
        blankTimes = [_("empty").body, _("empty").body, _("empty").body];
        for (int i = 0; i < 3; i++)
        {
            SaveGame.slots[i].SyncWithFile();
            SetSaveMetadata(SaveGame.slots[i], i);
        }
    }

    protected override void Start()
    {
        for (int i = 0; i < 3; i++)
        {
            GlobalPersistentState.saveSlot = i;
            SaveGame.slots[i].DoSaveDataMigrations();
            SetSaveMetadata(SaveGame.slots[i], i);
        }
        GlobalPersistentState.saveSlot = LastSlot;
        base.Start();
    }

    /// <summary>The slot that was used last. If the settings contain no valid slot, the first slot.</summary>
    public static int LastSlot => GameSettings.main.lastSaveSlot is >= 0 and < 3 and var slot ? slot : 0;

    public void SetSaveMetadata(SaveGame sg, int i)
    {
        haveSave[i] = !sg.GetGameVar("none:blank").ToBoolean();
        titles[i] = haveSave[i] ? TextUtils.DecodeHtmlEntities(sg.GetSaveTitle(true)) : blankTitles[i];
        times[i] = haveSave[i] ? GetSaveAge(sg) : blankTimes[i];
    }

    static string GetSaveAge(SaveGame sg)
    {
        string timestamp = sg.GetGameVar("none:save-timestamp").stringValue;
        if (!DateTime.TryParseExact(timestamp, GameStateManager.dateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var time)) return "";
        string age = TextUtils.FriendlyTimeSince(time);
        return GameSettings.main.epoch == Epoch.Modern ? age : LocUtility.ToUpper(age);
    }

    public static void LoadSave(int slot)
    {
        GameSettings.main.lastSaveSlot = GlobalPersistentState.saveSlot = slot;
        GameSettings.SaveSettings();
        if (!GlobalPersistentState.saveGame.GetGameVar("none:blank").ToBoolean())
        {
            // This can move the chosen save to another slot. From here on, saveGame is the save in that slot.
            GlobalPersistentState.saveGame.SyncWithFile();
            GlobalPersistentState.saveGame.DoSaveDataMigrations();
        }
        GlobalPersistentState.saveGame.LoadLastPlayLocation();
    }

    /// <summary>Empties a slot. If its file can't be written, an error message appears.</summary>
    public void ClearSave(int slot)
    {
        var save = SaveGame.slots[slot];
        save.CreateEmptyGameState();
        try
        {
            save.WriteGameStateToSaveFile();
        }
        catch (BadDataException exception)
        {
            Log.Warning($"Slot {slot + 1} could not be cleared: {exception.Message}");
            // Trying again writes the active slot.
            GlobalPersistentState.saveSlot = slot;
            Popups_Misc.BadData_FailedRetry();
        }
        SetSaveMetadata(save, slot);
    }
}
