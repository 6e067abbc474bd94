namespace Clv;

/// <summary>Keeps looking at the platform.</summary>
public class MuseumElevatorCameraTrack : VexelBehavior
{
    public Node platform;

    protected override void LateUpdate() => node.LookAt(platform.Position);
}
