namespace Clv;

/// <summary>Ravida's truck at the end of the road.</summary>
public class HotmkTruck : WaitingTruck
{
    protected override float ShakeAmplitude => 0.01f;

    protected override void LateUpdate()
    {
        base.LateUpdate();
        TurnToViewSide(body.Parent);
    }

    /// <summary>Turns a vehicle round while the player character is on the other side of the hall.</summary>
    internal static void TurnToViewSide(Node vehicle) =>
        vehicle.LocalEuler = new Vector3(0, HotmkCamera.main.player.OrNull()?.node.Position.Z < 0 ? 180 : 0, 0);
}
