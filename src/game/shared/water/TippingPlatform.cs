namespace Clv;

/// <summary>A floating platform that dips towards its passengers.</summary>
public abstract class TippingPlatform : FloatingObject
{
    /// <summary>From the centre to the edge, in metres.</summary>
    public float platformExtent = 1;
    /// <summary>Tilt caused by a weight of 1 at the edge, in degrees.</summary>
    public float tiltAmplitude;
    public PlatformPassenger[] passengers = [];

    protected override void Create() => passengers = [.. Stage.FindAll<PlatformPassenger>()];

    protected override void ApplyWeight()
    {
        foreach (var passenger in passengers)
        {
            if (!passenger.Exists()) continue;
            var offsetFraction = wobbleTransform.PointToLocal(passenger.node.Position) / platformExtent;
            wobbleTransform.LocalEuler += passenger.effectiveWeight * tiltAmplitude * new Vector3(offsetFraction.Z, 0, -offsetFraction.X);
        }
    }
}
