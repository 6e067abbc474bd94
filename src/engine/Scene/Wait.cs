namespace Engine;

/// <summary>What a routine hands back while it waits. A null waits for the next frame.</summary>
public class Wait
{
    /// <summary>Asked exactly once a frame, from the next frame on.</summary>
    public virtual bool keepWaiting => false;

    public static readonly Wait Frame = new();
    /// <summary>After everything has been drawn.</summary>
    public static readonly Wait EndOfFrame = new();

    /// <summary>Seconds of scaled time.</summary>
    public static Wait Seconds(float seconds) => new ForSeconds(Clock.Time + seconds);
    public static Wait Until(Func<bool> condition) => new ForCondition(condition);

    sealed class ForSeconds(double until) : Wait
    {
        public override bool keepWaiting => Clock.Time < until;
    }

    sealed class ForCondition(Func<bool> condition) : Wait
    {
        public override bool keepWaiting => !condition();
    }
}
