namespace Clv;

/// <summary>Keeps the light on the selected point while the boat passes.</summary>
public class ExchangeDinghyFlashlightAbsolute : ExchangeDinghyFlashlightVolume
{
    protected override void Update() => UpdateCollider();

    protected override void Aim(Vector3 point)
    {
        Flashlight.flashlightMode = ExchangeDinghyFlashlightMode.Absolute;
        Flashlight.target.Position = point;
    }
}
