namespace Clv;

/// <summary>She looks where she is sent before she goes there.</summary>
[Order(10)]
public class RozozeOverworldHeadTurn : VexelBehavior
{
    const float SmoothTime = 0.35f, Farthest = 55;

    public RozozeOverworldBird bird;
    public float angle;
    float velocity;

    /// <summary>On top of what her clip does with the neck in this frame.</summary>
    protected override void LateUpdate()
    {
        var way = bird.target.Position - bird.node.Position;
        float aside = Rotations.DeltaAngle(bird.node.LocalEuler.Y, MathF.Atan2(way.X, way.Z) * Rotations.ToDegrees);
        angle = Maths.DampedSpring(angle, Math.Clamp(aside, -Farthest, Farthest), ref velocity, SmoothTime);
        node.LocalEuler += new Vector3(0, angle, 0);
    }
}
