namespace Clv;

/// <summary>A reflection far down the river. It follows <see cref="track"/> by a fraction of its movement, and stays at the end of the hall.</summary>
public class ExchangeTunnelHint : VexelBehavior
{
    /// <summary>Highest world z of the reflection. The river runs towards negative z.</summary>
    const float MaxZ = -290;

    public Node track;
    /// <summary>How far the node is shifted from its initial position towards <see cref="track"/>, on each axis, from 0 to 1.</summary>
    public Vector3 magnitude;
    Vector3 initialPosition;

    protected override void Create() => initialPosition = node.Position;

    protected override void LateUpdate()
    {
        var position = initialPosition + (track.Position - initialPosition) * Vector3.Clamp(magnitude, Vector3.Zero, Vector3.One);
        node.Position = position with { Z = MathF.Min(position.Z, MaxZ) };
    }
}
