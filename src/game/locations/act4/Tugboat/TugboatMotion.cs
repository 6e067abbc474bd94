namespace Clv;

/// <summary>Rocks the boat, and lets the camera drift slightly.</summary>
public class TugboatMotion : VexelBehavior
{
    [Singleton] public static TugboatMotion main;

    /// <summary>The node that rocks, and two nodes with the opposite rotation: one for objects that stay level, and the parent of the camera.</summary>
    public Node boatOffset, slopeOffset, cameraOffset;
    /// <summary>Frequency in cycles per second, and amplitude in degrees. The rotation goes from -3 to +1 times the amplitude.</summary>
    public float xScale = 0.1f, zScale = 0.1f, xMagnitude = 1, zMagnitude = 1;
    /// <summary>Constant pitch in degrees. Positive lowers the bow.</summary>
    public float xTilt;
    public float driftScale = 0.01f, driftMagnitude = 1, driftExaggeration = 1;
    public float motionElevationFactor = 1;

    public float amplitude = 1, amplitudeTarget = 1, amplitudeVelocity;
    public Noise1 driftNoise;
    public float driftAmpDamped = 1, driftAmpVelocity;

    protected override void Start() => driftNoise = new Noise1(64);

    public void BlendAmplitude(string value) => BlendAmplitude(Maths.ToFloat(value));
    public void BlendAmplitude(float value) => amplitudeTarget = value;
    public void SetAmplitude(string value) => SetAmplitude(Maths.ToFloat(value));

    public void SetAmplitude(float value)
    {
        amplitude = amplitudeTarget = value;
        amplitudeVelocity = 0;
    }

    /// <summary>Returns the boat's rotation in degrees. <paramref name="timeOffset"/> shifts the phase, in cycles, for objects that swing out of step with the boat.</summary>
    public Vector3 GetRotationOffset(float timeOffset)
    {
        float x = 2 * MathF.Sin(MathF.Tau * (Clock.Time * xScale + timeOffset)) - 1;
        float z = 2 * MathF.Cos(MathF.Tau * (Clock.Time * zScale + timeOffset)) - 1;
        return amplitude * new Vector3(xTilt + xMagnitude * x, 0, zMagnitude * z);
    }

    protected override void Update()
    {
        amplitude = Maths.AccelerateTowards(amplitude, amplitudeTarget, ref amplitudeVelocity, 0.05f);
        boatOffset.LocalEuler = GetRotationOffset(0);

        float sideViewWeight = MathF.Abs(Vector3.Dot(Camera.Main.node.Forward, Axis.Right));
        float drift = Lerp.EaseInOut(1, 1 + driftExaggeration, sideViewWeight, 0.8f, 0.2f);
        driftAmpDamped = Maths.AccelerateTowards(driftAmpDamped, drift, ref driftAmpVelocity, 0.5f);
        float forward = MathF.Max(TugboatStaging.main.playerPosition.Z - boatOffset.Position.Z, 0);
        cameraOffset.LocalPosition = cameraOffset.LocalPosition with
        {
            X = amplitude * (2 * driftNoise.Cubic(Clock.Time * driftScale) - 1) * driftMagnitude * driftAmpDamped,
            Y = forward / 20 * amplitude * motionElevationFactor,
        };
        cameraOffset.Rotation = slopeOffset.Rotation = Quaternion.Inverse(boatOffset.Rotation);
    }
}
