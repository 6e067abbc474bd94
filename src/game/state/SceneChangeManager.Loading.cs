namespace Clv;

/// <summary>Picture and sound go, the next scene comes.</summary>
public partial class SceneChangeManager
{
    static CameraFader Fader => Cameras.Main?.Get<CameraFader>();

    /// <summary>Fades out and loads; a pausable journey waits while the menu is open.</summary>
    public static void LoadScene(string sceneName, bool pausable)
    {
        if (IsThere(sceneName)) main.Run(main.FadeAndLoadScene(sceneName, pausable));
    }

    public IEnumerator<Wait> FadeAndLoadScene(string sceneName, bool pausable)
    {
        EventManager.TriggerEventSafely("disable-input");
        if (pausable) yield return new WaitForUnpause();
        Suspend();
        Action load = () => Load(sceneName, pausable);
        if (FadeOut(1)) Run(TimeUtils.Delay(load, fadeOutTime, pausable));
        else load();
    }

    static void Suspend()
    {
        GameStateManager.main.isMenuAvailable = false;
        Actor.suppressAll = true;
    }

    /// <summary>The picture is cut, the sound fades; false when the scene has neither.</summary>
    static bool FadeOut(float soundSeconds)
    {
        var fader = Fader;
        bool sound = AudioManager.main.Exists();
        if (fader != null) fader.Run(fader.FadeOut(main.fadeOutTime));
        if (sound) AudioManager.main.Run(AudioManager.FadeOutListener(soundSeconds));
        return fader != null || sound;
    }

    void Load(string sceneName, bool pausable)
    {
        Leave();
        if (pausable) Run(PausableSceneLoad(sceneName));
        else Stage.LoadScene(sceneName);
    }

    static void Leave()
    {
        Gamepad.Vibrate(0, false);
        Actor.suppressAll = false;
    }

    /// <summary>Loads without a fade.</summary>
    public static void PausableLoadScene(string name) => main.Run(PausableSceneLoad(name));

    public static IEnumerator<Wait> PausableSceneLoad(string name)
    {
        var packs = AndroidBundleManager.Get();
        var load = packs.LoadSceneBundle(name);
        yield return new WaitForUnpause();
        yield return load;
        packs.AllowSceneActivation();
    }

    // ---- the end of an act

    public static void LoadEndScreen()
    {
        if (IsThere(GameStateManager.main.currentActData.endingSceneName)) main.Run(main.PausableLoadEndScreen());
    }

    public IEnumerator<Wait> PausableLoadEndScreen()
    {
        yield return new WaitForUnpause();
        EventManager.TriggerEventSafely("disable-input");
        Suspend();
        if (Fader is { } fader) fader.Run(fader.FadeOut(fadeOutTime));
        Run(TimeUtils.Delay(static () => AudioManager.main.Alive()?.Run(AudioManager.FadeOutListener(5)), 3));
        Run(TimeUtils.Delay(() => Run(PausableSceneLoad(GameStateManager.main.currentActData.endingSceneName)), 12));
    }

    // ---- a road map that is made ready while the scene goes on

    public static void PrepareOverworldAsyncLoad()
    {
        if (main.overworldLoading == null) main.overworldLoading = Stage.PrepareScene(GameStateManager.main.currentActData.overworldSceneName);
    }

    public static void CompleteOverworldAsyncLoad()
    {
        EventManager.TriggerEventSafely("disable-input");
        Suspend();
        Action load = static () =>
        {
            Leave();
            main.Run(main.WhenReadyOverworldAsyncLoad());
        };
        if (FadeOut(1)) main.Run(TimeUtils.Delay(load, main.fadeOutTime));
        else load();
    }

    public IEnumerator<Wait> WhenReadyOverworldAsyncLoad()
    {
        yield return new WaitForUnpause();
        overworldLoading.Release();
        yield return overworldLoading;
        yield return null;
    }
}
