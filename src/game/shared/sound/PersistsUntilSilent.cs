namespace Clv;

/// <summary>Lets the node's sound ring on while the next scene begins. For nodes that have no parent.</summary>
public class PersistsUntilSilent : VexelBehavior
{
    string origin;

    /// <summary>True while something of the scene before can still be heard.</summary>
    public static bool IsAnyAudible => Listener.volume > 0 && Stage.All<PersistsUntilSilent>().Exists(o => o.origin != Stage.SceneName && o.myAudioSource.isPlaying);

    protected override void Create()
    {
        node.persistent = true;
        origin = Stage.SceneName;
        // The next scene may have a node of that name, and looks for its own.
        node.name += " of " + origin;
    }

    protected override void Update()
    {
        if (!myAudioSource.isPlaying) node.Destroy();
    }
}
