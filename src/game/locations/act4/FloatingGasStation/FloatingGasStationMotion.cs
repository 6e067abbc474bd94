namespace Clv;

/// <summary>Nobody has told the station where it stands: it drifts and rocks, the small dock beside it twice as fast, and the ways between them give.</summary>
public class FloatingGasStationMotion : VexelBehavior
{
    public Node drift, platform, platformReflection, subdock, subdockReflection;
    /// <summary>Leads to its target; the plank lies on its anchor, too.</summary>
    public Node ramp, rampTarget, plank, plankAnchor, plankTarget;
    public float tilt, driftSpeed, driftAmplitude;
    /// <summary>Radians a second, and degrees.</summary>
    public Vector3 wobbleSpeed, wobbleAmplitude;
    Noise1 driftNoise;

    protected override void Start() => driftNoise = new Noise1(64);

    protected override void Update()
    {
        Rock(platform, platformReflection, new Vector3(0, tilt, 0) + FloatingGasStationWobble.Rocking(wobbleSpeed, wobbleAmplitude));
        Rock(subdock, subdockReflection, FloatingGasStationWobble.Rocking(wobbleSpeed, wobbleAmplitude * new Vector3(0.5f, 1, 0.5f), 2));
        drift.LocalPosition = (2 * driftNoise.Cubic(Clock.Time * driftSpeed) - 1) * driftAmplitude * Axis.Right;
        ramp.LookAt(rampTarget.Position);
    }

    static void Rock(Node thing, Node reflection, Vector3 angles)
    {
        thing.LocalEuler = angles;
        reflection.LocalRotation = Quaternion.Inverse(thing.LocalRotation);
    }

    protected override void LateUpdate()
    {
        plank.Position = plankAnchor.Position;
        plank.LookAt(plankTarget.Position);
    }
}
