namespace Clv;

/// <summary>Something that moves: the light goes with it.</summary>
public class ExchangeDinghyFlashlightDynamic : ExchangeDinghyFlashlightVolume
{
    protected override void Update() => CutOff();

    protected override void Aim(Vector3 point)
    {
        Flashlight.flashlightMode = ExchangeDinghyFlashlightMode.Dynamic;
        Flashlight.dynamicTarget = node;
    }
}
