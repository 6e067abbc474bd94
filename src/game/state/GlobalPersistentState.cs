namespace Clv;

/// <summary>State that survives a change of scene.</summary>
public static class GlobalPersistentState
{
    /// <summary>The scene that TitleScene loads, with or without a title card.</summary>
    public static string sceneNameToLoad;
    public static bool showTitles;
    /// <summary>Whether this is an interlude that was published by itself: the game quits at its end.</summary>
    public static bool standaloneBuild;
    /// <summary>Whether the game runs in an exhibition: save files are neither read nor written.</summary>
    public static bool galleryMode;
    public static string openingTitleSceneName = "OpeningTitles";
    public static int saveSlot;
    /// <summary>Time of the last attempt to save. Null: none in this run.</summary>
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
