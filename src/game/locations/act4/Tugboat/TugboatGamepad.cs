namespace Clv;

/// <summary>On deck the stick follows the rail, as the view does; in the cabin it follows whatever way there is.</summary>
public class TugboatGamepad : VexelBehavior
{
    const float Coast = 0.25f;

    public static TugboatGamepad main;

    /// <summary>The one in which the player stands.</summary>
    public TugboatRail rail;

    static TugboatCameraRig Rig => TugboatCameraRig.main;

    protected override void Create() => main = this;

    protected override void Update()
    {
        if (!Gamepad.enabled || !Stick.main.Exists() || !Marker.main.Exists() || InputManager.main.escaped || InputManager.main.locked) return;
        if (!TugboatStaging.main.interior) Follow(Rig.playerClamped.Position, AlongDeck);
        else if (rail.Exists()) Follow(Rig.player.Position, AlongRail);
        else Stick.main.mode = StickMode.WorldMarker;
    }

    /// <summary>Puts the marker where the stick points from here.</summary>
    void Follow(Vector3 from, Func<Vector3, Vector2, float, Vector3> ahead)
    {
        var (stick, marker) = (Stick.main, Marker.main);
        stick.mode = StickMode.Manual;
        switch (stick.state)
        {
            case StickState.Start:
                marker.Lift(false, Stick.MarkerId);
                break;
            case StickState.Move:
                marker.Move(Walked(ahead(from, stick.offset, marker.followerMaxSpeed)), false, true, Stick.MarkerId);
                break;
            case StickState.Stop:
                marker.Move(TugboatStaging.main.interior ? Walked(ahead(from, stick.offset, Coast)) : marker.followerPosition + marker.followerForward * Coast, false, true, Stick.MarkerId);
                marker.Drop(true, false, Stick.MarkerId);
                break;
        }
    }

    Vector3 AlongDeck(Vector3 from, Vector2 stick, float distance) => from - (Rig.playerClamped.Right * stick.X + Rig.playerClamped.Forward * stick.Y) * distance;

    Vector3 AlongRail(Vector3 from, Vector2 stick, float distance)
    {
        var aside = stick * (Vector2.One - rail.direction);
        return rail.Offset(from, Vector2.Dot(rail.direction, stick) * distance) - (Rig.playerClamped.Right * aside.X + Rig.playerClamped.Forward * aside.Y) * distance;
    }

    /// <summary>People walk on the boat's still twin.</summary>
    static Vector3 Walked(Vector3 seen) => Marker.main.platform.OrNull()?.platform.OrNull()?.PointToNavigationSpace(seen) ?? seen;
}
