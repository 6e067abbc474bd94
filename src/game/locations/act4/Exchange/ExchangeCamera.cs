namespace Clv;

/// <summary>Follows the dinghy down the river, then Raverav ashore, then the motorboat. In the open part of the hall it keeps a larger distance.</summary>
public class ExchangeCamera : VexelBehavior
{
    /// <summary>Distance to the focus in metres.</summary>
    const float Behind = 20;
    /// <summary>Distance to the focus in the open part of the hall, in metres.</summary>
    const float FarBehind = 30;
    /// <summary>Acceleration and top speed of changes in distance, in metres and seconds.</summary>
    const float Easing = 0.1f;
    const float Height = 1;

    [Singleton] public static ExchangeCamera main;

    /// <summary>Node that carries the camera along the river.</summary>
    public Node focus;
    public Node raverav;
    public float ashoreOffset, motorboatOffset;
    /// <summary>Limits of the camera's z while Raverav is ashore, upstream and downstream.</summary>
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

    /// <summary>Moves the camera to its target position at once.</summary>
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
