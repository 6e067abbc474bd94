/*
 * Carries out the scene change itself, in three ways: an ordinary load after a fade, a slower one
 * for the end screen, and a map scene that is prepared in advance. Each of them disables input and
 * interaction, starts the fades and delays the load with a coroutine. Pausable loads pass through
 * PausableSceneLoad, which holds back activation until the game is unpaused. For the map,
 * PrepareOverworldAsyncLoad must run before CompleteOverworldAsyncLoad.
 */
namespace Clv;

// Turns the screen black, fades out the sound and loads the next scene.
public partial class SceneChangeManager
{
    /// <summary>
    /// Null if there is no main camera or it has no fader; callers then skip the visual fade.
    /// </summary>
    static CameraFader Fader => Cameras.Main?.Get<CameraFader>();

    /// <summary>Turns the screen black, then loads a scene. With <paramref name="pausable"/>, both wait while the game is paused.</summary>
    public static void LoadScene(string sceneName, bool pausable)
    {
        if (SceneExists(sceneName)) main.StartCoroutine(main.FadeAndLoadScene(sceneName, pausable));
    }

    /// <summary>
    /// Input is disabled before the wait, but the menu only after it, so a paused game does not
    /// lose its menu here.
    /// </summary>
    public IEnumerator<Wait> FadeAndLoadScene(string sceneName, bool pausable)
    {
        EventManager.TriggerEventSafely("disable-input");
        if (pausable) yield return new WaitForUnpause();
        DisableInteraction();
        Action load = () => Load(sceneName, pausable);
        // With the default fadeOutTime of 2, the one-second sound fade is over before the load
        // begins. With nothing to fade, there is no delay.
        if (FadeOut(1)) StartCoroutine(TimeUtils.Delay(load, fadeOutTime, pausable));
        else load();
    }

    static void DisableInteraction()
    {
        GameStateManager.main.isMenuAvailable = false;
        Actor.suppressAll = true;
    }

    /// <summary>Turns the screen black at once and fades out the sound. False if the scene has nothing to fade.</summary>
    static bool FadeOut(float soundSeconds)
    {
        var fader = Fader;
        bool hasAudio = AudioManager.main.Exists();
        if (fader != null) fader.StartCoroutine(fader.FadeOut(main.fadeOutTime));
        if (hasAudio) AudioManager.main.StartCoroutine(AudioManager.FadeOutListener(soundSeconds));
        return fader != null || hasAudio;
    }

    void Load(string sceneName, bool pausable)
    {
        PrepareLoad();
        if (pausable) StartCoroutine(PausableSceneLoad(sceneName));
        else Stage.LoadScene(sceneName);
    }

    /// <summary>
    /// Actor.suppressAll is static and would stay set in the next scene, so it is lifted just
    /// before the load.
    /// </summary>
    static void PrepareLoad()
    {
        Gamepad.Vibrate(0, false);
        Actor.suppressAll = false;
    }

    /// <summary>Loads without a fade, as soon as the game is not paused.</summary>
    public static void PausableLoadScene(string name) => main.StartCoroutine(PausableSceneLoad(name));

    /// <summary>
    /// The bundle load is requested before the pause check. Activation needs both: the game is
    /// unpaused and the load has finished.
    /// </summary>
    public static IEnumerator<Wait> PausableSceneLoad(string name)
    {
        var packs = AndroidBundleManager.Get();
        var load = packs.LoadSceneBundle(name);
        yield return new WaitForUnpause();
        yield return load;
        packs.AllowSceneActivation();
    }

    // ---- end of an act

    public static void LoadEndScreen()
    {
        if (SceneExists(GameStateManager.main.currentActData.endingSceneName)) main.StartCoroutine(main.PausableLoadEndScreen());
    }

    /// <summary>
    /// Once unpaused, the picture fades first, the sound begins its five-second fade after 3
    /// seconds and so ends at about 8, and the scene load starts at 12.
    /// </summary>
    public IEnumerator<Wait> PausableLoadEndScreen()
    {
        yield return new WaitForUnpause();
        EventManager.TriggerEventSafely("disable-input");
        DisableInteraction();
        if (Fader is { } fader) fader.StartCoroutine(fader.FadeOut(fadeOutTime));
        // Looks up the audio manager when the delay ends, because it may be gone by then.
        StartCoroutine(TimeUtils.Delay(static () => AudioManager.main.OrNull()?.StartCoroutine(AudioManager.FadeOutListener(5)), 3));
        StartCoroutine(TimeUtils.Delay(() => StartCoroutine(PausableSceneLoad(GameStateManager.main.currentActData.endingSceneName)), 12));
    }

    // ---- preloading the road map

    public static void PrepareOverworldAsyncLoad()
    {
        // Repeated calls keep the load that is already prepared.
        if (main.overworldLoading == null) main.overworldLoading = Stage.PrepareScene(GameStateManager.main.currentActData.overworldSceneName);
    }

    public static void CompleteOverworldAsyncLoad()
    {
        EventManager.TriggerEventSafely("disable-input");
        DisableInteraction();
        Action load = static () =>
        {
            PrepareLoad();
            main.StartCoroutine(main.WhenReadyOverworldAsyncLoad());
        };
        if (FadeOut(1)) main.StartCoroutine(TimeUtils.Delay(load, main.fadeOutTime));
        else load();
    }

    /// <summary>
    /// Releases the prepared scene only once the game is unpaused, then waits for it and for one
    /// more frame.
    /// </summary>
    public IEnumerator<Wait> WhenReadyOverworldAsyncLoad()
    {
        yield return new WaitForUnpause();
        overworldLoading.Release();
        yield return overworldLoading;
        yield return null;
    }
}
