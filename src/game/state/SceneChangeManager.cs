using static Clv.GameStateManager;

namespace Clv;

/// <summary>Changes scenes: saves the story's progress, turns the screen black and fades the sound.</summary>
[Order(-50)]
public partial class SceneChangeManager : VexelBehavior
{
    const string TitleScene = "TitleScene", ActSelection = "Revidod";

    [Singleton] public static SceneChangeManager main;

    public bool fadeIn = true;
    public float fadeOutTime = 2;
    public float fadeInTime = 0.1f;
    /// <summary>The scene to load once a file that could not be written has been written.</summary>
    public string pendingSceneLoad = "";
    SceneLoad overworldLoading;

    protected override void Start()
    {
        if (fadeIn && Fader is { } fader) fader.StartCoroutine(fader.FadeIn(fadeInTime));
        // Silence would interrupt a sound that persists from the previous scene.
        if (AudioManager.main.Exists() && !PersistsUntilSilent.IsAnyAudible) AudioManager.main.StartCoroutine(AudioManager.FadeInListener(0));
        // Save on arrival in a scene of the story, unless the manifest excludes it.
        if (manifest.GetScene(Stage.SceneName) is { saveSceneName: true } scene && scene.actName != "none") Save();
        AndroidBundleManager.Get();
    }

    // ---- travelling

    /// <summary>Travels to a scene of the story, through its title card if it has one. With <paramref name="idempotent"/>, the scene is not counted, and the game is not saved before the arrival.</summary>
    public static void TravelToScene(string destinationSceneName, bool idempotent = false, bool titleless = false, bool noincrement = false)
    {
        if (!SceneExists(destinationSceneName)) return;
        if (manifest.GetScene(destinationSceneName) is not { } scene)
        {
            Log.Warning($"Cannot travel to \"{destinationSceneName}\": it is not in Manifest.json");
            return;
        }
        EnterAct(manifest.GetAct(scene.actName));
        if (scene.showTitles && !noincrement && !idempotent) SetGameVar("scene-number", GetGameVar("scene-number").ToInteger() + 1);
        GlobalPersistentState.sceneNameToLoad = destinationSceneName;
        GlobalPersistentState.showTitles = scene.showTitles && !titleless;
        if (scene.saveSceneName && !idempotent) SaveAndLoad(TitleScene, destinationSceneName);
        else LoadScene(TitleScene, true);
    }

    public static void LoadOverworld() => TravelToMap(GameStateManager.main.currentActData.overworldSceneName);
    public static void LoadUnderworld() => TravelToMap(GameStateManager.main.currentActData.underworldSceneName);

    static void TravelToMap(string sceneName)
    {
        if (SceneExists(sceneName)) SaveAndLoad(sceneName, sceneName);
    }

    /// <summary>Saves, then loads a scene. If saving fails, the scene is loaded once the player has tried again successfully.</summary>
    static void SaveAndLoad(string sceneName, string currentScene = null)
    {
        if (currentScene != null) SetGameVar("current-scene-name", currentScene);
        if (Save()) LoadScene(sceneName, true);
        else main.pendingSceneLoad = sceneName;
    }

    public static void LoadPendingScene()
    {
        if (main.pendingSceneLoad != "") LoadScene(main.pendingSceneLoad, true);
    }

    /// <summary>Returns to the act selection. Changes that were not saved are dropped.</summary>
    public static void QuitToCompass()
    {
        GlobalPersistentState.saveGame?.ResetToSave();
        LoadScene(ActSelection, false);
    }

    public static void RestartGame() => LoadScene(GlobalPersistentState.openingTitleSceneName, false);

    public static void Quit()
    {
        Lockdown();
        FadeOut(main.fadeOutTime);
        main.StartCoroutine(TimeUtils.Delay(Stage.Quit, main.fadeOutTime, false));
    }

    /// <summary>Logs a warning if there is no such scene. Callers then change nothing.</summary>
    static bool SceneExists(string sceneName)
    {
        if (Stage.HasScene(sceneName)) return true;
        Log.Warning($"Cannot travel to \"{sceneName}\": there is no such scene");
        return false;
    }
}
