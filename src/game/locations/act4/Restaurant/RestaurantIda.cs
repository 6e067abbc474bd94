namespace Clv;

/// <summary>Ida, the head waiter. She can carry a bag of leftovers.</summary>
public class RestaurantIda : VexelBehavior
{
    public Node togoBag;

    protected override void Start() => DisableTogo();

    public void EnableTogo() => togoBag.IsActive = true;
    public void DisableTogo() => togoBag.IsActive = false;
}
