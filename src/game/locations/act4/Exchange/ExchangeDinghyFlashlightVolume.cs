namespace Clv;

/// <summary>A target for the flashlight. The player selects it by pressing it, by dragging across it, or with the stick.</summary>
public abstract class ExchangeDinghyFlashlightVolume : VexelBehavior
{
    protected static ExchangeDinghyFlashlight Flashlight => ExchangeDinghyFlashlight.main;

    protected abstract void Aim(Vector3 point);

    protected static bool CanAim => !DialogManager.main.dialogRunning;

    public void OnTap()
    {
        if (CanAim) Aim(Pointer.GetWorldPoint());
    }

    public void OnPointerOver()
    {
        if (Pointer.pressed) OnTap();
    }

    public void OnStickStay()
    {
        if (CanAim) Aim(Stick.main.position);
    }

    /// <summary>Disables the collider behind the boat, so that it doesn't block targets beyond it.</summary>
    protected void UpdateCollider() => myCollider.enabled = !Flashlight.IsBehind(node.Position);
}
