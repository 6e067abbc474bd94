namespace Clv;

/// <summary>Something that floats, and wanders about the place where it was left.</summary>
public class ExchangeFlotsam : DriftingObject
{
    const float Impulse = 0.0025f, Passed = 20;

    public Node center;
    /// <summary>Metres.</summary>
    public float maxOffset;
    public bool autoTilt;
    public float timeout;

    protected override void Start()
    {
        timeout = SharedRandom.Value;
        base.Start();
        if (autoTilt) tilt = SharedRandom.Range(-30f, 30f);
    }

    /// <summary>The further out, the more it is pushed back. A boat may push it aside, but not under.</summary>
    protected override void PhysicsStep()
    {
        if (node.Position.Y != center.Position.Y) node.Position = node.Position with { Y = center.Position.Y };
        myRigidbody.velocity.Y = 0;
        timeout = Motion.MoveTowards(timeout, 0, Clock.Step);
        if (timeout > 0) return;
        timeout = 0.1f + 0.1f * SharedRandom.Value;
        var way = center.Position - node.Position;
        var (sin, cos) = MathF.SinCos(MathF.Tau * SharedRandom.Value);
        var anywhere = new Vector3(cos, 0, sin);
        float far = MathF.Min(MathF.Pow(way.Length() / maxOffset, 3), 1);
        myRigidbody.AddImpulse(Impulse * Vector3.Lerp(anywhere, way.Normalized(), far));
        if (node.Position.Z - ExchangeDinghy.main.node.Position.Z > Passed) node.Active = false;
    }

    protected virtual void OnCollisionEnter(Collision collision) => timeout = 1;
}
