namespace Clv;

/// <summary>A simpler boot scene: reads settings and saves, then loads a scene by its index in the manifest.</summary>
public class Preloader : Behaviour
{
    public int levelToLoad = 1;

    protected override void Start() => StartCoroutine(Load());

    IEnumerator<Wait> Load()
    {
        DebugManager.Log("Loading Save Data", DebugMask.State);
        GameSettings.LoadSettings();
        yield return null;
        SaveGame.InitSavesFromDisk();
        DebugManager.Log("Loading Scene", DebugMask.State);
        Stage.LoadScene(GameStateManager.manifest.acts.SelectMany(act => act.scenes).ElementAt(levelToLoad).sceneName);
    }
}
