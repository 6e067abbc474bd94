namespace Clv;

/// <summary>Something that floats: it turns, bobs, and wanders about the place where it was left.</summary>
public class ExchangeFlotsam : VexelBehavior
{
    const float Impulse = 0.0025f, Passed = 20;

    public Node center;
    /// <summary>Metres.</summary>
    public float maxOffset;
    /// <summary>The first one's parent turns; the second one stays level.</summary>
    public Node wobbleTransform, inverseWobbleTransform;
    public Vector3 wobbleSpeed, wobbleAmplitude;
    public float spinSpeed, spinAmplitude;
    public bool autoTilt;
    public float timeout, timeOffset, tilt;

    protected override void Start()
    {
        timeout = Chance.Value;
        timeOffset = MathF.Tau * Chance.Value;
        float lean = Chance.Value;
        tilt = autoTilt ? -30 + 60 * lean : 0;
    }

    protected override void Update()
    {
        float time = Clock.Time;
        wobbleTransform.LocalEuler = new Vector3(wobbleAmplitude.X * MathF.Sin(time * wobbleSpeed.X + timeOffset), 0, tilt + wobbleAmplitude.Y * MathF.Cos(time * wobbleSpeed.Y + timeOffset));
        wobbleTransform.Parent.LocalEuler = new Vector3(0, spinAmplitude * MathF.Sin(time * spinSpeed + timeOffset), 0);
        if (inverseWobbleTransform.Exists()) inverseWobbleTransform.LocalRotation = Quaternion.Inverse(wobbleTransform.LocalRotation);
    }

    /// <summary>The further out, the more it is pushed back. A boat may push it aside, but not under.</summary>
    protected override void PhysicsStep()
    {
        if (node.Position.Y != center.Position.Y) node.Position = node.Position with { Y = center.Position.Y };
        myRigidbody.velocity.Y = 0;
        timeout = Motion.Towards(timeout, 0, Clock.Step);
        if (timeout > 0) return;
        timeout = 0.1f + 0.1f * Chance.Value;
        var way = center.Position - node.Position;
        var (sin, cos) = MathF.SinCos(MathF.Tau * Chance.Value);
        var anywhere = new Vector3(cos, 0, sin);
        float far = MathF.Min(MathF.Pow(way.Length() / maxOffset, 3), 1);
        myRigidbody.Push(Impulse * Vector3.Lerp(anywhere, way.Unit(), far));
        if (node.Position.Z - ExchangeDinghy.main.node.Position.Z > Passed) node.Active = false;
    }

    protected virtual void OnCollisionEnter(Collision collision) => timeout = 1;
}
