namespace Clv;

/// <summary>Loads the pack of a scene before the scene begins, and downloads missing packs in the background.</summary>
public class AndroidBundleManager : VexelBehavior
{
    static AndroidBundleManager s_theManager;

    /// <summary>The packs of scenes. Each act has one for its scenes, and one for the interlude that follows. Scenes that are not listed need none.</summary>
    static readonly Dictionary<string, string> s_sceneBundles = new (string pack, string scenes)[]
    {
        ("act1a", "Overworld GasStation VorozedFarm DavivurValley DavivurValleyIntro DavivurValleyOutro DavivurMinePortal DavivurMine DavivurMineRemains HardWinterWreck HighwayAirplane EndSceneAct1"),
        ("act1b", "DemoTitle Demo"),
        ("act2a", "Underworld OverworldActTwo Bureau Storage Museum Forest ForestKitchen Tavern DavivurVexel RozozeOverworld MeteorCrater MeteorSighting EndSceneAct2"),
        ("act2b", "DivarIrozodTitle DivarIrozod"),
        ("act3a", "OverworldActThree UnderworldActThree ZadazersKitchen MuseumParking Breakdown TavernActThree Bar Barricade Hotmk Zaveri Distillery BureauActThree GasStationActThree StorageActThree DavivurValleyOutroActThree DriveinTheater OrrinTesksVan EndSceneAct3"),
        ("act3b", "TelephoneTitle Telephone"),
        ("act4a", "Riverworld Tugboat FloatingGasStation Tiki PhoneRoom Lab Grove Exchange Restaurant DockyardPort DockyardStarboard Silo EndSceneAct4"),
        ("act4b", "ZadoTitle Zado"),
        ("act5a", "Town EndSceneAct5"),
        ("act5b", "ZavazTitle Zavaz"),
    }.SelectMany(p => p.scenes.Split(' '), (p, scene) => (scene, p.pack)).ToDictionary();

    /// <summary>In the order in which they are downloaded. The pack of the first act comes with the game.</summary>
    static readonly string[] s_bundleNames = ["act1b", "act2a", "act2b", "act3a", "act3b", "act4a", "act4b", "act5a", "act5b"];

    SceneLoad sceneLoading;
    PackRequest currentBundle, currentPackRequest, nextPackRequest;
    string currentBundleName = "", preloadBundleName = "";
    readonly HashSet<string> failedBundles = [];
    bool loadIsBusy;
    /// <summary>Whether the last load was declined, cancelled or failed. The game then returns to the act selection.</summary>
    public bool bundleLoadFailed;

    public static AndroidBundleManager Get()
        => s_theManager.Exists() ? s_theManager : s_theManager = new Node("AndroidBundleManager") { persistent = true }.Add<AndroidBundleManager>();

    protected override void Start() => StartCoroutine(PreloadBundles());

    /// <summary>When the coroutine has ended without a failure, the scene is ready and waits for <see cref="AllowSceneActivation"/>.</summary>
    public Coroutine LoadSceneBundle(string sceneName) => StartCoroutine(LoadSceneBundleCo(sceneName));

    public void AllowSceneActivation() => sceneLoading?.Release();

    IEnumerator<Wait> LoadSceneBundleCo(string sceneName)
    {
        sceneLoading = null;
        yield return StartCoroutine(LoadBundle(s_sceneBundles.GetValueOrDefault(sceneName, "")));
        if (bundleLoadFailed) yield break;
        DebugManager.Log("Loading scene " + sceneName);
        var load = Stage.PrepareScene(sceneName);
        if (load.Failure == null) sceneLoading = load;
        else AbortLoad("LoadSceneAsync failed");
    }

    /// <summary>Makes a pack the current one. Only one is in memory at a time.</summary>
    IEnumerator<Wait> LoadBundle(string bundleName)
    {
        bundleLoadFailed = false;
        if (bundleName == "" || bundleName == currentBundleName) yield break;
        if (currentBundle is { Status: PackStatus.Loading or PackStatus.Loaded }) yield return PackService.Main.Unload(currentBundle);
        else currentBundle?.AttemptCancel();
        currentBundle = null;
        currentBundleName = bundleName;
        if (!PackService.Main.IsDownloaded(bundleName))
        {
            yield return StartCoroutine(Download(bundleName));
            if (bundleLoadFailed) yield break;
        }
        currentBundle = PackService.Main.Load(bundleName);
        yield return currentBundle;
        if (currentBundle.Status == PackStatus.Failed) AbortLoad($"{bundleName} cannot be loaded");
    }

    /// <summary>Downloads a pack while the player waits: shows the progress, and asks before mobile data is used. If the player cancels, the download continues in the background.</summary>
    IEnumerator<Wait> Download(string bundleName)
    {
        bool cancelled = false;
        loadIsBusy = true;
        currentPackRequest = bundleName == preloadBundleName ? nextPackRequest : PackService.Main.Download(bundleName);
        if (bundleName == preloadBundleName) (nextPackRequest, preloadBundleName) = (null, "");
        var popup = UIUtility.ShowProgressInfo(() => currentPackRequest?.DownloadProgress ?? 1, null, null, null, () => cancelled = true);
        while (!currentPackRequest.IsDone && !cancelled && !bundleLoadFailed)
        {
            if (currentPackRequest.Status == PackStatus.WaitingForWifi)
            {
                var confirmation = PackService.Main.ConfirmCellular();
                yield return confirmation;
                if (!confirmation.IsAccepted)
                {
                    currentPackRequest.AttemptCancel();
                    AbortLoad("The download was declined");
                }
            }
            yield return null;
        }
        popup?.Close();
        if (cancelled && !currentPackRequest.IsDone)
        {
            (nextPackRequest, preloadBundleName) = (currentPackRequest, bundleName);
            AbortLoad("The download was cancelled");
        }
        else if (currentPackRequest.Status == PackStatus.Failed) AbortLoad($"{bundleName} could not be downloaded");
        currentPackRequest = null;
        loadIsBusy = false;
    }

    /// <summary>Returns to the act selection.</summary>
    void AbortLoad(string reason)
    {
        Log.Warning(reason);
        bundleLoadFailed = true;
        currentBundle = null;
        currentBundleName = "";
        SceneChangeManager.QuitToCompass();
    }

    // ---- background downloads

    /// <summary>Downloads the missing packs one after the other, except while the player waits for a download.</summary>
    IEnumerator<Wait> PreloadBundles()
    {
        while (ChooseNextBundle() is { } missing)
        {
            if (loadIsBusy)
            {
                nextPackRequest?.AttemptCancel();
                (nextPackRequest, preloadBundleName) = (null, "");
            }
            else if (nextPackRequest == null) (nextPackRequest, preloadBundleName) = (PackService.Main.Download(missing), missing);
            else if (nextPackRequest.IsDone)
            {
                // After a failure, the pack is not downloaded again until one of its scenes is needed.
                if (nextPackRequest.Status == PackStatus.Failed) failedBundles.Add(preloadBundleName);
                (nextPackRequest, preloadBundleName) = (null, "");
            }
            yield return null;
        }
    }

    string ChooseNextBundle() => Array.Find(s_bundleNames, name => !failedBundles.Contains(name) && !PackService.Main.IsDownloaded(name));
}
