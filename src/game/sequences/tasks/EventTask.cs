namespace Clv;

/// <summary>Event name ...: triggers events.</summary>
public class EventTask : BlockingTask
{
    public override void Dispatch()
    {
        args.ForEach(EventManager.TriggerEvent);
        Complete();
    }
}
