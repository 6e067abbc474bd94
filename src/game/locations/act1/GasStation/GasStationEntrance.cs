namespace Clv;

/// <summary>The door down, and the stairs up: whoever walks into it changes level.</summary>
public class GasStationEntrance : PresenceVolume
{
    /// <summary>Below this height one is in the basement.</summary>
    const float Basement = -1;
    const float NearEnoughToFollow = 3;

    Node waypointEntrance, waypointBasement, staircase, entrance, actor;

    static bool Below => Marker.main.follower.node.Position.Y < Basement;

    protected override void Start()
    {
        waypointEntrance = Find("/WaypointEntrance");
        waypointBasement = Find("/WaypointBasement");
        staircase = Find("/GasStationStaircase");
        entrance = Find("/GasStationEntrance");
        actor = Find("/GasStationCameraRig/Actor");
    }

    protected override void Update()
    {
        if (!havePlayer || Marker.main.locked) return;
        if (GasStationRavida.main.lampEnabled) GasStationRavida.main.LampOff();
        bool up = Below;
        var way = up ? staircase : entrance;
        if (Vector3.Distance(way.Position, actor.Position) >= NearEnoughToFollow) return;
        // Wherever he was going: now he goes through.
        Marker.main.Drop(way.Position, true);
        Marker.main.Lock();
        GasStation.main.BeginPassage();
        if (up) GasStation.main.ToSurface();
        else GasStation.main.ToBasement();
        Run(up ? WarpUp() : WarpDown());
        GasStation.main.entranceGlowTarget = 0;
    }

    IEnumerator<Wait> WarpDown()
    {
        EventManager.TriggerEvent("companions-wait-with-joseph");
        EventManager.TriggerEvent("enter-gas-station-basement");
        yield return Wait.Seconds(1);
        Marker.main.Warp(waypointBasement);
    }

    IEnumerator<Wait> WarpUp()
    {
        EventManager.TriggerEvent("exit-gas-station-basement");
        yield return Wait.Seconds(3);
        Marker.main.Warp(waypointEntrance);
        EventManager.TriggerEvent("companions-follow-ravida");
    }

    public void OnPointerEnter() => GasStation.main.EntranceGlowFocus();
    public void OnPointerExit() => GasStation.main.EntranceGlowBlur();
    public void OnPointerRelease() => Marker.main.Drop((Below ? staircase : entrance).Position, false, false);
}
