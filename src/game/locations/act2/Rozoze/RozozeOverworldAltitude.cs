namespace Clv;

/// <summary>The passengers' eyes: as high above the land as she flies. Where she goes down the land comes near, and they look down at it.</summary>
[Order(8)]
public class RozozeOverworldAltitude : VexelBehavior
{
    const float SmoothTime = 0.3f, LeanSeconds = 0.7f;
    /// <summary>So far they lean from her towards what she circles.</summary>
    const float Lean = 0.6f;

    public RozozeOverworldBird bird;
    /// <summary>From where one looks beside her, near a place and on the way.</summary>
    public Node low, high;
    float height, velocity;
    Vector3 lean, leanVelocity;

    protected override void Start()
    {
        height = bird.node.Position.Y;
        Climb();
    }

    protected override void Update()
    {
        height = Maths.DampedSpring(height, bird.node.Position.Y, ref velocity, SmoothTime);
        var aside = ((bird.target.Position - bird.node.Position) with { Y = 0 }) * Lean * Math.Clamp(2 * bird.orbitFactor, 0, 1);
        lean = Maths.DampedSpring(lean, aside, ref leanVelocity, LeanSeconds);
        Climb();
    }

    void Climb()
    {
        var range = bird.elevationRange;
        float share = Lerp.EaseInOut(0, 1, height, range.X, range.Y - range.X);
        node.LocalPosition = Vector3.Lerp(low.LocalPosition, high.LocalPosition, share) + Axis.Up * height + node.Parent.DirectionToLocal(lean);
        node.LocalEuler = node.LocalEuler with { X = low.LocalEuler.X + (high.LocalEuler.X - low.LocalEuler.X) * share };
    }
}
