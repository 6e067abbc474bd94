namespace Clv;

/// <summary>Lets the player talk to a worker only after a degaussing pulse, for half a minute at most.</summary>
public class DistillerySkeletonModal : VexelBehavior
{
    const float magneticThreshold = 0.9f;
    /// <summary>Initial value of <see cref="timeout"/> after a pulse, in seconds, and the value from which on the worker can be talked to.</summary>
    const float RecoveryTimeout = 3, TalkableTimeout = 2;

    public SkeletonGlitch glitch;
    public Actor actor;
    public float timeout;
    public bool lastSuppress;

    protected override void Create() => actor = Get<Actor>();

    protected override void Update()
    {
        bool isMagnetic = glitch.magnetism > magneticThreshold;
        if (!isMagnetic && lastSuppress) timeout = RecoveryTimeout;
        timeout = MathF.Max(timeout - Clock.Delta, 0);
        lastSuppress = isMagnetic && timeout == 0;
        actor.suppress = lastSuppress || timeout > TalkableTimeout;
    }
}
