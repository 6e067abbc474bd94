namespace Clv;

/// <summary>A floating object that drifts around <see cref="center"/>.</summary>
public class ExchangeFlotsam : DriftingObject
{
    const float Impulse = 0.0025f;
    /// <summary>Once the dinghy is this many metres ahead, the object is hidden.</summary>
    const float HideDistance = 20;

    public Node center;
    /// <summary>From this distance to <see cref="center"/> on, in metres, the object is only pushed back.</summary>
    public float maxOffset;
    public bool autoTilt;
    public float timeout;

    protected override void Start()
    {
        timeout = SharedRandom.Value;
        base.Start();
        if (autoTilt) tilt = SharedRandom.Range(-30f, 30f);
    }

    /// <summary>Pushes the object in a random direction, and further out more and more towards its centre. Boats can push it aside, but not under water.</summary>
    protected override void PhysicsStep()
    {
        if (node.Position.Y != center.Position.Y) node.Position = node.Position with { Y = center.Position.Y };
        myRigidbody.velocity.Y = 0;
        timeout = Motion.MoveTowards(timeout, 0, Clock.Step);
        if (timeout > 0) return;
        timeout = 0.1f + 0.1f * SharedRandom.Value;
        var toCentre = center.Position - node.Position;
        var (sin, cos) = MathF.SinCos(MathF.Tau * SharedRandom.Value);
        var randomDirection = new Vector3(cos, 0, sin);
        float returnWeight = MathF.Min(MathF.Pow(toCentre.Length() / maxOffset, 3), 1);
        myRigidbody.AddImpulse(Impulse * Vector3.Lerp(randomDirection, toCentre.Normalized(), returnWeight));
        if (node.Position.Z - ExchangeDinghy.main.node.Position.Z > HideDistance) node.IsActive = false;
    }

    protected virtual void OnCollisionEnter(Collision collision) => timeout = 1;
}
