namespace Clv;

/// <summary>The turning night sky. Follows the camera, so that it always looks equally far away.</summary>
public class MuseumParkingSky : VexelBehavior
{
    public Node yaw;
    /// <summary>In degrees per second.</summary>
    public float yawSpeed = 1;

    protected override void LateUpdate()
    {
        yaw.LocalEuler = new Vector3(0, 0, Clock.Cycle(yawSpeed));
        if (Camera.Main is { } camera) node.Position = camera.node.Position;
    }
}
