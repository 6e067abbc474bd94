namespace Clv;

/// <summary>Lets the station drift and rock on the water. The small dock rocks twice as fast, and ramp and plank stay connected.</summary>
public class FloatingGasStationMotion : VexelBehavior
{
    public Node drift, platform, platformReflection, subdock, subdockReflection;
    /// <summary>The ramp points at its target. The plank also follows its anchor.</summary>
    public Node ramp, rampTarget, plank, plankAnchor, plankTarget;
    public float tilt, driftSpeed, driftAmplitude;
    /// <summary>In radians per second, and in degrees.</summary>
    public Vector3 wobbleSpeed, wobbleAmplitude;
    Noise1 driftNoise;

    protected override void Start() => driftNoise = new Noise1(64);

    protected override void Update()
    {
        SetRotation(platform, platformReflection, new Vector3(0, tilt, 0) + FloatingGasStationWobble.GetRockingAngles(wobbleSpeed, wobbleAmplitude));
        SetRotation(subdock, subdockReflection, FloatingGasStationWobble.GetRockingAngles(wobbleSpeed, wobbleAmplitude * new Vector3(0.5f, 1, 0.5f), 2));
        drift.LocalPosition = (2 * driftNoise.Cubic(Clock.Time * driftSpeed) - 1) * driftAmplitude * Axis.Right;
        ramp.LookAt(rampTarget.Position);
    }

    static void SetRotation(Node part, Node reflection, Vector3 angles)
    {
        part.LocalEuler = angles;
        reflection.LocalRotation = Quaternion.Inverse(part.LocalRotation);
    }

    protected override void LateUpdate()
    {
        plank.Position = plankAnchor.Position;
        plank.LookAt(plankTarget.Position);
    }
}
