namespace Clv;

/// <summary>The door to the basement, or the stairs up from it. A player character who walks in changes the level.</summary>
public class GasStationEntrance : PresenceVolume
{
    /// <summary>If the camera holds a framing, the point that it follows has to be closer than this to the door or the stairs before the level changes, in metres.</summary>
    const float MaxCameraDistance = 3;

    static Vector3 PassagePosition => (GasStation.IsInBasement ? GasStation.main.staircase : GasStation.main.entrance).Position;

    protected override void Update()
    {
        if (!havePlayer || Marker.main.locked) return;
        if (GasStationRavida.main.lampEnabled) GasStationRavida.main.LampOff();
        var view = GasStationCameraRig.main.cameraActor;
        if (view.HoldsFraming && Vector3.Distance(PassagePosition, view.node.Position) >= MaxCameraDistance) return;
        StartCoroutine(GasStation.main.ChangeLevel(1));
    }

    public void OnPointerEnter() => GasStation.main.EntranceGlowFocus();
    public void OnPointerExit() => GasStation.main.EntranceGlowBlur();
    public void OnPointerRelease() => Marker.main.Drop(PassagePosition);
    public void OnTap() => Marker.main.Drop(PassagePosition);
}
