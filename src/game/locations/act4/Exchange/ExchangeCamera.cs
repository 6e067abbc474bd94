namespace Clv;

/// <summary>Follows the dinghy down the river, then Raverav ashore, then the motorboat. From the open part of the hall on, it keeps a larger distance.</summary>
public class ExchangeCamera : VexelBehavior
{
    /// <summary>Distance to the focus in metres.</summary>
    const float DefaultDepth = 20;
    /// <summary>Distance to the focus from the open part of the hall on, in metres.</summary>
    const float HallDepth = 30;
    /// <summary>Top speed of changes in distance, in metres per second, and their acceleration, in metres per second squared.</summary>
    const float DepthSpeed = 0.1f;
    const float Height = 1;

    [Singleton] public static ExchangeCamera main;

    /// <summary>Node that carries the camera along the river.</summary>
    public Node focus;
    public Node raverav;
    public float ashoreOffset, motorboatOffset;
    /// <summary>Limits of the z of <see cref="focus"/> while it follows Raverav ashore, upstream and downstream.</summary>
    public float depthClamp, maxDepth;
    public float acceleration, maxSpeed;
    public bool atExchange;
    public float camDepth = DefaultDepth;
    float depthVelocity, camDepthVelocity;

    public void PrepareForExchange() => atExchange = true;

    public void AtExchange()
    {
        atExchange = true;
        camDepth = HallDepth;
        camDepthVelocity = 0;
    }

    /// <summary>Moves the focus to its target along the river at once.</summary>
    public void Snap()
    {
        focus.Position = focus.Position with { Z = TargetZ };
        depthVelocity = 0;
    }

    static bool IsAshore => ExchangeFlashlight.main.ashore;

    float TargetZ => !IsAshore ? ExchangeDinghy.main.node.Position.Z
        : ExchangeMotorboat.main.haveRavida ? ExchangeMotorboat.main.node.Position.Z + motorboatOffset
        : MathF.Max(MathF.Min(raverav.Position.Z + ashoreOffset, depthClamp), maxDepth);

    protected override void LateUpdate()
    {
        var position = focus.Position;
        position.Z = IsAshore ? Maths.AccelerateTowards(position.Z, TargetZ, ref depthVelocity, acceleration, maxSpeed) : TargetZ;
        camDepth = Maths.AccelerateTowards(camDepth, atExchange ? HallDepth : DefaultDepth, ref camDepthVelocity, DepthSpeed, DepthSpeed);
        node.LocalPosition = new Vector3(0, Height, camDepth);
        focus.Position = position;
    }
}
