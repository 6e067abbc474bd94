namespace Clv;

/// <summary>A float on the river: it rocks, turns and drifts a little, and what hangs from it stays level.</summary>
public class RestaurantFloat : VexelBehavior
{
    /// <summary>Its root lies on its side, as boats here do.</summary>
    const float Lying = 270;

    public Node rootTransform, wobbleTransform, inverseWobbleTransform;
    public Vector3 wobbleSpeed = new(0.9f, 0.7f, 0), wobbleAmplitude = new(5, 5, 0);
    public float spinSpeed = 0.2f, spinAmplitude = 20, driftSpeed = 0.15f, driftAmplitude = 0.3f;
    public float timeOffset;

    protected override void Start() => timeOffset = Chance.Value * MathF.Tau;

    protected override void Update()
    {
        float t = Clock.Time;
        var (sin, cos) = MathF.SinCos(t * driftSpeed);
        rootTransform.LocalPosition = new Vector3(driftAmplitude * sin, rootTransform.LocalPosition.Y, driftAmplitude * cos);
        wobbleTransform.LocalEuler = new Vector3(wobbleAmplitude.X * MathF.Sin(t * wobbleSpeed.X + timeOffset), wobbleAmplitude.Y * MathF.Cos(t * wobbleSpeed.Y + timeOffset), 0);
        wobbleTransform.Parent.LocalEuler = new Vector3(Lying, spinAmplitude * MathF.Sin(t * spinSpeed + timeOffset), 0);
        inverseWobbleTransform.LocalRotation = Quaternion.Inverse(wobbleTransform.LocalRotation);
    }
}
