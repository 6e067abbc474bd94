namespace Clv;

/// <summary>Something in the scene at which one can point with the flashlight, by a tap, by dragging over it, or with the stick.</summary>
public abstract class ExchangeDinghyFlashlightVolume : VexelBehavior
{
    protected static ExchangeDinghyFlashlight Flashlight => ExchangeDinghyFlashlight.main;

    protected abstract void Aim(Vector3 point);

    protected static bool Listens => !DialogManager.main.dialogRunning;

    public void OnTap()
    {
        if (Listens) Aim(Pointer.GetWorldPoint());
    }

    public void OnPointerOver()
    {
        if (Pointer.pressed) OnTap();
    }

    public void OnStickStay()
    {
        if (Listens) Aim(Stick.main.position);
    }

    /// <summary>Behind the boat one sees only the backs of things, and means what lies beyond them.</summary>
    protected void CutOff() => myCollider.enabled = !Flashlight.IsBehind(node.Position);
}
