namespace Clv;

/// <summary>A second window, a cloud or a network folder may bring another journey into the same slot. None is written over.</summary>
public partial class SaveGame
{
    const string Timestamp = "none:save-timestamp";

    /// <summary>When the journey in the file was saved, as far as this game has read or written it.</summary>
    string lastKnown;

    static string ValueOf(List<(string name, string value)> values, string name) => values.Find(v => v.name == name).value ?? "";

    /// <summary>A journey in the file that this game doesn't know; null when nobody else has saved there.</summary>
    List<(string name, string value)> SavedByOthers()
    {
        var there = SafeFile.Peek(saveFilePath, ReadValues);
        return there == null || ValueOf(there, "none:blank") == "true" || ValueOf(there, Timestamp) == lastKnown ? null : there;
    }

    void Take(List<(string name, string value)> values)
    {
        CreateEmptyGameState();
        ReadGameState(values);
    }

    /// <summary>Whoever goes on takes what is in the file by then.</summary>
    public void ReadWhatIsNewer()
    {
        if (inMemory || GlobalPersistentState.galleryMode) return;
        if (SavedByOthers() is { } others && string.CompareOrdinal(ValueOf(others, Timestamp), GetGameVar(Timestamp).stringValue) > 0) Take(others);
    }

    bool IsBlank => GetGameVar("none:blank").ToBoolean();

    /// <summary>The file stays with the journey that has come there, and this one goes on in a free slot. Without one, the other journey is kept beside it.</summary>
    void LeaveRoomFor(List<(string name, string value)> others)
    {
        if (Array.Find(slots, s => s != this && s.IsBlank && s.SavedByOthers() == null) is not { } free)
        {
            Log.Info($"Another journey has come to slot {slot + 1}. It is kept as {SafeFile.KeepOther(saveFilePath)}");
            return;
        }
        Log.Info($"Another journey has come to slot {slot + 1}. This one goes on in slot {free.slot + 1}");
        bool active = GlobalPersistentState.saveGame == this;
        (slot, saveFileName, saveFilePath, lastKnown, free.slot, free.saveFileName, free.saveFilePath, free.lastKnown) =
            (free.slot, free.saveFileName, free.saveFilePath, free.lastKnown, slot, saveFileName, saveFilePath, lastKnown);
        slots[slot] = this;
        slots[free.slot] = free;
        (slot_0, slot_1, slot_2) = (slots[0], slots[1], slots[2]);
        free.Take(others);
        if (!active) return;
        GameSettings.main.lastSaveSlot = GlobalPersistentState.saveSlot = slot;
        GameSettings.WriteSettingsToFile();
    }
}
