namespace Clv;

/// <summary>Speed of the beam, and the trails of a moving camera.</summary>
public partial class ZaveriSimulation
{
    const float SlowScale = 0.01f, SlowSpeed = 0.2f;
    /// <summary>Seconds in which the beam slows down, approximately.</summary>
    const float TiresIn = 10;
    /// <summary>Seconds in which it speeds up again, approximately.</summary>
    const float WakesIn = 1;
    /// <summary>Below this speed the camera counts as resting. In units or degrees per second.</summary>
    const float Stillness = 0.1f;
    const float Settles = 0.2f;

    public bool suppressSlowdown;
    /// <summary>Seconds without input.</summary>
    public float delayBeforeSlowdown = 10;
    /// <summary>0 at full speed, 1 at the slowest. The timer counts seconds without input.</summary>
    public float slowdown, targetSlowdown, slowdownDelayTimer;
    float slowdownVelocity;

    bool suppressAutoClear, hasCleared;
    float idleTimeout;
    Vector3 lastCameraPosition, lastCameraForward, lastCameraUp;
    float lastCameraFov;

    public void Speedup() => targetSlowdown = 0;
    public void Slowdown() => targetSlowdown = 1;

    void SlowDown()
    {
        slowdownDelayTimer = Motion.MoveTowards(slowdownDelayTimer, delayBeforeSlowdown, Clock.Delta);
        if (Devices.Mouse.left.WentDown || InputManager.main.AnyButtonPressed()) slowdownDelayTimer = 0;
        if (suppressSlowdown || slowdownDelayTimer < delayBeforeSlowdown) targetSlowdown = 0;
        else if (targetSlowdown == 0 && slowdown < 0.01f) targetSlowdown = 1;
        slowdown = Maths.DampedSpring(slowdown, targetSlowdown, ref slowdownVelocity, targetSlowdown > 0 ? TiresIn : WakesIn);

        ZaveriDisplay.main.beamScale = Lerp.Linear(defaultBeamScale, SlowScale, slowdown);
        ZaveriDisplay.main.beamSpeed = Lerp.Linear(defaultBeamSpeed, SlowSpeed, slowdown);
    }

    /// <summary>Clears the trails of the camera when it has come to rest.</summary>
    void ClearBehindTheCamera()
    {
        if (IsCameraMoving())
        {
            idleTimeout = 0;
            hasCleared = false;
        }
        idleTimeout += Clock.Delta;
        if (idleTimeout <= Settles || hasCleared) return;
        ZaveriDisplay.main.ClearGhosting();
        hasCleared = true;
    }

    bool IsCameraMoving()
    {
        if (Clock.Delta == 0) return false;
        var eye = simulationCamera.node;
        float most = Stillness * Clock.Delta;
        return Vector3.Distance(eye.Position, lastCameraPosition) > most
            || Rotations.Angle(eye.Forward, lastCameraForward) > most
            || Rotations.Angle(eye.Up, lastCameraUp) > most
            || MathF.Abs(simulationCamera.fieldOfView - lastCameraFov) > most;
    }

    void RememberTheCamera()
    {
        var eye = simulationCamera.node;
        (lastCameraPosition, lastCameraForward, lastCameraUp, lastCameraFov) = (eye.Position, eye.Forward, eye.Up, simulationCamera.fieldOfView);
    }
}
