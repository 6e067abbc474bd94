namespace Clv;

/// <summary>The blended view of a <see cref="CameraRig"/>.</summary>
public sealed class CameraSample
{
    public float fieldOfView;
    public Vector3 focalPoint, cameraPosition;
}
