namespace Clv;

/// <summary>The truck, where the road ends.</summary>
public class HotmkTruck : WaitingTruck
{
    protected override float Shake => 0.01f;

    protected override void LateUpdate()
    {
        base.LateUpdate();
        ShowSide(body.Parent);
    }

    /// <summary>Turned about, when one looks from the other side.</summary>
    internal static void ShowSide(Node vehicle) =>
        vehicle.LocalEuler = new Vector3(0, HotmkCamera.main.player.OrNull()?.node.Position.Z < 0 ? 180 : 0, 0);
}
