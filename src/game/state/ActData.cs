namespace Clv;

/// <summary>An act or interlude of the manifest, or "none" for scenes that belong to neither.</summary>
public class ActData
{
    /// <summary>Position in the sequence of acts and interludes, from 0. Below 0 for "none".</summary>
    public int order;
    public int enumInteger;
    public string actName = "";
    public string verboseActName = "";
    public string multilineActName = "";
    public string shortActName = "";
    public string tid = "";
    public string multilineTid = "";
    public string firstSceneName = "";
    public string overworldSceneName = "";
    public string underworldSceneName = "";
    public string endingSceneName = "";
    public string startedVar = "";
    public string finishedVar = "";
    public bool isInterlude;
    public bool showInitialTitles = true;
    public bool showVersionInPauseMenu = true;
    public SceneData[] scenes = [];
    public readonly Dictionary<string, SceneData> sceneLookup = [];

    public void Init()
    {
        foreach (var scene in scenes) sceneLookup[scene.sceneName] = scene;
    }

    public SceneData GetScene(string sceneName) => sceneLookup[sceneName];
    public GameStateManager.Act GetEnum() => (GameStateManager.Act)enumInteger;

    /// <summary>Returns the next act in the sequence. After the last one comes the first.</summary>
    public ActData Next()
    {
        var sequence = GameStateManager.manifest.actSequence;
        return order + 1 < sequence.Length ? sequence[order + 1] : sequence[0];
    }

    public ActData Prev()
    {
        var sequence = GameStateManager.manifest.actSequence;
        return order > 0 ? sequence[order - 1] : sequence[^1];
    }

    public GameVariable GetGameVar(string name) => GameStateManager.GetGameVar(actName + ":" + name);
    // An unqualified name belongs to the current act: callers have to make this act current first.
    public void SetGameVar(string name, string value, bool validate = true) => GameStateManager.SetGameVar(name, value, validate);
    public void SetGameVar(string name, bool value, bool validate = true) => GameStateManager.SetGameVar(name, value, validate);
    public void SetGameVar(string name, int value, bool validate = true) => GameStateManager.SetGameVar(name, value, validate);

    public bool Started() => GetGameVar(startedVar).ToBoolean();
    public bool Finished() => GetGameVar(finishedVar).ToBoolean();
    public SceneData GetCurrentScene() => GetScene(GetGameVar("current-scene-name").stringValue);
}
