namespace Clv;

/// <summary>All acts and their scenes.</summary>
public class Manifest
{
    public string version = "";
    public ActData[] acts = [];
    /// <summary>Acts and interludes in the order in which they are played.</summary>
    public ActData[] actSequence = [];
    public readonly Dictionary<string, ActData> actLookup = [];

    public static Manifest Load(TextAsset file) => Json.Read<Manifest>(file);

    public void Init()
    {
        foreach (var act in acts)
        {
            actLookup[act.actName] = act;
            foreach (var scene in act.scenes) scene.actName = act.actName;
        }
        actSequence = [.. acts.Where(a => a.order >= 0).OrderBy(a => a.order)];
    }

    public ActData GetAct(string actName) => actLookup[actName];
    public ActData GetActByShortName(string shortName) => Array.Find(acts, a => a.shortActName == shortName);

    /// <summary>Returns the scene of the first act that has it, or null.</summary>
    public SceneData GetScene(string sceneName)
    {
        foreach (var act in acts)
            if (act.sceneLookup.TryGetValue(sceneName, out var scene)) return scene;
        return null;
    }
}
