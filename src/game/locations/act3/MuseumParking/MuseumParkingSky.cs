namespace Clv;

/// <summary>Turns, while one looks. It is as far away from everywhere.</summary>
public class MuseumParkingSky : VexelBehavior
{
    public Node yaw;
    /// <summary>Degrees a second.</summary>
    public float yawSpeed = 1;

    protected override void LateUpdate()
    {
        yaw.LocalEuler = new Vector3(0, 0, Clock.Cycle(yawSpeed));
        if (Camera.Main is { } camera) node.Position = camera.node.Position;
    }
}
