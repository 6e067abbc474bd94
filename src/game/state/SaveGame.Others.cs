namespace Clv;

/// <summary>Conflicts: another window, a cloud or a backup may write another save into the file of a slot. Both are kept, in a free slot or beside the file, unless the one in the file continues this one.</summary>
public partial class SaveGame
{
    const string Timestamp = "none:save-timestamp";
    /// <summary>When the game was first saved, and the save from which it was resumed each time. The last digits are fractions of a second: they distinguish processes that have resumed the same save.</summary>
    const string History = "none:save-history";

    /// <summary>The conflict copies that this run has written, by save file and history. A later copy of the same game replaces the earlier one.</summary>
    static readonly Dictionary<(string path, string journey), string> beside = [];

    /// <summary>The content of the file when this process last read or wrote it.</summary>
    List<(string name, string value)> lastKnown = [];
    /// <summary>Whether this process has written the file since it last read it.</summary>
    bool savedHere;

    static string ValueOf(List<(string name, string value)> values, string name) => values.Find(v => v.name == name).value ?? "";

    List<(string name, string value)> Present => [.. gameVariables.Where(v => !GameStateManager.IsTemporary(v.Key)).Select(v => (v.Key, v.Value.stringValue))];
    bool IsBlank => GetGameVar("none:blank").ToBoolean();
    bool IsFree => IsBlank && SavedByOthers() == null && !SafeFile.IsDamaged(saveFilePath);

    /// <summary>Returns the save in the file if another process has written it and this one does not know it. Otherwise null.</summary>
    List<(string name, string value)> SavedByOthers()
    {
        var there = SafeFile.Peek(saveFilePath, ReadValues);
        return there == null || ValueOf(there, "none:blank") == "true" || there.SequenceEqual(lastKnown) ? null : there;
    }

    void Take(List<(string name, string value)> values)
    {
        CreateEmptyGameState();
        ReadGameState(values);
    }

    /// <summary>Adopts a save that another process has written into the file meanwhile. Called when the player opens the list of slots, resumes one or quits.</summary>
    public void SyncWithFile(bool leaving = false)
    {
        if (inMemory || GlobalPersistentState.galleryMode) return;
        try
        {
            if (SavedByOthers() is { } others)
            {
                if (!IsBlank && (writeFailed || savedHere && !ValueOf(others, History).Contains(" " + ValueOf(lastKnown, Timestamp))))
                {
                    if (LeavesSlotTo(others)) return;
                    KeepBeside(Present);
                }
                Take(others);
            }
            // Not before the exit: a cloud may still bring a file that is missing or incomplete.
            else if (leaving && (writeFailed || savedHere && (SafeFile.IsDamaged(saveFilePath) || !File.Exists(saveFilePath)))) WriteGameStateToSaveFile();
        }
        catch (Exception failure) when (failure is BadDataException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Slot {slot + 1} could not be synchronised with its file: {failure.Message}");
        }
    }

    /// <summary>Called when the game quits. Keeps what it has saved, even if another process has written the files meanwhile.</summary>
    public static void SyncAllOnExit()
    {
        foreach (var save in slots ?? [])
        {
            save.ResetToSave();
            save.SyncWithFile(true);
        }
    }

    /// <summary>Moves the current game to a free slot, and adopts the other save in this one. False if no slot is free.</summary>
    bool LeavesSlotTo(List<(string name, string value)> others)
    {
        if (Array.Find(slots, s => s.IsFree) is not { } free) return false;
        Log.Info($"Slot {slot + 1} contains a save of another process. The current game continues in slot {free.slot + 1}");
        free.gameVariables.Clear();
        foreach (var (name, variable) in gameVariables) free.gameVariables[name] = variable;
        free.Commit();
        Take(others);
        if (GlobalPersistentState.saveGame == this)
        {
            GameSettings.main.lastSaveSlot = GlobalPersistentState.saveSlot = free.slot;
            GameSettings.SaveSettings();
        }
        free.WriteGameStateToSaveFile();
        return true;
    }

    void KeepBeside(List<(string name, string value)> values)
    {
        var journey = (saveFilePath, ValueOf(values, History));
        // Saves of older versions have no history: each of them may belong to another game.
        if (!beside.TryGetValue(journey, out string path) || journey.Item2 == "") beside[journey] = path = SafeFile.FreeName(saveFilePath + ".other");
        Log.Info($"Slot {slot + 1} has two conflicting saves. One of them is kept as {path}");
        SafeFile.Write(path, writer => WriteValues(writer, values));
    }
}
