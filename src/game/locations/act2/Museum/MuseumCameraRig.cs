namespace Clv;

/// <summary>Moves the marker and the camera helpers to a position at once, and sets up camera and elevator for a floor.</summary>
public class MuseumCameraRig : VexelBehavior
{
    /// <summary>Height of the elevator's camera in metres, while the platform is on the lower and on the upper floor.</summary>
    public const float LowerHeight = 35, UpperHeight = 10;

    [Singleton] public static MuseumCameraRig main;

    public CameraRig rig;

    protected override void Create()
    {
        rig = Get<CameraRig>();
    }

    public void SetUpper()
    {
        MuseumElevator.main.SnapToUpper();
        SetFloor(UpperHeight, 1);
    }

    public void SetLower()
    {
        MuseumElevator.main.SnapToLower();
        SetFloor(LowerHeight, 0);
    }

    void SetFloor(float height, float topWeight)
    {
        var elevatorCamera = Find("Elevator");
        elevatorCamera.Position = elevatorCamera.Position with { Y = height };
        rig.controls["Top"].weight = topWeight;
    }

    public void SnapTo(Node destination)
    {
        Marker.main.node.Position = destination.Position;
        Find("PlayerPivot").Position = destination.Position;
        Find("PlayerPivot").Get<MuseumRadialClamp>().Step();
        foreach (string pivotName in (string[])["ActorPivot", "ActorPivotTop"])
        {
            Find(pivotName).Position = destination.Position;
            Find(pivotName).Get<CameraActor>().SnapToTarget();
        }
        Find("MuseumCameraPivot").Get<MuseumCameraPivot>().Step();
        Find("MuseumCameraPivotTop").Get<MuseumCameraPivot>().Step();
        Find("MuseumCameraPivot/Central/Elevation").Get<MuseumCameraElevation>().SnapToTarget();
    }
}
