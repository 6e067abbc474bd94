namespace Clv;

/// <summary>Carries the player from scene to scene and from act to act.</summary>
[Order(-50)]
public class SceneChangeManager : VexelBehavior
{
    public static SceneChangeManager main;

    public bool fadeIn = true;
    public float fadeOutTime = 2;
    public float fadeInTime = 0.1f;
    /// <summary>Where to go once a failed save has been repeated.</summary>
    public string pendingSceneLoad = "";

    /// <summary>A journey to a scene of the story, saved on the way unless idempotent.</summary>
    public static void TravelToScene(string destinationSceneName, bool idempotent = false, bool titleless = false, bool noincrement = false) { }
    public static void StartAct(string actName) { }
    public static void FinishAct() { }
    public static void EndActTrophy() { }
    public static void QuitInterlude() { }
    public static void LoadOverworld() { }
    public static void LoadUnderworld() { }
    public static void LoadScene(string sceneName, bool pausable) { }
    public static void PausableLoadScene(string name) { }
    public static void LoadEndScreen() { }
    public static void PrepareOverworldAsyncLoad() { }
    public static void CompleteOverworldAsyncLoad() { }
    public static void LoadPendingScene() { }
    public static void QuitToCompass() { }
    public static void RestartGame() { }
    public static void Quit() { }
}
