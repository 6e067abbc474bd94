using static Clv.GameStateManager;

namespace Clv;

/// <summary>Carries the player from scene to scene: what is written down on the way, and how the picture leaves and comes back.</summary>
[Order(-50)]
public partial class SceneChangeManager : VexelBehavior
{
    const string TitleScene = "TitleScene", ActSelection = "Revidod";

    [Singleton] public static SceneChangeManager main;

    public bool fadeIn = true;
    public float fadeOutTime = 2;
    public float fadeInTime = 0.1f;
    /// <summary>Where to go once a failed save has been repeated.</summary>
    public string pendingSceneLoad = "";
    SceneLoad overworldLoading;

    protected override void Start()
    {
        if (fadeIn && Fader is { } fader) fader.StartCoroutine(fader.FadeIn(fadeInTime));
        // A chord that rings on has no hole in it.
        if (AudioManager.main.Exists() && !PersistsUntilSilent.IsAnyAudible) AudioManager.main.StartCoroutine(AudioManager.FadeInListener(0));
        // Every arrival in the story is saved.
        if (manifest.GetScene(Stage.SceneName) is { saveSceneName: true } scene && scene.actName != "none") Save();
        AndroidBundleManager.Get();
    }

    // ---- journeys

    /// <summary>A journey to a scene of the story, through its title card. An idempotent one neither counts nor saves.</summary>
    public static void TravelToScene(string destinationSceneName, bool idempotent = false, bool titleless = false, bool noincrement = false)
    {
        if (!IsThere(destinationSceneName)) return;
        if (manifest.GetScene(destinationSceneName) is not { } scene)
        {
            Log.Warning($"There is no way to \"{destinationSceneName}\": the manifest does not know it");
            return;
        }
        EnterAct(manifest.GetAct(scene.actName));
        if (scene.showTitles && !noincrement && !idempotent) SetGameVar("scene-number", GetGameVar("scene-number").ToInteger() + 1);
        GlobalPersistentState.sceneNameToLoad = destinationSceneName;
        GlobalPersistentState.showTitles = scene.showTitles && !titleless;
        if (scene.saveSceneName && !idempotent) SaveAndGo(TitleScene, destinationSceneName);
        else LoadScene(TitleScene, true);
    }

    /// <summary>The current act's road map.</summary>
    public static void LoadOverworld() => SwitchMap(GameStateManager.main.currentActData.overworldSceneName);
    public static void LoadUnderworld() => SwitchMap(GameStateManager.main.currentActData.underworldSceneName);

    static void SwitchMap(string sceneName)
    {
        if (IsThere(sceneName)) SaveAndGo(sceneName, sceneName);
    }

    /// <summary>When saving fails the player is asked about it, and the journey waits for the answer.</summary>
    static void SaveAndGo(string sceneName, string currentScene = null)
    {
        if (currentScene != null) SetGameVar("current-scene-name", currentScene);
        if (Save()) LoadScene(sceneName, true);
        else main.pendingSceneLoad = sceneName;
    }

    public static void LoadPendingScene()
    {
        if (main.pendingSceneLoad != "") LoadScene(main.pendingSceneLoad, true);
    }

    /// <summary>Back to the choice of acts; what was not saved is dropped.</summary>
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

    /// <summary>Says so in the log when there is no such scene: the journey then changes nothing.</summary>
    static bool IsThere(string sceneName)
    {
        if (Stage.HasScene(sceneName)) return true;
        Log.Warning($"There is no way to \"{sceneName}\": no such scene");
        return false;
    }
}
