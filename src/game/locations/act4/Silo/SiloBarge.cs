namespace Clv;

/// <summary>A barge that dips to where its passengers stand.</summary>
public class SiloBarge : Afloat
{
    public static SiloBarge main;

    /// <summary>Metres from the middle to the edge.</summary>
    public float platformExtent = 5;
    /// <summary>Degrees, under somebody of weight 1 at the edge.</summary>
    public float tiltAmplitude;
    public SiloBargeVisitor[] visitors;

    protected override void Create()
    {
        if (!main.Exists()) main = this;
        visitors = [.. Stage.All<SiloBargeVisitor>()];
    }

    protected override void Tip()
    {
        foreach (var visitor in visitors)
        {
            var from = wobbleTransform.PointToLocal(visitor.node.Position) / platformExtent;
            wobbleTransform.LocalEuler += visitor.effectiveWeight * tiltAmplitude * new Vector3(from.Z, 0, -from.X);
        }
    }
}
