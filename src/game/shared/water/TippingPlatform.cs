namespace Clv;

/// <summary>A floating platform that dips towards its passengers.</summary>
public abstract class TippingPlatform : FloatingObject
{
    /// <summary>From the centre to the edge, in metres.</summary>
    public float platformExtent = 1;
    /// <summary>Tilt caused by a weight of 1 at the edge, in degrees.</summary>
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
