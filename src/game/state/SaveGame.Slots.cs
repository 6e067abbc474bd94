namespace Clv;

// The three save slots, and where they are stored.
public partial class SaveGame
{
    public static bool savesLoadedFromDisk;
    public static SaveGame slot_0, slot_1, slot_2;
    public static SaveGame[] slots;
    /// <summary>The game was started in a single scene: its slots have no files.</summary>
    static bool isInMemory;

    public static string GetSaveFolder()
    {
        string folder = Environment.GetEnvironmentVariable("CLVDATA");
        if (string.IsNullOrEmpty(folder)) folder = Path.Combine(DocumentsFolder, "CorvaneLaneVexel");
        folder = Path.Combine(folder, UserID.GetProfileFolder());
        try
        {
            Directory.CreateDirectory(folder);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // Reading finds nothing there, and writing reports an error to the player.
            Log.Warning($"The folder for saves cannot be created: {failure.Message}");
        }
        return folder;
    }

    // DoNotVerify also returns the path of a folder that does not exist yet.
    static string DocumentsFolder => OperatingSystem.IsWindows()
        ? Environment.GetFolderPath(Environment.SpecialFolder.MyDocuments, Environment.SpecialFolderOption.DoNotVerify)
        : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile, Environment.SpecialFolderOption.DoNotVerify), "Documents");

    public static string GetSaveFilename(int slot) => slot == 0 ? "save.clv" : $"save-{slot}.clv";

    public static SaveGame LoadSaveFromDisk(int slot)
    {
        var save = new SaveGame(GetSaveFolder(), GetSaveFilename(slot), slot);
        if (SafeFile.Exists(save.saveFilePath))
        {
            DebugManager.Log($"Save {slot} exists, reading from disk.", DebugMask.Save);
            save.ReadGameStateFromSaveFile();
        }
        else DebugManager.Log($"Save {slot} doesn't exist, starting with a blank save.", DebugMask.Save);
        return save;
    }

    public static void InitSavesFromDisk()
    {
        DebugManager.Log("Init saves from disk.", DebugMask.Save);
        isInMemory = false;
        slot_0 = LoadSaveFromDisk(0);
        slot_1 = LoadSaveFromDisk(1);
        slot_2 = LoadSaveFromDisk(2);
        FinishInit();
    }

    /// <summary>Creates blank slots that are never written, for a game that was started in a single scene.</summary>
    public static void InitSavesEmpty()
    {
        DebugManager.Log("Init saves empty.", DebugMask.Save);
        isInMemory = true;
        slot_0 = new SaveGame("BADPATH", "test_save_0.clv", 0);
        slot_1 = new SaveGame("BADPATH", "test_save_1.clv", 1);
        slot_2 = new SaveGame("BADPATH", "test_save_2.clv", 2);
        FinishInit();
    }

    static void FinishInit()
    {
        slots = [slot_0, slot_1, slot_2];
        savesLoadedFromDisk = true;
    }

    public static void DeleteSaveFromDisk(int slot) => SafeFile.Delete(Path.Combine(GetSaveFolder(), GetSaveFilename(slot)));

    public static void DeleteSaveFiles()
    {
        for (int slot = 0; slot < 3; slot++) DeleteSaveFromDisk(slot);
        slot_0 = slot_1 = slot_2 = null;
        slots = null;
    }
}
