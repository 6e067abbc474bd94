namespace Clv;

/// <summary>The boot scene: reads settings and saves, then starts the language selection or the opening titles.</summary>
[Order(-200)]
public class DuvavurozeVavu : VexelBehavior
{
    /// <summary>False once the boot scene or <see cref="IntroSettings"/> has run.</summary>
    public static bool singleSceneBuild = true;
    public string openingTitleSceneName = "OpeningTitles";
    public bool standaloneBuild, galleryMode;

    protected override void Create()
    {
        singleSceneBuild = false;
        GlobalPersistentState.standaloneBuild = standaloneBuild;
        GlobalPersistentState.galleryMode = galleryMode;
        GlobalPersistentState.openingTitleSceneName = openingTitleSceneName;
        GameSettings.Init();
    }

    protected override void Start() => StartCoroutine(Boot());

    IEnumerator<Wait> Boot()
    {
        LogUtils.WithTime("PRIMO -- start coro");
        try
        {
            LogUtils.WithTime("PRIMO -- loading settings");
            GameSettings.LoadSettings();
            UI.UIManager.ApplyStyleSetting();
            LogUtils.WithTime("PRIMO -- loading saves");
            SaveGame.InitSavesFromDisk();
        }
        catch (BadDataException exception)
        {
            LogUtils.WithTime($"PRIMO -- bad data: {exception.Message}: {exception.InnerException?.Message}");
            if (SafeFile.HasUnreadableFile) UI.Popups_Misc.BadData_Startup();
            else
            {
                // The settings file could not be created. Once trying again has succeeded, the game has to start from the beginning.
                SceneChangeManager.main.pendingSceneLoad = Game.FirstScene;
                UI.Popups_Misc.BadData_FailedRetry();
            }
            yield break;
        }
        LogUtils.WithTime("PRIMO -- checking lang");
        bool isLanguageChosen = GameSettings.main.languageChosen;
        LogUtils.WithTime(isLanguageChosen ? "PRIMO -- no lang select" : "PRIMO -- yes lang select");
        yield return StartCoroutine(PausableLoadScene(isLanguageChosen ? openingTitleSceneName : "LanguageSelect"));
    }

    public IEnumerator<Wait> PausableLoadScene(string scene)
    {
        LogUtils.WithTime("PRIMO -- about to load scene " + scene);
        yield return new WaitForUnpause();
        Stage.LoadScene(scene);
        LogUtils.WithTime("PRIMO -- done load scene " + scene);
    }
}
