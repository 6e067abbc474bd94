using Ziruvodo;

namespace Clv;

/// <summary>Commands for developers in a running game.</summary>
public static class DebugCommands
{
    static readonly float[] timeScales = [0.1f, 1, 7];

    static int timeScaleLevel;
    static float storedSoundVolume;
    static bool isZiruvodoUnlocked;

    static int screenshotFactor = 1;

    /// <summary>Intended size of screenshots relative to the window. Only shown in the debug overlay.</summary>
    public static int ScreenshotScale
    {
        get => screenshotFactor;
        set
        {
            if (value == screenshotFactor) return;
            screenshotFactor = Math.Max(value, 1);
            DebugManager.Set("screenshot-factor", screenshotFactor);
        }
    }

    /// <summary>Called when a scene starts: resets the speed of the game and <see cref="ScreenshotScale"/>, and lets <see cref="UnlockZiruvodo"/> run again.</summary>
    public static void Reset()
    {
        SetTimeScale(0);
        screenshotFactor = 1;
        isZiruvodoUnlocked = false;
    }

    static void SetTimeScale(int level)
    {
        timeScaleLevel = level;
        Clock.Scale = timeScales[level + 1];
    }

    public static void ToggleFastForward() => SetTimeScale(timeScaleLevel == 0 ? 1 : 0);
    public static void ToggleSloMo() => SetTimeScale(timeScaleLevel == 0 ? -1 : 0);
    /// <summary>Ends all running conversations.</summary>
    public static void ToggleSkip() => DialogManager.main.OrNull()?.DebugEndConversation();

    public static void ToggleDebugBar()
    {
        DebugManager.debugActivated = true;
        DebugBar.Get().Toggle();
    }

    public static void ToggleInfo()
    {
        DebugManager.debugActivated = true;
        DebugInfo.Get().Toggle();
    }

    public static void ToggleScreen()
    {
        if (ScreenLayer.main.Exists()) ScreenLayer.main.enabled = !ScreenLayer.main.enabled;
    }

    /// <summary>Hides or shows the tabs of actors and the overlay.</summary>
    public static void ToggleActors()
    {
        Actor.suppressAll = !Actor.suppressAll;
        if (GameStateManager.main.enableOverlay && OverlayManager.main.Exists()) OverlayManager.main.isEnabled = !OverlayManager.main.isEnabled;
    }

    public static void ToggleMute()
    {
        float volume = GameSettings.main.volume;
        GameSettings.main.volume = volume != 0 ? 0 : storedSoundVolume;
        if (volume != 0) storedSoundVolume = volume;
    }

    public static void ToggleTapEffect() => InputManager.showTap = !InputManager.showTap;

    public static void ResetTextSize() => SetTextSize(0);
    public static void IncreaseTextSize() => SetTextSize(Math.Min(GameSettings.main.textSize + 1, 3));
    public static void DecreaseTextSize() => SetTextSize(Math.Max(GameSettings.main.textSize - 1, -3));

    static void SetTextSize(int size)
    {
        GameSettings.main.textSize = size;
        TextSettings.Rescale(size);
        TextSettings.Refresh();
    }

    public static void ToggleDownsample()
    {
        bool downsample = GameSettings.main.downsample = !GameSettings.main.downsample;
        if (GraphicsManager.main.Exists()) GraphicsManager.main.refreshTexture = true;
        GraphicsManager.Downsample(downsample);
        TextSettings.Rescale(GameSettings.main.textSize);
    }

    public static void CycleVsync()
    {
        GameSettings.main.vSyncCount = (GameSettings.main.vSyncCount + 1) % 3;
        GameSettings.ApplyVSyncSettings();
    }

    /// <summary>Loads the scene again without a fade, with all changes to its files. Progress since the last save is lost.</summary>
    public static void ReloadScene()
    {
        Resources.Reload();
        Stage.LoadScene(Stage.SceneName);
    }

    public static void SaveGameState() => GameStateManager.Save();

    public static void SaveAndReload()
    {
        SaveGameState();
        ReloadScene();
    }

    /// <summary>Sets the variables that the last section of the act selection requires.</summary>
    public static void UnlockZavaz()
    {
        if (!GameStateManager.main.Exists() || !SceneChangeManager.main.Exists() || GlobalPersistentState.saveGame == null) return;
        GlobalPersistentState.saveGame.ResetToSave();
        GameStateManager.SetGameVar("one:met-reradoruvi", true);
        GameStateManager.SetGameVar("five:act-five-finished", true);
        GameStateManager.Save();
    }

    /// <summary>Unlocks all documents and notes.</summary>
    public static void UnlockZiruvodo()
    {
        if (isZiruvodoUnlocked) return;
        if (Resources.GetTexts("Bookmarks").Find(t => t.Name == "Act1TestZiruvodo.bookmark") is { } bookmark)
            foreach (var (name, value) in DebugBookmark.FromText(bookmark.Text).variables)
                if (name.Contains(':')) GameStateManager.SetGameVar(name, value);
        ZiruvodoUtility.debug = isZiruvodoUnlocked = true;
    }
}
