namespace Clv;

/// <summary>Waits on the ring with its engine on, and shows the same side from wherever one looks.</summary>
public class HotmkMotorcycle : IdlingVehicle
{
    protected override float Shake => 0.01f;

    protected override void LateUpdate()
    {
        base.LateUpdate();
        HotmkTruck.ShowSide(body.Parent);
    }
}
