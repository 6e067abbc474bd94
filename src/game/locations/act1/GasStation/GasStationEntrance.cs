namespace Clv;

/// <summary>The door down, or the stairs up: whoever walks into it changes level.</summary>
public class GasStationEntrance : PresenceVolume
{
    const float NearEnoughToFollow = 3;

    /// <summary>Where one goes in, and where one arrives.</summary>
    public Node entrance, staircase, waypointEntrance, waypointBasement;
    /// <summary>What the camera follows.</summary>
    public Node actor;

    static bool Below => Marker.main.followerPosition.Y < GasStation.Basement;
    Node Way => Below ? staircase : entrance;

    protected override void Update()
    {
        if (!havePlayer || Marker.main.locked) return;
        if (GasStationRavida.main.lampEnabled) GasStationRavida.main.LampOff();
        if (Vector3.Distance(Way.Position, actor.Position) >= NearEnoughToFollow) return;
        // Wherever he was going: now he goes through.
        Marker.main.Drop(Way.Position, true);
        Run(GasStation.main.Pass(Below ? waypointEntrance : waypointBasement));
    }

    public void OnPointerEnter() => GasStation.main.EntranceGlowFocus();
    public void OnPointerExit() => GasStation.main.EntranceGlowBlur();
    public void OnPointerRelease() => Marker.main.Drop(Way.Position, false, false);
}
