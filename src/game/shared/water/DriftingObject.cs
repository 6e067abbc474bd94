namespace Clv;

/// <summary>Something loose on the river: it drifts about a little where it is, rocks and turns, and what hangs from it stays level.</summary>
public abstract class DriftingObject : VexelBehavior
{
    /// <summary>The first one drifts, if there is one; the second one's parent turns; the third one stays level.</summary>
    public Node rootTransform, wobbleTransform, inverseWobbleTransform;
    /// <summary>Radians a second, and degrees: forwards, and to the side.</summary>
    public Vector3 wobbleSpeed, wobbleAmplitude;
    public float spinSpeed, spinAmplitude, driftSpeed, driftAmplitude;
    public float timeOffset;
    /// <summary>How far it lies on its side, in degrees.</summary>
    public float tilt;

    protected override void Start() => timeOffset = SharedRandom.Range(0, MathF.Tau);

    protected override void Update()
    {
        double now = Clock.Time;
        var (side, ahead) = MathF.SinCos(now * driftSpeed);
        if (rootTransform.Exists()) rootTransform.LocalPosition = new Vector3(driftAmplitude * side, rootTransform.LocalPosition.Y, driftAmplitude * ahead);
        wobbleTransform.LocalEuler = new Vector3(wobbleAmplitude.X * MathF.Sin(now * wobbleSpeed.X + timeOffset), 0, tilt + wobbleAmplitude.Y * MathF.Cos(now * wobbleSpeed.Y + timeOffset));
        wobbleTransform.Parent.LocalEuler = new Vector3(0, spinAmplitude * MathF.Sin(now * spinSpeed + timeOffset), 0);
        if (inverseWobbleTransform.Exists()) inverseWobbleTransform.LocalRotation = Quaternion.Inverse(wobbleTransform.LocalRotation);
    }
}
