namespace Clv;

/// <summary>Lets the node's sound play to its end while the next scene starts. For nodes without a parent.</summary>
public class PersistsUntilSilent : VexelBehavior
{
    string originScene;

    /// <summary>Whether a sound of a previous scene can still be heard.</summary>
    public static bool IsAnyAudible => Listener.Volume > 0 && Stage.FindAll<PersistsUntilSilent>().Exists(o => o.originScene != Stage.SceneName && o.myAudioSource.IsPlaying);

    protected override void Create()
    {
        node.persistent = true;
        originScene = Stage.SceneName;
        // The next scene may look for a node of its own with the same name.
        node.name += " of " + originScene;
    }

    protected override void Update()
    {
        if (!myAudioSource.IsPlaying) node.Destroy();
    }
}
