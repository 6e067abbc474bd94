namespace Clv;

/// <summary>Where the pulses come from that skeletons don't like, and how far they reach.</summary>
public class SkeletonDegausser : VexelBehavior
{
    [Singleton] public static SkeletonDegausser main;

    /// <summary>How much of their magnetism comes back in a second.</summary>
    public float speed = 1 / 30f;
    public float minRange = 5, maxRange = 20;

    protected override void Update()
    {
        (SkeletonGlitch.degaussSpeed, SkeletonGlitch.degaussMinRange, SkeletonGlitch.degaussMaxRange) = (speed, minRange, maxRange);
        SkeletonGlitch.degaussPosition = node.Position;
    }
}
