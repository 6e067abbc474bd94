namespace Clv;

/// <summary>Shows the bridge's railing on the side that is further away from the camera.</summary>
public class HotmkHighway : VexelBehavior
{
    public Node bridgeFront, bridgeBack;

    protected override void Update()
    {
        if (!HotmkCamera.main.player.Exists()) return;
        bool isSeenFromFront = HotmkCamera.main.player.node.Position.Z > 0;
        bridgeFront.IsActive = isSeenFromFront;
        bridgeBack.IsActive = !isSeenFromFront;
    }
}
