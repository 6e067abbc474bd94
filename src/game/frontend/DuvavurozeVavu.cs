namespace Clv;

/// <summary>The first scene of every run: reads settings and saves, then asks for a language or shows the titles.</summary>
[Order(-200)]
public class DuvavurozeVavu : VexelBehavior
{
    /// <summary>The game was started in a scene of its own, not at its beginning.</summary>
    public static bool singleSceneBuild = true;
    public string openingTitleSceneName = "OpeningTitles";
    public bool standaloneBuild, galleryMode;

    protected override void Create()
    {
        singleSceneBuild = false;
        GlobalPersistentState.standaloneBuild = standaloneBuild;
        GlobalPersistentState.galleryMode = galleryMode;
        GlobalPersistentState.openingTitleSceneName = openingTitleSceneName;
        // Made here, still empty: who reads the file first must be ready to show what is wrong with it.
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
            UI.UIManager.FollowSettings();
            LogUtils.WithTime("PRIMO -- loading saves");
            SaveGame.InitSavesFromDisk();
        }
        catch (BadDataException failure)
        {
            LogUtils.WithTime($"PRIMO -- bad data: {failure.Message}: {failure.InnerException?.Message}");
            if (SafeFile.hasUnreadableFile) UI.Popups_Misc.BadData_Startup();
            else
            {
                // A first file that cannot be written. Whoever makes room for it begins again.
                SceneChangeManager.main.pendingSceneLoad = Game.FirstScene;
                UI.Popups_Misc.BadData_FailedRetry();
            }
            yield break;
        }
        LogUtils.WithTime("PRIMO -- checking lang");
        bool chosen = GameSettings.main.languageChosen;
        LogUtils.WithTime(chosen ? "PRIMO -- no lang select" : "PRIMO -- yes lang select");
        yield return StartCoroutine(PausableLoadScene(chosen ? openingTitleSceneName : "LanguageSelect"));
    }

    public IEnumerator<Wait> PausableLoadScene(string scene)
    {
        LogUtils.WithTime("PRIMO -- about to load scene " + scene);
        yield return new WaitForUnpause();
        Stage.LoadScene(scene);
        LogUtils.WithTime("PRIMO -- done load scene " + scene);
    }
}
