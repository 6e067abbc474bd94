namespace Clv;

// Speed of the beam, and the trails of a moving camera.
public partial class ZaveriSimulation
{
    const float SlowBeamScale = 0.01f, SlowBeamSpeed = 0.2f;
    /// <summary>Smoothing time in seconds while the beam slows down.</summary>
    const float SlowdownSmoothTime = 10;
    /// <summary>Smoothing time in seconds while the beam speeds up again.</summary>
    const float SpeedupSmoothTime = 1;
    /// <summary>Below this speed the camera counts as resting. In units or degrees per second.</summary>
    const float MaxRestSpeed = 0.1f;
    const float RestDuration = 0.2f;

    public bool suppressSlowdown;
    /// <summary>Seconds without a click, a tap or a pressed button after which the beam slows down.</summary>
    public float delayBeforeSlowdown = 10;
    /// <summary>0 at full speed, 1 at the slowest. The timer counts the seconds of <see cref="delayBeforeSlowdown"/>.</summary>
    public float slowdown, targetSlowdown, slowdownDelayTimer;
    float slowdownVelocity;

    bool suppressAutoClear, hasCleared;
    float idleTimeout;
    Vector3 lastCameraPosition, lastCameraForward, lastCameraUp;
    float lastCameraFov;

    public void Speedup() => targetSlowdown = 0;
    public void Slowdown() => targetSlowdown = 1;

    void UpdateSlowdown()
    {
        slowdownDelayTimer = Motion.MoveTowards(slowdownDelayTimer, delayBeforeSlowdown, Clock.Delta);
        if (Devices.Mouse.Left.WentDown || InputManager.main.AnyButtonPressed()) slowdownDelayTimer = 0;
        if (suppressSlowdown || slowdownDelayTimer < delayBeforeSlowdown) targetSlowdown = 0;
        else if (targetSlowdown == 0 && slowdown < 0.01f) targetSlowdown = 1;
        slowdown = Maths.DampedSpring(slowdown, targetSlowdown, ref slowdownVelocity, targetSlowdown > 0 ? SlowdownSmoothTime : SpeedupSmoothTime);

        ZaveriDisplay.main.beamScale = Lerp.Linear(defaultBeamScale, SlowBeamScale, slowdown);
        ZaveriDisplay.main.beamSpeed = Lerp.Linear(defaultBeamSpeed, SlowBeamSpeed, slowdown);
    }

    /// <summary>Clears the trails of the camera when it has come to rest.</summary>
    void ClearGhostingAtRest()
    {
        if (IsCameraMoving())
        {
            idleTimeout = 0;
            hasCleared = false;
        }
        idleTimeout += Clock.Delta;
        if (idleTimeout <= RestDuration || hasCleared) return;
        ZaveriDisplay.main.ClearGhosting();
        hasCleared = true;
    }

    bool IsCameraMoving()
    {
        if (Clock.Delta == 0) return false;
        var cameraNode = simulationCamera.node;
        float maxMovement = MaxRestSpeed * Clock.Delta;
        return Vector3.Distance(cameraNode.Position, lastCameraPosition) > maxMovement
            || Rotations.Angle(cameraNode.Forward, lastCameraForward) > maxMovement
            || Rotations.Angle(cameraNode.Up, lastCameraUp) > maxMovement
            || MathF.Abs(simulationCamera.fieldOfView - lastCameraFov) > maxMovement;
    }

    void StoreCameraState()
    {
        var cameraNode = simulationCamera.node;
        (lastCameraPosition, lastCameraForward, lastCameraUp, lastCameraFov) = (cameraNode.Position, cameraNode.Forward, cameraNode.Up, simulationCamera.fieldOfView);
    }
}
