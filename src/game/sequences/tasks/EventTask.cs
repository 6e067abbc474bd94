namespace Clv;

/// <summary>Event name ...</summary>
public class EventTask : BlockingTask
{
    public override void Dispatch()
    {
        args.ForEach(EventManager.TriggerEventSafely);
        Complete();
    }
}
