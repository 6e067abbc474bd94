namespace Clv;

/// <summary>All acts and their scenes.</summary>
public class Manifest
{
    public string version = "";
    public ActData[] acts = [];
    /// <summary>The acts that are played one after the other.</summary>
    public ActData[] actSequence = [];
    public readonly Dictionary<string, ActData> actLookup = [];

    public static Manifest Load(string json) => new();
    public void Init() { }
    public ActData GetAct(string actName) => actLookup[actName];
    public ActData GetActByShortName(string shortName) => Array.Find(acts, a => a.shortActName == shortName);
    /// <summary>In the first act that has it, or null.</summary>
    public SceneData GetScene(string sceneName) => acts.Select(a => a.sceneLookup.GetValueOrDefault(sceneName)).FirstOrDefault(s => s != null);
}
