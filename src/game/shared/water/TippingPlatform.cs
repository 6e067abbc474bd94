namespace Clv;

/// <summary>A float that dips to where its passengers stand.</summary>
public abstract class TippingPlatform : FloatingObject
{
    /// <summary>Metres from the middle to the edge.</summary>
    public float platformExtent = 1;
    /// <summary>Degrees, under somebody of weight 1 at the edge.</summary>
    public float tiltAmplitude;
    public PlatformPassenger[] visitors = [];

    protected override void Create() => visitors = [.. Stage.All<PlatformPassenger>()];

    protected override void Tip()
    {
        foreach (var visitor in visitors)
        {
            if (!visitor.Exists()) continue;
            var from = wobbleTransform.PointToLocal(visitor.node.Position) / platformExtent;
            wobbleTransform.LocalEuler += visitor.effectiveWeight * tiltAmplitude * new Vector3(from.Z, 0, -from.X);
        }
    }
}
