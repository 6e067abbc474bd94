namespace Clv;

/// <summary>Whoever points at the house means the place that is there now, however far it has swayed: where the look meets the middle of the house.</summary>
public class RestaurantFloor : MarkerTrigger
{
    public override Vector3 FinalizePoint(Vector3 p)
    {
        var eye = Camera.Main.node.Position;
        var look = p - eye;
        if (look.Z < 0) p = eye - look * (eye.Z / look.Z);
        // The stick starts from where somebody stands, and knows nothing of the sway.
        return FilterPoint(Stick.inUse ? p : RestaurantSway.main.ToRestPosition(p));
    }
}
