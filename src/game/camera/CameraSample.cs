namespace Clv;

/// <summary>What the camera shall show.</summary>
public sealed class CameraSample
{
    public float fieldOfView;
    public Vector3 focalPoint, cameraPosition;
}
