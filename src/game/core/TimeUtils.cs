namespace Clv;

/// <summary>Coroutines that run an action later, and other functions for time.</summary>
public static class TimeUtils
{
    public static IEnumerator<Wait> DelayOneFrame(Action action)
    {
        yield return null;
        action();
    }

    public static IEnumerator<Wait> DelayEndOfFrame(Action action)
    {
        yield return Wait.EndOfFrame;
        action();
    }

    /// <summary>Coroutines that wait for this one continue one frame after the action.</summary>
    public static IEnumerator<Wait> Delay(Action action, float delay, bool pausable = true)
    {
        yield return pausable ? new PausableWaitForSeconds(delay) : Wait.Seconds(delay);
        action();
        yield return null;
    }

    public static IEnumerator<Wait> DelayFrames(Action action, int delay)
    {
        for (; delay > 0; delay--) yield return null;
        action();
    }

    /// <summary>Returns the hours, minutes and seconds, without whole days. A negative time stands for the game's clock.</summary>
    public static string Elapsed(float seconds = -1, bool millis = false)
    {
        double time = seconds < 0 ? Clock.Time : seconds;
        var span = TimeSpan.FromMilliseconds(Math.Round(time * 1000, MidpointRounding.AwayFromZero));
        string text = $"{span.Hours:D2}:{span.Minutes:D2}:{span.Seconds:D2}";
        return millis ? $"{text}:{span.Milliseconds:D2}" : text;
    }

    /// <summary>Moves a timeout towards 0 by the frame's delta, but not past it.</summary>
    internal static float CountDown(float timeout)
        => MathF.Abs(timeout) <= Clock.Delta ? 0 : timeout - MathF.Sign(timeout) * Clock.Delta;
}
