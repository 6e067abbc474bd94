namespace Clv;

/// <summary>A floating object that rocks and turns. A child can stay upright.</summary>
public class RiverworldFloat : VexelBehavior
{
    public Node wobbleTransform, inverseWobbleTransform;
    /// <summary>For rocking around the two horizontal axes, in x and y. Speed is in cycles per second, amplitude in degrees. The vertical movement has the speed of x.</summary>
    public Vector3 wobbleSpeed, wobbleAmplitude;
    public float spinSpeed, spinAmplitude, bobAmplitude;
    public float timeOffset;
    double start;

    protected override void Start()
    {
        start = Clock.Time;
        timeOffset = SharedRandom.Value * MathF.Tau;
    }

    protected override void Update()
    {
        double t = Clock.Time - start, angularTime = MathF.Tau * t;
        float bob = bobAmplitude * MathF.Cos(wobbleSpeed.X * angularTime);
        wobbleTransform.LocalEuler = new Vector3(
            wobbleAmplitude.X * MathF.Sin(timeOffset + wobbleSpeed.X * angularTime),
            wobbleAmplitude.Y * MathF.Cos(timeOffset + wobbleSpeed.Y * angularTime), 0);
        wobbleTransform.LocalPosition = new Vector3(0, 0, bob);
        wobbleTransform.Parent.LocalEuler = new Vector3(270, spinAmplitude * MathF.Sin(t * spinSpeed + timeOffset), 0);
        if (!inverseWobbleTransform.Exists()) return;
        inverseWobbleTransform.LocalRotation = Quaternion.Inverse(wobbleTransform.LocalRotation);
        inverseWobbleTransform.LocalPosition = new Vector3(0, 0, -bob);
    }
}
