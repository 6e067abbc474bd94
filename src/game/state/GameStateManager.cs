namespace Clv;

/// <summary>The state of the story in a scene: variables, conditions, acts and saving.</summary>
[Order(-80)]
public partial class GameStateManager : VexelBehavior
{
    public enum Act
    {
        ActOne, ActTwo, ActThree, ActFour, ActFive,
        GalleryHours, ClosingTime, CallsFromTheRiver, VaZuzivoZeZazi, TheLateBroadcast,
        None,
    }

    public static GameStateManager main;
    /// <summary>The debug bookmark that was chosen last.</summary>
    public static DebugBookmark bookmark;
    public const string dateFormat = "yyyyMMddHHmmss";

    public Act currentAct = Act.None;
    /// <summary>A debug bookmark whose variables are set when the scene starts.</summary>
    public TextAsset bookmarkFile;
    public TextAsset conditionExpansionsXmlFile;
    public bool enableMenu = true;
    /// <summary>Whether the player can open the inventory in this scene.</summary>
    public bool enableZiruvodo;
    public bool enableOverlay = true;
    public bool enableViewbox = true;
    public bool canLoadInMenu = true;

    public bool isMenuAvailable = true;
    public bool sceneInteractable = true;
    /// <summary>Saves stay in memory, because the game was started in this scene.</summary>
    public bool suppressSave;
    /// <summary>Until the next scene, the event "save" and the script line Save do nothing, because the player must not resume at this moment.</summary>
    public bool disableSave;
    public bool lockdownStarted;

    public float galleryInactivityTimeout = 180;
    public float galleryRestartKeyTimeout = 2;
    public float galleryRestartKeyTimer;

    /// <summary>True while the menu, a popup or the inventory is open. The game's clock goes on.</summary>
    public static bool paused => Layer.IsPresent(Layer.SystemUI | Layer.Ziruvodo);

    protected override void Create()
    {
        main = this;
        if (currentActData == null) LoadActData();
        SetupConditionExpansions();
        if (!SaveGame.savesLoadedFromDisk && DuvavurozeVavu.singleSceneBuild)
        {
            SaveGame.InitSavesEmpty();
            suppressSave = true;
        }
        // Discard changes that were not saved before the scene changed.
        GlobalPersistentState.saveGame?.ResetToSave();
        if (bookmarkFile != null)
        {
            DebugBookmark.FromText(bookmarkFile.Text, bookmarkFile.Path).LoadVariables();
            DebugManager.Log("Loaded a bookmark.", DebugMask.State);
        }
        if (GlobalPersistentState.standaloneBuild) SetGameVar("temp:standalone-build", true);
        UIManager.Bootstrap();
    }

    protected override void Start()
    {
        StartCoroutine(TimeUtils.DelayOneFrame(static () => EventManager.TriggerEvent("first-frame")));
        EventManager.AddEventListener("save", SaveUnlessDisabled);
        EventManager.AddEventListener("disable-save", () => disableSave = true);
        ListenForTrophies();
        SetConsolePresence();
        if (gameVariables != null && LocManager.main.Exists()) SetGameVar("none:lang", LocManager.main.activeLanguage.name);
    }

    protected override void Update()
    {
        if (GlobalPersistentState.galleryMode) CheckGallery();
    }

    /// <summary>In an exhibition, the game restarts after a time without input, or when R is held.</summary>
    void CheckGallery()
    {
        if (InputManager.main.Exists() && InputManager.main.idle >= galleryInactivityTimeout) GalleryModeReset();
        galleryRestartKeyTimer = InputHelp.GetKey(Key.R) ? galleryRestartKeyTimer + Clock.Delta : 0;
        if (galleryRestartKeyTimer >= galleryRestartKeyTimeout) GalleryModeReset();
    }

    void GalleryModeReset()
    {
        GlobalPersistentState.saveGame.CreateEmptyGameState();
        GlobalPersistentState.saveGame.WriteGameStateToSaveFile();
        SceneChangeManager.RestartGame();
    }

    /// <summary>Locks input, menu and actors.</summary>
    public static void Lockdown()
    {
        if (main.lockdownStarted) return;
        LockScreen.Lock();
        InputManager.Lock();
        EventManager.TriggerEvent("disable-input");
        Actor.suppressAll = true;
        main.isMenuAvailable = false;
        main.lockdownStarted = true;
    }

    public static void SetBlankScreen(bool state) => LockScreen.SetBlankScreen(state);
}
