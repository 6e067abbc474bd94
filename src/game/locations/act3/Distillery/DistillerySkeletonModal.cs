namespace Clv;

/// <summary>Somebody who works here can only be talked to while he is not magnetic: for half a minute after a pulse.</summary>
public class DistillerySkeletonModal : VexelBehavior
{
    const float magneticThreshold = 0.9f;
    /// <summary>Seconds after a pulse; in the first of them he collects himself.</summary>
    const float Grace = 3, Collected = 2;

    public SkeletonGlitch glitch;
    public Actor actor;
    public float timeout;
    public bool lastSuppress;

    protected override void Create() => actor = Get<Actor>();

    protected override void Update()
    {
        bool magnetic = glitch.magnetism > magneticThreshold;
        if (!magnetic && lastSuppress) timeout = Grace;
        timeout = MathF.Max(timeout - Clock.Delta, 0);
        lastSuppress = magnetic && timeout == 0;
        actor.suppress = lastSuppress || timeout > Collected;
    }
}
