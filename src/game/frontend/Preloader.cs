namespace Clv;

/// <summary>A plainer beginning: reads settings and saves, then goes to a scene by its place in the manifest.</summary>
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
