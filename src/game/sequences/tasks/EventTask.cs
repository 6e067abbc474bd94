namespace Clv;

/// <summary><c>Event name ...</c>: raises events.</summary>
public class EventTask : BlockingTask
{
    public override void Dispatch()
    {
        args.ForEach(EventManager.RaiseEventSafely);
        Complete();
    }
}
