namespace Clv;

/// <summary>One save slot: the variables that play reads and writes, and the committed copy that matches its file.</summary>
public partial class SaveGame
{
    public static bool busyLoading;
    public static bool savesLoadedFromDisk;
    public static SaveGame slot_0, slot_1, slot_2;
    public static SaveGame[] slots;

    public readonly string saveFileName;
    public readonly string saveFilePath;
    public readonly int slot;
    public readonly OrderedDictionary<string, GameVariable> gameVariables = [];
    public readonly OrderedDictionary<string, GameVariable> savedGameVariables = [];

    public SaveGame(string saveFolder, string saveFileName, int slot)
    {
        this.saveFileName = saveFileName;
        saveFilePath = Path.Combine(saveFolder, saveFileName);
        this.slot = slot;
        CreateEmptyGameState();
    }

    public void CreateEmptyGameState() { }
    public void Commit() { }
    /// <summary>Drops what was not committed.</summary>
    public void ResetToSave() { }
    public void WriteGameStateToSaveFile() { }
    public void ReadGameStateFromSaveFile() { }
    public GameVariable GetGameVar(string varName) => gameVariables[varName];
    public void ResetSaveDataForAct(string actName) { }

    public static string GetSaveFolder() => "";
    public static string GetSaveFilename(int slot) => slot == 0 ? "save.clv" : $"save-{slot}.clv";
    public static SaveGame LoadSaveFromDisk(int slot) => null;
    public static void InitSavesFromDisk() { }
    public static IEnumerator<Wait> AsyncInitSavesFromDisk() { yield break; }
    public static void InitSavesEmpty() { }
    public static void DeleteSaveFromDisk(int slot) { }
    public static void DeleteSaveFiles() { }

    public void DoSaveDataMigrations() { }
    public string GetSaveTitle(bool multiLine) => "";
    public void LoadLastPlayLocation() { }
}
