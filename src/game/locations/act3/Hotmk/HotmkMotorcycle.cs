namespace Clv;

/// <summary>The motorcycle at the end of the road, with its engine running. It turns round while the player character is on the other side of the hall.</summary>
public class HotmkMotorcycle : IdlingVehicle
{
    protected override float ShakeAmplitude => 0.01f;

    protected override void LateUpdate()
    {
        base.LateUpdate();
        HotmkTruck.TurnToViewSide(body.Parent);
    }
}
