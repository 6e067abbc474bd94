namespace Clv;

/// <summary>What survives a change of scene.</summary>
public static class GlobalPersistentState
{
    /// <summary>Where the title card leads.</summary>
    public static string sceneNameToLoad;
    public static bool showTitles;
    /// <summary>An interlude published by itself: its end quits the game.</summary>
    public static bool standaloneBuild;
    /// <summary>An exhibition: nothing is read from or written to save files.</summary>
    public static bool galleryMode;
    public static string openingTitleSceneName = "OpeningTitles";
    public static int saveSlot;
    /// <summary>Null until something was saved in this run.</summary>
    public static DateTime? lastSaveTime;

    /// <summary>The active slot, or null.</summary>
    public static SaveGame saveGame
    {
        get => saveSlot switch { 0 => SaveGame.slot_0, 1 => SaveGame.slot_1, 2 => SaveGame.slot_2, _ => null };
        set
        {
            switch (saveSlot)
            {
                case 0: SaveGame.slot_0 = value; break;
                case 1: SaveGame.slot_1 = value; break;
                case 2: SaveGame.slot_2 = value; break;
            }
        }
    }
}
