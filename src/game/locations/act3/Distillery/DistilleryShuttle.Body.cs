namespace Clv;

// Wheels, body, suspension and headlights.
public partial class DistilleryShuttle
{
    /// <summary>Layer masks: the wheels' own ground, which the pointer never hits, and the floor below the shuttle.</summary>
    const int WheelGroundMask = 1 << PlatformGround.groundLayer, FloorMask = 1 << 3;
    const float ProbeHeight = 4;
    /// <summary>If the plane of the wheels is tilted further from the floor than this, in degrees, the floor's normal is used.</summary>
    const float MaxSurfaceAngle = 30;
    const float StoreyHeight = 2;
    /// <summary>Deflection of the suspension's normal that counts as 1 in <see cref="suspensionPitch"/> and <see cref="suspensionRoll"/>.</summary>
    const float TiltAtFullSway = 0.03f;

    public float bodyPitch, bodyPitchVelocity, bodyPitchTarget, bodyRoll;
    public float suspensionPitch, suspensionRoll;
    public Vector3 suspensionNormal, suspensionNormalVelocity;
    public float wheelRotation;
    public Vector3 surfaceForward = Axis.Forward, surfaceNormal = Axis.Up;
    public bool enableHeadlights = true;
    /// <summary>Brightness of the headlights, from 0 to 1.</summary>
    public float lights;
    public float wheelCircumference;
    public Vector3 backWheelLeftLastPos, backWheelRightLastPos;
    public float backWheelLeftTravelDistance, backWheelRightTravelDistance;
    Renderer beamRenderer, glowRenderer;

    // ---- wheels

    void ResetWheels()
    {
        PlaceWheels();
        backWheelLeftLastPos = backWheelLeft.Position;
        backWheelRightLastPos = backWheelRight.Position;
    }

    void PlaceWheels()
    {
        frontWheelLeft.LocalPosition = new(-axleExtent, wheelRadius, wheelExtent);
        frontWheelRight.LocalPosition = new(axleExtent, wheelRadius, wheelExtent);
        backWheelLeft.LocalPosition = new(-axleExtent, wheelRadius, -wheelExtent);
        backWheelRight.LocalPosition = new(axleExtent, wheelRadius, -wheelExtent);
    }

    /// <summary>Rotates the wheels. The travel of each rear wheel is measured separately, because in a bend the outer wheel travels further.</summary>
    void RotateWheels()
    {
        if (!idling)
        {
            backWheelLeftTravelDistance += MeasureTravel(backWheelLeft, ref backWheelLeftLastPos);
            backWheelRightTravelDistance += MeasureTravel(backWheelRight, ref backWheelRightLastPos);
        }
        float degreesPerMetre = 360 / wheelCircumference;
        frontWheelLeft.LocalEuler = new(degreesPerMetre * travelDistance, steeringAngle, 0);
        frontWheelRight.LocalEuler = new(-degreesPerMetre * travelDistance, steeringAngle + 180, 0);
        backWheelLeft.LocalEuler = new(degreesPerMetre * backWheelLeftTravelDistance, 0, 0);
        backWheelRight.LocalEuler = new(-degreesPerMetre * backWheelRightTravelDistance, 180, 0);

        float MeasureTravel(Node wheel, ref Vector3 lastPosition)
        {
            float distance = Vector3.Distance(wheel.Position, lastPosition);
            lastPosition = wheel.Position;
            return MathF.Sign(speed) * distance;
        }
    }

    // ---- body

    /// <summary>Pitches the body when the shuttle accelerates or brakes, rolls it in bends, and turns the steering wheel.</summary>
    void PoseBody()
    {
        float slowness = 1 - Math.Clamp(MathF.Abs(speed) / (0.8f * maxSpeed), 0, 1);
        bodyPitchTarget = accelerationVelocity / acceleration * Lerp.Linear(1, 0, slowness, 0.8f, 0.2f) * slowness;
        float t = springTimescale;
        bodyPitchVelocity = (1 - t * (1 - springDamping)) * (bodyPitchVelocity - t * springFactor * (bodyPitch - bodyPitchTarget));
        bodyPitch += t * bodyPitchVelocity;
        float steeringFraction = steeringAngle / maxSteeringAngle, lean = steeringFraction * MathF.Abs(speed) / maxSpeed;
        bodyRoll = -lean;
        body.LocalEuler = new(-2 * bodyPitch, -5 * lean, 0);
        wheelRotation = steeringFraction * steeringWheelFactor;
        steeringWheel.LocalEuler = new(0, 0, wheelRotation);
    }

    /// <summary>Aligns the shuttle and its wheels with the ground.</summary>
    void AlignToSurface()
    {
        PlaceWheels();
        var up = node.Up;
        Vector3 frontLeft = FindContact(frontWheelLeft), frontRight = FindContact(frontWheelRight), backLeft = FindContact(backWheelLeft), backRight = FindContact(backWheelRight);
        var normal = (Vector3.Cross(frontLeft - frontRight, frontRight - backRight) + Vector3.Cross(backRight - backLeft, backLeft - frontLeft)).Normalized();
        surfaceForward = (frontLeft - backLeft + (frontRight - backRight)).Normalized();
        var floor = Physics.Raycast(Position + Axis.Up, -Axis.Up, out var floorHit, mask: FloorMask) ? floorHit.Normal : Axis.Up;
        surfaceNormal = Rotations.Angle(normal, floor) > MaxSurfaceAngle ? floor : normal;

        var centre = (frontLeft + frontRight + backLeft + backRight) / 4;
        float height = centre.Y;
        // The rays can hit the ground of another storey.
        if (agent.Corners.Count > 0 && MathF.Abs(agent.Corners[0].Y - height) > StoreyHeight) height = agent.Corners[0].Y;
        node.SetPositionAndRotation(Position with { Y = height }, Rotations.LookRotation(surfaceForward, surfaceNormal) ?? node.Rotation);
        var offset = surfaceNormal * wheelRadius + Position - (centre with { Y = height });
        PlaceWheel(frontWheelLeft, frontLeft, -axleExtent);
        PlaceWheel(frontWheelRight, frontRight, axleExtent);
        PlaceWheel(backWheelLeft, backLeft, -axleExtent);
        PlaceWheel(backWheelRight, backRight, axleExtent);
        UpdateSuspension();

        Vector3 FindContact(Node wheel) => Physics.Raycast(wheel.Position + ProbeHeight * up, -up, out var hit, mask: WheelGroundMask)
            ? wheel.Position with { Y = hit.Point.Y } : wheel.Position - up * wheelRadius;

        void PlaceWheel(Node wheel, Vector3 contact, float localX)
        {
            wheel.Position = contact + offset;
            wheel.LocalPosition = wheel.LocalPosition with { X = localX };
        }
    }

    /// <summary>Moves the suspension: it follows the ground with a delay, and overshoots.</summary>
    void UpdateSuspension()
    {
        suspensionNormalVelocity = (suspensionNormalVelocity - 0.1f * 0.75f * (suspensionNormal - surfaceNormal)) * 0.925f;
        suspensionNormal += 0.75f * suspensionNormalVelocity;
        var tilt = suspension.Parent.DirectionToLocal(suspensionNormal);
        suspension.LocalEuler = new(-tilt.Y * suspensionFactor, tilt.X * suspensionFactor, 0);
        suspensionPitch = tilt.Y / TiltAtFullSway;
        suspensionRoll = tilt.X / TiltAtFullSway;
    }

    // ---- headlights

    void UpdateHeadlights()
    {
        float darkness = DistilleryStaging.main.OrNull()?.darkness ?? 0;
        lights = Motion.MoveTowards(lights, enableHeadlights && darkness > 0.5f ? 1 : 0, 5 * Clock.Delta);
        headlights.enabled = headlightsAmbient.enabled = beamRenderer.enabled = glowRenderer.enabled = lights > 0;
        headlights.range = 8 + 8 * Math.Clamp(darkness, 0, 1);
        headlights.intensity = lights;
        headlightsAmbient.intensity = 0.5f * lights;
        beamRenderer.material.Set("_Alpha", lights);
        glowRenderer.material.Set("_Albedo", lights);
    }
}
