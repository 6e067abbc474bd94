namespace Clv;

/// <summary>The door to the basement, or the stairs up from it. A player character who walks in changes the level.</summary>
public class GasStationEntrance : PresenceVolume
{
    /// <summary>If the camera holds a framing, it has to be closer than this to the door or the stairs before the level changes, in metres.</summary>
    const float NearEnoughToFollow = 3;

    static Vector3 Way => (GasStation.IsInBasement ? GasStation.main.staircase : GasStation.main.entrance).Position;

    protected override void Update()
    {
        if (!havePlayer || Marker.main.locked) return;
        if (GasStationRavida.main.lampEnabled) GasStationRavida.main.LampOff();
        var view = GasStationCameraRig.main.cameraActor;
        if (view.holdsFraming && Vector3.Distance(Way, view.node.Position) >= NearEnoughToFollow) return;
        StartCoroutine(GasStation.main.ChangeLevel(1));
    }

    public void OnPointerEnter() => GasStation.main.EntranceGlowFocus();
    public void OnPointerExit() => GasStation.main.EntranceGlowBlur();
    public void OnPointerRelease() => Marker.main.Drop(Way);
    public void OnTap() => Marker.main.Drop(Way);
}
