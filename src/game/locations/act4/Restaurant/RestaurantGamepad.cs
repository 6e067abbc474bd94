namespace Clv;

/// <summary>On the stairs the stick moves the player character along them, elsewhere relative to the screen.</summary>
public class RestaurantGamepad : VexelBehavior
{
    /// <summary>Maximum distance that the player character still walks when the stick is released on the stairs, in metres.</summary>
    const float CoastDistance = 0.25f;
    /// <summary>Mask for the layer of objects that only pointers can press. The stick ignores them.</summary>
    const int PointerOnlyMask = 1 << 21;

    public static RestaurantGamepad main;

    public RestaurantRail rail;

    protected override void Create() => main = this;

    protected override void Update()
    {
        if (!Gamepad.enabled || !Stick.main.Exists() || !Marker.main.Exists() || InputManager.main.escaped || InputManager.main.locked) return;
        var (stick, marker) = (Stick.main, Marker.main);
        stick.obstacleMask |= PointerOnlyMask;
        stick.mode = rail.Exists() ? StickMode.Manual : StickMode.ScreenMarker;
        if (!rail.Exists()) return;
        switch (stick.state)
        {
            case StickState.Start:
                marker.Lift(false, Stick.MarkerId);
                break;
            case StickState.Move:
                marker.Move(GetDestination(stick.offset, marker.followerMaxSpeed), false, true, Stick.MarkerId);
                break;
            case StickState.Stop:
                marker.Move(GetDestination(stick.offset, CoastDistance), false, true, Stick.MarkerId);
                marker.Drop(true, false, Stick.MarkerId);
                break;
        }
    }

    /// <summary>Combines a step along the stairs with a step sideways, each in proportion to the stick's offset in that direction.</summary>
    Vector3 GetDestination(Vector2 stick, float distance)
    {
        var across = stick * (Vector2.One - rail.direction);
        var lateral = -(node.Right * across.X + node.Forward * across.Y);
        return rail.Offset(Marker.main.followerPosition, Vector2.Dot(rail.direction, stick) * distance) + lateral * distance;
    }
}
