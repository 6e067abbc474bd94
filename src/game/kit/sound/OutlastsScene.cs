namespace Clv;

/// <summary>Lets the node's sound ring on while the next scene begins. For nodes that have no parent.</summary>
public class OutlastsScene : VexelBehavior
{
    protected override void Create() => node.kept = true;

    protected override void Update()
    {
        if (!myAudioSource.isPlaying) node.Destroy();
    }
}
