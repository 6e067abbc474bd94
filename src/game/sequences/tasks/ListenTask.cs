namespace Clv;

/// <summary><c>Listen event</c>: waits until the event is raised.</summary>
public class ListenTask : BlockingTask
{
    public override void Dispatch()
    {
        if (args.Count == 1) EventManager.AddEventListener(args[0], Complete, once: true);
        else ReportError("event name must be given: ");
    }
}
