namespace Clv;

/// <summary>Turns Rozoze's head towards her target.</summary>
[Order(10)]
public class RozozeOverworldHeadTurn : VexelBehavior
{
    const float SmoothTime = 0.35f, MaxAngle = 55;

    public RozozeOverworldBird bird;
    public float angle;
    float velocity;

    /// <summary>Added to the rotation that the clip has set in this frame.</summary>
    protected override void LateUpdate()
    {
        var offset = bird.target.Position - bird.node.Position;
        float targetAngle = Rotations.DeltaAngle(bird.node.LocalEuler.Y, MathF.Atan2(offset.X, offset.Z) * Rotations.ToDegrees);
        angle = Maths.DampedSpring(angle, Math.Clamp(targetAngle, -MaxAngle, MaxAngle), ref velocity, SmoothTime);
        node.LocalEuler += new Vector3(0, angle, 0);
    }
}
