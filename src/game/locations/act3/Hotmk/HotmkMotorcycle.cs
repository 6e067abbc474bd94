namespace Clv;

/// <summary>The motorcycle at the end of the road, with its engine running. It turns round when the camera looks from the other side.</summary>
public class HotmkMotorcycle : IdlingVehicle
{
    protected override float ShakeAmplitude => 0.01f;

    protected override void LateUpdate()
    {
        base.LateUpdate();
        HotmkTruck.TurnToViewSide(body.Parent);
    }
}
