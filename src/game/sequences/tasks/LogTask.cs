namespace Clv;

/// <summary><c>Log text ...</c>: writes to the log, in debug mode only. "LogTime" adds the time.</summary>
public class LogTask : BlockingTask
{
    public bool timestamp;

    public override void Dispatch()
    {
        string time = timestamp ? " @ " + Maths.ToStringInvariant(Clock.Time) : "";
        foreach (string text in args) BlockingManager.main.Log(text + time);
        Complete();
    }
}
