namespace Clv;

// Resolves conflicts: another window, a cloud service or a backup may replace the file of a slot with another save. If progress would be lost, one of the two saves moves to a free slot or into a conflict copy beside the file.
public partial class SaveGame
{
    const string TimestampVariable = "none:save-timestamp";
    /// <summary>The time of the first save, then the timestamp of the save each time it was read. Each ends with fractions of a second, which distinguish processes that have read the same save.</summary>
    const string HistoryVariable = "none:save-history";

    /// <summary>The conflict copies that this run has written, by save file and history. A later copy of the same game replaces the earlier one.</summary>
    static readonly Dictionary<(string path, string history), string> conflictCopies = [];

    /// <summary>The content of the file when this process last read or wrote it.</summary>
    List<(string name, string value)> lastFileValues = [];
    /// <summary>Whether this process has written the file since it last read it.</summary>
    bool hasWrittenFile;

    static string GetValue(List<(string name, string value)> values, string name) => values.Find(v => v.name == name).value ?? "";

    List<(string name, string value)> CurrentValues => [.. gameVariables.Where(v => !GameStateManager.IsTemporary(v.Key)).Select(v => (v.Key, v.Value.stringValue))];
    bool IsBlank => GetGameVar("none:blank").ToBoolean();
    bool IsFree => IsBlank && FindForeignSave() == null && !SafeFile.IsDamaged(saveFilePath);

    /// <summary>Returns the save in the file if it is neither blank nor the one that this process last read or wrote. Otherwise null.</summary>
    List<(string name, string value)> FindForeignSave()
    {
        var fileValues = SafeFile.Peek(saveFilePath, ReadValues);
        return fileValues == null || GetValue(fileValues, "none:blank") == "true" || fileValues.SequenceEqual(lastFileValues) ? null : fileValues;
    }

    void AdoptValues(List<(string name, string value)> values)
    {
        CreateEmptyGameState();
        ReadGameState(values);
    }

    /// <summary>Adopts a save that another process has written into the file meanwhile. Called when the player opens the list of slots, resumes one or quits.</summary>
    public void SyncWithFile(bool isExiting = false)
    {
        if (isInMemory || GlobalPersistentState.galleryMode) return;
        try
        {
            if (FindForeignSave() is { } foreignSave)
            {
                if (!IsBlank && (WriteFailed || hasWrittenFile && !GetValue(foreignSave, HistoryVariable).Contains(" " + GetValue(lastFileValues, TimestampVariable))))
                {
                    if (TryMoveToFreeSlot(foreignSave)) return;
                    WriteConflictCopy(CurrentValues);
                }
                AdoptValues(foreignSave);
            }
            // Only on exit: until then, a cloud service may still restore a file that is missing or incomplete.
            else if (isExiting && (WriteFailed || hasWrittenFile && (SafeFile.IsDamaged(saveFilePath) || !File.Exists(saveFilePath)))) WriteGameStateToSaveFile();
        }
        catch (Exception failure) when (failure is BadDataException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Slot {slot + 1} could not be synchronised with its file: {failure.Message}");
        }
    }

    /// <summary>Called when the game quits. Keeps what this process has saved, even if another one has written the files in the meantime.</summary>
    public static void SyncAllOnExit()
    {
        foreach (var save in slots ?? [])
        {
            save.ResetToSave();
            save.SyncWithFile(true);
        }
    }

    /// <summary>Moves the current game to a free slot, and adopts the other save in this one. False if no slot is free.</summary>
    bool TryMoveToFreeSlot(List<(string name, string value)> foreignSave)
    {
        if (Array.Find(slots, s => s.IsFree) is not { } freeSlot) return false;
        Log.Info($"Slot {slot + 1} contains a save of another process. The current game continues in slot {freeSlot.slot + 1}");
        freeSlot.gameVariables.Clear();
        foreach (var (name, variable) in gameVariables) freeSlot.gameVariables[name] = variable;
        freeSlot.Commit();
        AdoptValues(foreignSave);
        if (GlobalPersistentState.saveGame == this)
        {
            GameSettings.main.lastSaveSlot = GlobalPersistentState.saveSlot = freeSlot.slot;
            GameSettings.SaveSettings();
        }
        freeSlot.WriteGameStateToSaveFile();
        return true;
    }

    void WriteConflictCopy(List<(string name, string value)> values)
    {
        var key = (saveFilePath, GetValue(values, HistoryVariable));
        // Saves of older versions have no history: each of them may belong to another game.
        if (!conflictCopies.TryGetValue(key, out string path) || key.Item2 == "") conflictCopies[key] = path = SafeFile.GetUnusedPath(saveFilePath + ".other");
        Log.Info($"Slot {slot + 1} has two conflicting saves. One of them is kept as {path}");
        SafeFile.Write(path, writer => WriteValues(writer, values));
    }
}
