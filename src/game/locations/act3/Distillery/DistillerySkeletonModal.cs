namespace Clv;

/// <summary>Somebody who works here can only be talked to while he is not magnetic.</summary>
public class DistillerySkeletonModal : VexelBehavior
{
    public SkeletonGlitch glitch;
}
