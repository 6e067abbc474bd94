namespace Clv;

/// <summary>Ground in the swaying house. Finds the point in the vertical plane at z 0 at which the player points, and converts it to the house at rest.</summary>
public class RestaurantFloor : MarkerTrigger
{
    public override Vector3 FinalizePoint(Vector3 p)
    {
        var cameraPosition = Camera.Main.node.Position;
        var viewDirection = p - cameraPosition;
        if (viewDirection.Z < 0) p = cameraPosition - viewDirection * (cameraPosition.Z / viewDirection.Z);
        // The stick starts from the player character's position, which ignores the sway.
        return FilterPoint(Stick.inUse ? p : RestaurantSway.main.ToRestPosition(p));
    }
}
