namespace Clv;

/// <summary>Keeps the light on this node while it moves.</summary>
public class ExchangeDinghyFlashlightDynamic : ExchangeDinghyFlashlightVolume
{
    protected override void Update() => UpdateCollider();

    protected override void Aim(Vector3 point)
    {
        Flashlight.flashlightMode = ExchangeDinghyFlashlightMode.Dynamic;
        Flashlight.dynamicTarget = node;
    }
}
