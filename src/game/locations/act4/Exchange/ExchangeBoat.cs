namespace Clv;

/// <summary>A boat that follows a recorded route. It pitches back with its speed, rocks on the waves, and can drift where it stops.</summary>
public class ExchangeBoat : VexelBehavior
{
    /// <summary>Angle of the motor at full rudder, in degrees, before <see cref="rudderRange"/> limits it.</summary>
    const float FullMotorAngle = 45;
    /// <summary>Angle between rudder and route that counts as full rudder, in degrees.</summary>
    const float FullRudderAngle = 30;
    /// <summary>Degrees that the hull yaws at full rudder, per unit of speed.</summary>
    const float RudderYaw = 2.5f;
    /// <summary>Period of pitching, as a multiple of the period of rolling.</summary>
    const float PitchPeriodFactor = 1.3333334f;
    /// <summary>Lowest fraction of its speed at which the boat approaches its endpoint.</summary>
    const float MinArrivalFactor = 0.25f;
    /// <summary>If the boat approaches an endpoint at less than this fraction of its speed, it changes its speed along the route more gently, and starts to drift unless it docks.</summary>
    const float SlowingThreshold = 0.5f;
    /// <summary>Below this speed the boat drifts, unless it docks.</summary>
    const float StandstillSpeed = 0.025f;
    /// <summary>Smoothing time of the drift, in seconds.</summary>
    const float DriftSmoothTime = 2;

    public Renderer wake;
    /// <summary>Plays "Route", a clip that moves three nodes: <see cref="routeTarget"/> gives position and heading, <see cref="rudderTarget"/> the direction of the rudder, and the height of <see cref="throttleTarget"/> the throttle.</summary>
    public ClipPlayer route;
    public Node routeTarget, rudderTarget, throttleTarget;
    /// <summary>The whole boat, which drifts; the hull, which rocks; and what stays level on the hull.</summary>
    public Node rootTransform, wobbleTransform, wobbleInverseTransform;
    public Node motorPivot, motorCover;
    /// <summary>Limits of the motor's angle, in degrees.</summary>
    public Vector2 rudderRange;
    public float wobbleSpeed, wobbleAmplitude, wobbleMax, wobbleMarinerDelay, bobAmplitude;
    public float minSpeed, maxSpeed, acceleration, routeSpeedFactor, routeLengthFactor;
    public float idleDriftSpeed, idleDriftAmplitude, idleSpinSpeed, idleSpinAmpltiude, driftOffset, maxTilt;
    /// <summary>Prevents drifting, and slowing down before the endpoint.</summary>
    public bool noDrift;

    public float tilt, wobble, wobbleMariner;
    /// <summary>Full rudder is -1 or 1.</summary>
    public float rudder;
    public float speed, targetSpeed, finalSpeed, speedNorm;
    public float location, drift;
    public bool stop, dock, endpoint;
    public float endpointLocation;
    public Action endpointAction;

    ClipState routeState;
    float speedVelocity, locationVelocity, driftVelocity;

    protected override void Create()
    {
        routeState = route.GetRequiredClip("Route");
        (routeState.Enabled, routeState.Speed, routeState.NormalizedTime) = (true, 0, 0);
        speed = minSpeed;
    }

    // ---- script methods

    public virtual void Go() => stop = false;
    public virtual void Stop() => stop = true;
    public virtual void EnableDrift() => noDrift = false;
    public virtual void DisableDrift() => noDrift = true;

    public virtual void SetLocation(float t)
    {
        endpoint = false;
        location = Math.Clamp(t, 0, 1);
        locationVelocity = 0;
    }

    /// <summary>Moves the boat to <paramref name="t"/> on the route, forwards or backwards, and runs <paramref name="action"/> on arrival. The action of a previous endpoint is dropped.</summary>
    public virtual void SetEndpoint(float t, Action action) => (endpointLocation, endpoint, endpointAction, dock) = (t, true, action, false);

    public virtual void Dock(float t, Action action)
    {
        SetEndpoint(t, action);
        dock = true;
    }

    // ---- update

    protected override void Update()
    {
        double time = Clock.Time;
        float angularSpeed = MathF.Tau * wobbleSpeed;
        rudder = Math.Clamp(rudder, -1, 1);
        wobble = wobbleAmplitude * MathF.Sin(angularSpeed * time);
        wobbleMariner = wobbleAmplitude * MathF.Sin(angularSpeed * (time + wobbleMarinerDelay));
        UpdateTargetSpeed();
        UpdateFinalSpeed();
        bool isSlowing = MoveAlongRoute();
        speedNorm = (speed - minSpeed) / (maxSpeed - minSpeed);
        if (wake.Exists())
            foreach (var material in wake.Materials)
            {
                material.Set("_RouteTime", location);
                material.Set("_BoatSpeed", speedNorm);
            }
        AnimateMotor(time);
        ApplyWobble(time, angularSpeed);
        ApplyDrift(time, isSlowing);
    }

    /// <summary>Moves the boat along its route. Returns whether it is slowing down before its endpoint.</summary>
    bool MoveAlongRoute()
    {
        float desiredSpeed = finalSpeed, targetLocation = location + speed * routeSpeedFactor;
        bool isSlowing = false;
        if (endpoint)
        {
            targetLocation = endpointLocation;
            CheckArrival();
            float scaledDistance = routeLengthFactor * MathF.Abs(endpointLocation - location) / MathF.Max(minSpeed, 1);
            if (!noDrift)
            {
                float arrivalFactor = Math.Clamp(scaledDistance, MinArrivalFactor, 1);
                desiredSpeed *= arrivalFactor;
                isSlowing = arrivalFactor < SlowingThreshold;
                if (isSlowing) targetSpeed = 0;
            }
        }
        speed = Maths.AccelerateTowards(speed, desiredSpeed, ref speedVelocity, 1);
        location = Maths.AccelerateTowards(location, Math.Clamp(targetLocation, 0, 1), ref locationVelocity, acceleration * routeSpeedFactor * (targetSpeed > 0 ? 4 : 1), MathF.Max(speed, 0) * routeSpeedFactor);
        routeState.NormalizedTime = location;
        return isSlowing;
    }

    void CheckArrival()
    {
        // A boat that already lies there doesn't move, so it would keep a rounding error and never arrive.
        if (locationVelocity == 0 && Maths.Approximately(location, endpointLocation)) location = endpointLocation;
        if (location != endpointLocation) return;
        var action = endpointAction;
        endpointAction = null;
        action?.Invoke();
    }

    void AnimateMotor(double time)
    {
        if (motorPivot.Exists()) motorPivot.LocalEuler = new Vector3(0, Math.Clamp(FullMotorAngle * rudder, rudderRange.X, rudderRange.Y), 0);
        if (!motorCover.Exists()) return;
        double shake = MathF.PI * 16 * time;
        motorCover.LocalEuler = new Vector3(MathF.Sin(shake), 0, MathF.Cos(shake)) / 2;
        motorCover.LocalPosition = motorCover.LocalPosition with { Y = 0.005f * MathF.Sin(shake * (1 + Math.Clamp(speedNorm, 0, 1))) };
    }

    void ApplyWobble(double time, float angularSpeed)
    {
        tilt = -Math.Clamp(speed, 0, maxTilt);
        float pitch = MathF.Cos(angularSpeed * time / PitchPeriodFactor);
        wobbleTransform.LocalEuler = new Vector3(wobbleAmplitude * pitch * wobbleMax + tilt, RudderYaw * rudder * speed, wobbleMax * wobble);
        var bob = bobAmplitude * MathF.Cos(angularSpeed * time) * Axis.Up;
        wobbleTransform.LocalPosition = bob;
        if (!wobbleInverseTransform.Exists()) return;
        wobbleInverseTransform.LocalRotation = Quaternion.Inverse(wobbleTransform.LocalRotation);
        wobbleInverseTransform.LocalPosition = -bob;
    }

    void ApplyDrift(double time, bool isSlowing)
    {
        float targetDrift = !dock && !noDrift && (isSlowing || speed < StandstillSpeed) ? 1 : 0;
        drift = Maths.DampedSpring(drift, targetDrift, ref driftVelocity, DriftSmoothTime);
        double phase = time * idleDriftSpeed + driftOffset;
        float radius = drift * idleDriftAmplitude;
        rootTransform.LocalPosition = new Vector3(radius * MathF.Sin(phase), rootTransform.LocalPosition.Y, radius * MathF.Cos(phase));
        rootTransform.LocalEuler = rootTransform.LocalEuler with { Y = drift * idleSpinAmpltiude * MathF.Sin(time * idleSpinSpeed) };
    }

    protected override void LateUpdate()
    {
        node.SetPositionAndRotation(routeTarget.Position, routeTarget.Rotation);
        rudder = Rotations.Angle(routeTarget.Forward, rudderTarget.Forward) / FullRudderAngle;
        if (Vector3.Dot(rudderTarget.Forward, routeTarget.Right) > 0) rudder = -rudder;
    }

    public virtual void UpdateTargetSpeed() => targetSpeed = GameStateManager.paused ? 0 : throttleTarget.LocalPosition.Y;

    public virtual void UpdateFinalSpeed() =>
        finalSpeed = stop || GameStateManager.paused ? 0 : minSpeed + (maxSpeed - minSpeed) * Math.Clamp(targetSpeed, 0, 1);
}
