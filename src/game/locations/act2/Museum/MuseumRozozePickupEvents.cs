namespace Clv;

/// <summary>Passes the clip events of the swooping Rozoze on to <see cref="MuseumRozozePickup"/>.</summary>
public class MuseumRozozePickupEvents : VexelBehavior
{
    public MuseumRozozePickup pickup;

    public void OnLightning() => pickup.OnLightning();
    public void OnPickupHound() => pickup.OnPickupHound();
    public void OnPickupRavida() => pickup.OnPickupRavida();
    public void OnPickupDuvo() => pickup.OnPickupDuvo();
    public void OnPickupRaverav() => pickup.OnPickupRaverav();
    public void OnPickupEnd() => pickup.OnPickupEnd();
}
