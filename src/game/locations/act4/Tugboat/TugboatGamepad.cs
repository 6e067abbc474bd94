namespace Clv;

/// <summary>Moves the marker by gamepad: along the rail on deck, and along a <see cref="TugboatRail"/> or freely in the cabin.</summary>
public class TugboatGamepad : VexelBehavior
{
    /// <summary>Maximum distance that the character still walks when the stick is released, in metres.</summary>
    const float StopDistance = 0.25f;

    public static TugboatGamepad main;

    /// <summary>The rail in whose trigger the player character stands.</summary>
    public TugboatRail rail;

    static TugboatCameraRig Rig => TugboatCameraRig.main;

    protected override void Create() => main = this;

    protected override void Update()
    {
        if (!Gamepad.enabled || !Stick.main.Exists() || !Marker.main.Exists() || InputManager.main.escaped || InputManager.main.locked) return;
        if (!TugboatStaging.main.interior) MoveMarker(Rig.playerClamped.Position, MoveAlongDeck);
        else if (rail.Exists()) MoveMarker(Rig.player.Position, MoveAlongRail);
        else Stick.main.mode = StickMode.WorldMarker;
    }

    /// <summary>Moves the marker to the point that the stick indicates. On release, drops it a short distance ahead.</summary>
    void MoveMarker(Vector3 from, Func<Vector3, Vector2, float, Vector3> getTarget)
    {
        var (stick, marker) = (Stick.main, Marker.main);
        stick.mode = StickMode.Manual;
        switch (stick.state)
        {
            case StickState.Start:
                marker.Lift(false, Stick.MarkerId);
                break;
            case StickState.Move:
                marker.Move(ToNavigationSpace(getTarget(from, stick.offset, marker.followerMaxSpeed)), false, true, Stick.MarkerId);
                break;
            case StickState.Stop:
                marker.Move(TugboatStaging.main.interior ? ToNavigationSpace(getTarget(from, stick.offset, StopDistance)) : marker.followerPosition + marker.followerForward * StopDistance, false, true, Stick.MarkerId);
                marker.Drop(true, false, Stick.MarkerId);
                break;
        }
    }

    Vector3 MoveAlongDeck(Vector3 from, Vector2 stick, float distance) => from - (Rig.playerClamped.Right * stick.X + Rig.playerClamped.Forward * stick.Y) * distance;

    Vector3 MoveAlongRail(Vector3 from, Vector2 stick, float distance)
    {
        var sidewaysStick = stick * (Vector2.One - rail.direction);
        return rail.Offset(from, Vector2.Dot(rail.direction, stick) * distance) - (Rig.playerClamped.Right * sidewaysStick.X + Rig.playerClamped.Forward * sidewaysStick.Y) * distance;
    }

    /// <summary>Characters walk on a navigation mesh that does not rock with the boat.</summary>
    static Vector3 ToNavigationSpace(Vector3 point) => Marker.main.platform.OrNull()?.platform.OrNull()?.PointToNavigationSpace(point) ?? point;
}
