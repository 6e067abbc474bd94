namespace Clv;

/// <summary>Sets position and range of the pulses that demagnetise skeletons, and how fast their magnetism changes.</summary>
public class SkeletonDegausser : VexelBehavior
{
    [Singleton] public static SkeletonDegausser main;

    /// <summary>Change of a skeleton's magnetism per second: it decreases during the flare and recovers afterwards.</summary>
    public float speed = 1 / 30f;
    public float minRange = 5, maxRange = 20;

    protected override void Update()
    {
        (SkeletonGlitch.degaussSpeed, SkeletonGlitch.degaussMinRange, SkeletonGlitch.degaussMaxRange) = (speed, minRange, maxRange);
        SkeletonGlitch.degaussPosition = node.Position;
    }
}
