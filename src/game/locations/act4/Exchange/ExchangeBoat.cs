namespace Clv;

/// <summary>A boat that runs along a recorded course, from 0 to 1. It leans back when it is fast, rocks, and drifts where it stops.</summary>
public class ExchangeBoat : VexelBehavior
{
    const float MotorTurn = 45, FullRudder = 30, YawOfRudder = 2.5f, RollTime = 1.3333334f;
    const float Slowest = 0.25f, Slow = 0.5f, Still = 0.025f, DriftTime = 2;

    public Renderer wake;
    /// <summary>Holds the clip "Route", which moves the three markers: place and heading, rudder, and by its height the throttle.</summary>
    public ClipPlayer route;
    public Node routeTarget, rudderTarget, throttleTarget;
    /// <summary>The whole boat, which drifts; its hull, which rocks; and what rides on that and stays level.</summary>
    public Node rootTransform, wobbleTransform, wobbleInverseTransform;
    public Node motorPivot, motorCover;
    /// <summary>Degrees.</summary>
    public Vector2 rudderRange;
    public float wobbleSpeed, wobbleAmplitude, wobbleMax, wobbleMarinerDelay, bobAmplitude;
    public float minSpeed, maxSpeed, acceleration, routeSpeedFactor, routeLengthFactor;
    public float idleDriftSpeed, idleDriftAmplitude, idleSpinSpeed, idleSpinAmpltiude, driftOffset, maxTilt;
    /// <summary>Neither drifts nor brakes before its goal.</summary>
    public bool noDrift;

    public float tilt, wobble, wobbleMariner;
    /// <summary>From -1 to 1.</summary>
    public float rudder;
    public float speed, targetSpeed, finalSpeed, speedNorm;
    public float location, drift;
    public bool stop, dock, endpoint;
    public float endpointLocation;
    public Action endpointAction;

    ClipState course;
    float speedVelocity, locationVelocity, driftVelocity;

    protected override void Create()
    {
        course = route.GetRequiredClip("Route");
        (course.enabled, course.speed, course.normalizedTime) = (true, 0, 0);
        speed = minSpeed;
    }

    // ---- by name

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

    /// <summary>Goes there, forwards or backwards, and stays. What was to happen at the last goal never does.</summary>
    public virtual void SetEndpoint(float t, Action action) => (endpointLocation, endpoint, endpointAction, dock) = (t, true, action, false);

    public virtual void Dock(float t, Action action)
    {
        SetEndpoint(t, action);
        dock = true;
    }

    // ---- every frame

    protected override void Update()
    {
        double time = Clock.Time;
        float turns = MathF.Tau * wobbleSpeed;
        rudder = Math.Clamp(rudder, -1, 1);
        wobble = wobbleAmplitude * MathF.Sin(turns * time);
        wobbleMariner = wobbleAmplitude * MathF.Sin(turns * (time + wobbleMarinerDelay));
        UpdateTargetSpeed();
        UpdateFinalSpeed();
        bool slowing = Drive();
        speedNorm = (speed - minSpeed) / (maxSpeed - minSpeed);
        if (wake.Exists())
            foreach (var material in wake.Materials)
            {
                material.Set("_RouteTime", location);
                material.Set("_BoatSpeed", speedNorm);
            }
        ShakeMotor(time);
        Rock(time, turns);
        Drift(time, slowing);
    }

    /// <summary>Whether it brakes before its goal.</summary>
    bool Drive()
    {
        float wanted = finalSpeed, goal = location + speed * routeSpeedFactor;
        bool slowing = false;
        if (endpoint)
        {
            goal = endpointLocation;
            Arrive();
            float left = routeLengthFactor * MathF.Abs(endpointLocation - location) / MathF.Max(minSpeed, 1);
            if (!noDrift)
            {
                float share = Math.Clamp(left, Slowest, 1);
                wanted *= share;
                slowing = share < Slow;
                if (slowing) targetSpeed = 0;
            }
        }
        speed = Maths.AccelerateTowards(speed, wanted, ref speedVelocity, 1);
        location = Maths.AccelerateTowards(location, Math.Clamp(goal, 0, 1), ref locationVelocity, acceleration * routeSpeedFactor * (targetSpeed > 0 ? 4 : 1), MathF.Max(speed, 0) * routeSpeedFactor);
        course.normalizedTime = location;
        return slowing;
    }

    void Arrive()
    {
        // Who lies there already does not move any more, and may be off by a hair.
        if (locationVelocity == 0 && Maths.Approximately(location, endpointLocation)) location = endpointLocation;
        if (location != endpointLocation) return;
        var action = endpointAction;
        endpointAction = null;
        action?.Invoke();
    }

    void ShakeMotor(double time)
    {
        if (motorPivot.Exists()) motorPivot.LocalEuler = new Vector3(0, Math.Clamp(MotorTurn * rudder, rudderRange.X, rudderRange.Y), 0);
        if (!motorCover.Exists()) return;
        double shake = MathF.PI * 16 * time;
        motorCover.LocalEuler = new Vector3(MathF.Sin(shake), 0, MathF.Cos(shake)) / 2;
        motorCover.LocalPosition = motorCover.LocalPosition with { Y = 0.005f * MathF.Sin(shake * (1 + Math.Clamp(speedNorm, 0, 1))) };
    }

    void Rock(double time, float turns)
    {
        tilt = -Math.Clamp(speed, 0, maxTilt);
        float roll = MathF.Cos(turns * time / RollTime);
        wobbleTransform.LocalEuler = new Vector3(wobbleAmplitude * roll * wobbleMax + tilt, YawOfRudder * rudder * speed, wobbleMax * wobble);
        var bob = bobAmplitude * MathF.Cos(turns * time) * Axis.Up;
        wobbleTransform.LocalPosition = bob;
        if (!wobbleInverseTransform.Exists()) return;
        wobbleInverseTransform.LocalRotation = Quaternion.Inverse(wobbleTransform.LocalRotation);
        wobbleInverseTransform.LocalPosition = -bob;
    }

    void Drift(double time, bool slowing)
    {
        float wanted = !dock && !noDrift && (slowing || speed < Still) ? 1 : 0;
        drift = Maths.DampedSpring(drift, wanted, ref driftVelocity, DriftTime);
        double phase = time * idleDriftSpeed + driftOffset;
        float far = drift * idleDriftAmplitude;
        rootTransform.LocalPosition = new Vector3(far * MathF.Sin(phase), rootTransform.LocalPosition.Y, far * MathF.Cos(phase));
        rootTransform.LocalEuler = rootTransform.LocalEuler with { Y = drift * idleSpinAmpltiude * MathF.Sin(time * idleSpinSpeed) };
    }

    protected override void LateUpdate()
    {
        node.SetPositionAndRotation(routeTarget.Position, routeTarget.Rotation);
        rudder = Rotations.Angle(routeTarget.Forward, rudderTarget.Forward) / FullRudder;
        if (Vector3.Dot(rudderTarget.Forward, routeTarget.Right) > 0) rudder = -rudder;
    }

    public virtual void UpdateTargetSpeed() => targetSpeed = GameStateManager.paused ? 0 : throttleTarget.LocalPosition.Y;

    public virtual void UpdateFinalSpeed() =>
        finalSpeed = stop || GameStateManager.paused ? 0 : minSpeed + (maxSpeed - minSpeed) * Math.Clamp(targetSpeed, 0, 1);
}
