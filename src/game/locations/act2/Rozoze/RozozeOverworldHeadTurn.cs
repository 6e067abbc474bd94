namespace Clv;

/// <summary>Turns Rozoze's head towards her target before she flies there.</summary>
[Order(10)]
public class RozozeOverworldHeadTurn : VexelBehavior
{
    const float SmoothTime = 0.35f, Farthest = 55;

    public RozozeOverworldBird bird;
    public float angle;
    float velocity;

    /// <summary>Added to the rotation that the clip has set in this frame.</summary>
    protected override void LateUpdate()
    {
        var way = bird.target.Position - bird.node.Position;
        float aside = Rotations.DeltaAngle(bird.node.LocalEuler.Y, MathF.Atan2(way.X, way.Z) * Rotations.ToDegrees);
        angle = Maths.DampedSpring(angle, Math.Clamp(aside, -Farthest, Farthest), ref velocity, SmoothTime);
        node.LocalEuler += new Vector3(0, angle, 0);
    }
}
