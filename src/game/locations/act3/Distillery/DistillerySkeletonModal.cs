namespace Clv;

/// <summary>Lets the player talk to a worker only while the worker is not magnetic, for about half a minute after a degaussing pulse.</summary>
public class DistillerySkeletonModal : VexelBehavior
{
    const float magneticThreshold = 0.9f;
    /// <summary>Initial value of <see cref="timeout"/> after a pulse, in seconds, and the value from which on the worker can be talked to.</summary>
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
