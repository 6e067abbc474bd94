namespace Clv;

/// <summary>She waits at table, and wraps up what is left.</summary>
public class RestaurantIda : VexelBehavior
{
    public Node togoBag;

    protected override void Start() => DisableTogo();

    public void EnableTogo() => togoBag.Active = true;
    public void DisableTogo() => togoBag.Active = false;
}
