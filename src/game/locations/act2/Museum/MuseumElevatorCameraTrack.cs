namespace Clv;

/// <summary>Keeps the platform in view.</summary>
public class MuseumElevatorCameraTrack : VexelBehavior
{
    public Node platform;

    protected override void LateUpdate() => node.LookAt(platform.Position);
}
