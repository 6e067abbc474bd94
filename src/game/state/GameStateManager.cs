namespace Clv;

/// <summary>The story state of a scene: variables, conditions, acts, saving.</summary>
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
    /// <summary>A debug bookmark whose variables hold from the scene's start.</summary>
    public TextAsset bookmarkFile;
    public TextAsset conditionExpansionsXmlFile;
    public bool enableMenu = true;
    /// <summary>The documents may be opened from the menu.</summary>
    public bool enableZiruvodo;
    public bool enableOverlay = true;
    public bool enableViewbox = true;
    public bool canLoadInMenu = true;

    public bool isMenuAvailable = true;
    public bool sceneInteractable = true;
    /// <summary>The game was started in this scene: what is saved holds for this run alone.</summary>
    public bool suppressSave;
    /// <summary>Until the next scene, what content asks to save is not saved: nobody shall come back to this moment.</summary>
    public bool disableSave;
    public bool lockdownStarted;

    public float galleryInactivityTimeout = 180;
    public float galleryRestartKeyTimeout = 2;
    public float galleryRestartKeyTimer;

    /// <summary>True while the menu, a popup or the documents are open. Time itself goes on.</summary>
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
        // What no save has committed ends with the scene.
        GlobalPersistentState.saveGame?.ResetToSave();
        if (bookmarkFile != null)
        {
            DebugBookmark.FromText(bookmarkFile.text, bookmarkFile.path).LoadVariables();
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

    /// <summary>An exhibition starts again when nobody plays, or when R is held.</summary>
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

    /// <summary>Locks everything before the game is left. Only the next scene undoes it.</summary>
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
