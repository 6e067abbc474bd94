namespace Clv;

/// <summary>On the stairs the stick follows them, elsewhere the picture.</summary>
public class RestaurantGamepad : VexelBehavior
{
    const float Coast = 0.25f;
    /// <summary>The layer of what only a pointer can tap: a stick points past it.</summary>
    const int ForPointers = 1 << 21;

    public static RestaurantGamepad main;

    public RestaurantRail rail;

    protected override void Create() => main = this;

    protected override void Update()
    {
        if (!Gamepad.enabled || !Stick.main.Exists() || !Marker.main.Exists() || InputManager.main.escaped || InputManager.main.locked) return;
        var (stick, marker) = (Stick.main, Marker.main);
        stick.obstacleMask |= ForPointers;
        stick.mode = rail.Exists() ? StickMode.Manual : StickMode.ScreenMarker;
        if (!rail.Exists()) return;
        switch (stick.state)
        {
            case StickState.Start:
                marker.Lift(false, Stick.MarkerId);
                break;
            case StickState.Move:
                marker.Move(Ahead(stick.offset, marker.followerMaxSpeed), false, true, Stick.MarkerId);
                break;
            case StickState.Stop:
                marker.Move(Ahead(stick.offset, Coast), false, true, Stick.MarkerId);
                marker.Drop(true, false, Stick.MarkerId);
                break;
        }
    }

    /// <summary>Along the stairs as far as the stick points along them, and aside as far as it points across.</summary>
    Vector3 Ahead(Vector2 stick, float distance)
    {
        var across = stick * (Vector2.One - rail.direction);
        var lateral = -(node.Right * across.X + node.Forward * across.Y);
        return rail.Offset(Marker.main.followerPosition, Vector2.Dot(rail.direction, stick) * distance) + lateral * distance;
    }
}
