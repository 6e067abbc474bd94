namespace Clv;

/// <summary>On the stairs the stick follows them, elsewhere the picture.</summary>
public class RestaurantGamepad : VexelBehavior
{
    const float Coast = 0.25f, Step = 0.1f;
    /// <summary>The layer of what only a pointer can tap: a stick points past it.</summary>
    const int ForPointers = 1 << 21;

    public static RestaurantGamepad main;

    public RestaurantRail rail;
    /// <summary>Which way she has climbed last.</summary>
    bool up = true;
    float height;

    protected override void Create() => main = this;

    protected override void Update()
    {
        if (!Gamepad.enabled || !Stick.main.Exists() || !Marker.main.Exists() || InputManager.main.escaped || InputManager.main.locked) return;
        var (stick, marker) = (Stick.main, Marker.main);
        stick.obstacleMask |= ForPointers;
        stick.mode = rail.Exists() ? StickMode.Manual : StickMode.ScreenMarker;
        if (!rail.Exists()) return;
        FeelHeight(marker.followerPosition.Y);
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

    void FeelHeight(float now)
    {
        if (MathF.Abs(now - height) > Step) (up, height) = (now > height, now);
    }

    Vector3 Ahead(Vector2 stick, float distance)
    {
        var here = Marker.main.followerPosition;
        var aside = stick * (Vector2.One - rail.direction);
        var push = -(node.Right * aside.X + node.Forward * aside.Y);
        float along = Vector2.Dot(rail.direction, stick);
        if (rail.Along(here, push, up) is not { } climb) return rail.Offset(here, along * distance) + push * distance;
        return rail.Offset(here, (push.Length() > MathF.Abs(along) ? climb : along) * distance);
    }
}
