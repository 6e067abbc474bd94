namespace Clv;

/// <summary>The light stays on what one has pointed at while the boat drives by.</summary>
public class ExchangeDinghyFlashlightAbsolute : ExchangeDinghyFlashlightVolume
{
    protected override void Update() => CutOff();

    protected override void Aim(Vector3 point)
    {
        Flashlight.flashlightMode = ExchangeDinghyFlashlightMode.Absolute;
        Flashlight.target.Position = point;
    }
}
