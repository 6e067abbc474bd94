namespace Clv;

/// <summary>The bridge has its railing on the far side, wherever that is.</summary>
public class HotmkHighway : VexelBehavior
{
    public Node bridgeFront, bridgeBack;

    protected override void Update()
    {
        if (!HotmkCamera.main.player.Exists()) return;
        bool front = HotmkCamera.main.player.node.Position.Z > 0;
        bridgeFront.Active = front;
        bridgeBack.Active = !front;
    }
}
