namespace Engine;

/// <summary>What a coroutine returns while it waits. Null waits for the next frame.</summary>
public class Wait
{
    /// <summary>Checked once a frame, from the next frame on.</summary>
    public virtual bool KeepWaiting => false;

    public static readonly Wait Frame = new();
    /// <summary>Waits until everything has been drawn.</summary>
    public static readonly Wait EndOfFrame = new();

    /// <summary>Waits for this many seconds of scaled time.</summary>
    public static Wait Seconds(float seconds) => new ForSeconds(Clock.Time + seconds);
    public static Wait Until(Func<bool> condition) => new ForCondition(condition);

    sealed class ForSeconds(double until) : Wait
    {
        public override bool KeepWaiting => Clock.Time < until;
    }

    sealed class ForCondition(Func<bool> condition) : Wait
    {
        public override bool KeepWaiting => !condition();
    }
}
