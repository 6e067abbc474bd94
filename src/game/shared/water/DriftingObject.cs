namespace Clv;

/// <summary>A loose object on the water, which drifts around its position, rocks and turns.</summary>
public abstract class DriftingObject : VexelBehavior
{
    /// <summary><see cref="rootTransform"/> drifts, the parent of <see cref="wobbleTransform"/> turns, and <see cref="inverseWobbleTransform"/> stays level. The first and the last are optional.</summary>
    public Node rootTransform, wobbleTransform, inverseWobbleTransform;
    /// <summary>Speed in radians per second and amplitude in degrees. X rocks forwards, y sideways.</summary>
    public Vector3 wobbleSpeed, wobbleAmplitude;
    public float spinSpeed, spinAmplitude, driftSpeed, driftAmplitude;
    public float timeOffset;
    /// <summary>Constant sideways tilt, in degrees.</summary>
    public float tilt;

    protected override void Start() => timeOffset = SharedRandom.Range(0, MathF.Tau);

    protected override void Update()
    {
        double time = Clock.Time;
        var (side, ahead) = MathF.SinCos(time * driftSpeed);
        if (rootTransform.Exists()) rootTransform.LocalPosition = new Vector3(driftAmplitude * side, rootTransform.LocalPosition.Y, driftAmplitude * ahead);
        wobbleTransform.LocalEuler = new Vector3(wobbleAmplitude.X * MathF.Sin(time * wobbleSpeed.X + timeOffset), 0, tilt + wobbleAmplitude.Y * MathF.Cos(time * wobbleSpeed.Y + timeOffset));
        wobbleTransform.Parent.LocalEuler = new Vector3(0, spinAmplitude * MathF.Sin(time * spinSpeed + timeOffset), 0);
        if (inverseWobbleTransform.Exists()) inverseWobbleTransform.LocalRotation = Quaternion.Inverse(wobbleTransform.LocalRotation);
    }
}
