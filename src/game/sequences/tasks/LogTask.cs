namespace Clv;

/// <summary>Log text ..., with the time for "LogTime".</summary>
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
