namespace Clv;

/// <summary>A second window, a cloud or a backup may bring another journey into the same slot. The file counts, and what this game has saved itself stays as well, unless the file goes on from there.</summary>
public partial class SaveGame
{
    const string Timestamp = "none:save-timestamp";
    /// <summary>When the journey was first saved, and from which save it was gone on with each time. The last digits tell apart who did.</summary>
    const string History = "none:save-history";

    /// <summary>Journeys that this run has put beside a file: a later save takes the place of an earlier one.</summary>
    static readonly Dictionary<(string path, string journey), string> beside = [];

    /// <summary>What is in the file, as far as this game has read or written it.</summary>
    List<(string name, string value)> lastKnown = [];
    /// <summary>It was written here.</summary>
    bool savedHere;

    static string ValueOf(List<(string name, string value)> values, string name) => values.Find(v => v.name == name).value ?? "";

    List<(string name, string value)> Present => [.. gameVariables.Where(v => !GameStateManager.IsTemporary(v.Key)).Select(v => (v.Key, v.Value.stringValue))];
    bool IsBlank => GetGameVar("none:blank").ToBoolean();
    bool IsFree => IsBlank && SavedByOthers() == null && !SafeFile.IsDamaged(saveFilePath);

    /// <summary>A journey in the file that this game doesn't know; null when nobody else has saved there.</summary>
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

    /// <summary>Whoever looks at the journeys, goes on with one, or leaves, finds what is in the file by then.</summary>
    public void SyncWithFile(bool leaving = false)
    {
        if (inMemory || GlobalPersistentState.galleryMode) return;
        try
        {
            if (SavedByOthers() is { } others)
            {
                if (savedHere && !IsBlank && !ValueOf(others, History).Contains(" " + ValueOf(lastKnown, Timestamp)))
                {
                    if (LeavesSlotTo(others)) return;
                    KeepBeside(Present);
                }
                Take(others);
            }
            // What is only half there may arrive while the game runs.
            else if (leaving && savedHere && SafeFile.IsDamaged(saveFilePath)) WriteGameStateToSaveFile();
        }
        catch (Exception failure) when (failure is BadDataException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"What was saved in slot {slot + 1} has found no other place: {failure.Message}");
        }
    }

    /// <summary>The game ends, and what it has saved stays.</summary>
    public static void SyncAllOnExit()
    {
        foreach (var save in slots ?? [])
        {
            save.ResetToSave();
            save.SyncWithFile(true);
        }
    }

    /// <summary>The journey that is being played goes on in a free slot; false when there is none.</summary>
    bool LeavesSlotTo(List<(string name, string value)> others)
    {
        if (Array.Find(slots, s => s.IsFree) is not { } free) return false;
        Log.Info($"Another journey has come to slot {slot + 1}. This one goes on in slot {free.slot + 1}");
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
        // Older versions write no history: each of their saves may be another journey.
        if (!beside.TryGetValue(journey, out string path) || journey.Item2 == "") beside[journey] = path = SafeFile.FreeName(saveFilePath + ".other");
        Log.Info($"Two journeys have met in slot {slot + 1}. One is kept as {path}");
        SafeFile.Write(path, writer => WriteValues(writer, values));
    }
}
