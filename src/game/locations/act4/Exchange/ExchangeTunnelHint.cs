namespace Clv;

/// <summary>What one sees far down the river: it goes along with something, and never comes out of the tunnel.</summary>
public class ExchangeTunnelHint : VexelBehavior
{
    const float Mouth = -290;

    public Node track;
    /// <summary>How far it goes along, on each axis from 0 to 1.</summary>
    public Vector3 magnitude;
    Vector3 initialPosition;

    protected override void Create() => initialPosition = node.Position;

    protected override void LateUpdate()
    {
        var place = initialPosition + (track.Position - initialPosition) * Vector3.Clamp(magnitude, Vector3.Zero, Vector3.One);
        node.Position = place with { Z = MathF.Min(place.Z, Mouth) };
    }
}
