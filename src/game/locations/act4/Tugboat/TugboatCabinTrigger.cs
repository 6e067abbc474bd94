namespace Clv;

/// <summary>Moves presses into the open cabin down to its floor or stairs. The pointer hits an upright plane in the middle of the room, usually above the floor.</summary>
public class TugboatCabinTrigger : MarkerTrigger
{
    const float CeilingHeight = 3.3f;
    const string FloorName = "Floor";

    public override Vector3 FilterPoint(Vector3 p)
    {
        p.Y = MathF.Min(p.Y, CeilingHeight);
        // Stairs and landing run along the centre line. Where only the floor is below it, the pressed x counts, because there is a path on either side.
        return RaycastDown(p with { X = 0 }, out var ground) && ground.Node.name != FloorName || RaycastDown(p, out ground) ? ground.Point : p;
    }

    static bool RaycastDown(Vector3 p, out RayHit ground) => Physics.Raycast(p, -Axis.Up, out ground, mask: 1 << PlatformGround.groundLayer);
}
