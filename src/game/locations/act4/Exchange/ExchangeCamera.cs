namespace Clv;

/// <summary>Goes down the river with the boat, and later with her. Where the hall opens it stays further behind.</summary>
public class ExchangeCamera : VexelBehavior
{
    const float Behind = 20, FarBehind = 30, Easing = 0.1f, Height = 1;

    [Singleton] public static ExchangeCamera main;

    /// <summary>What carries the camera along the river.</summary>
    public Node focus;
    public Node raverav;
    public float ashoreOffset, motorboatOffset;
    /// <summary>Ashore it stays between these, the nearer and the further one.</summary>
    public float depthClamp, maxDepth;
    public float acceleration, maxSpeed;
    public bool atExchange;
    public float camDepth = Behind;
    float depthVelocity, camDepthVelocity;

    public void PrepareForExchange() => atExchange = true;

    public void AtExchange()
    {
        atExchange = true;
        camDepth = FarBehind;
        camDepthVelocity = 0;
    }

    /// <summary>At once where it would come to rest.</summary>
    public void Snap()
    {
        focus.Position = focus.Position with { Z = Wanted };
        depthVelocity = 0;
    }

    static bool Ashore => ExchangeFlashlight.main.ashore;

    float Wanted => !Ashore ? ExchangeDinghy.main.node.Position.Z
        : ExchangeMotorboat.main.haveRavida ? ExchangeMotorboat.main.node.Position.Z + motorboatOffset
        : MathF.Max(MathF.Min(raverav.Position.Z + ashoreOffset, depthClamp), maxDepth);

    protected override void LateUpdate()
    {
        var place = focus.Position;
        place.Z = Ashore ? Maths.AccelerateTowards(place.Z, Wanted, ref depthVelocity, acceleration, maxSpeed) : Wanted;
        camDepth = Maths.AccelerateTowards(camDepth, atExchange ? FarBehind : Behind, ref camDepthVelocity, Easing, Easing);
        node.LocalPosition = new Vector3(0, Height, camDepth);
        focus.Position = place;
    }
}
