namespace Clv;

/// <summary>The open cabin, as the pointer sees it: one points at the air in a room, and means its floor.</summary>
public class TugboatCabinTrigger : MarkerTrigger
{
    const float Ceiling = 3.3f;
    const string Lowest = "Floor";

    public override Vector3 FilterPoint(Vector3 p)
    {
        p.Y = MathF.Min(p.Y, Ceiling);
        // In the middle there are stairs and a landing; where there are none, one means the way beside them.
        return Below(p with { X = 0 }, out var ground) && ground.Node.name != Lowest || Below(p, out ground) ? ground.Point : p;
    }

    static bool Below(Vector3 p, out RayHit ground) => Physics.Raycast(p, -Axis.Up, out ground, mask: 1 << PlatformGround.groundLayer);
}
