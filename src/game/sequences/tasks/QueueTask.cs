namespace Clv;

/// <summary><c>Queue line</c>: queues the line when this task is reached, and not before.</summary>
public class QueueTask : BlockingTask
{
    public override void Dispatch()
    {
        // The command is followed by a space or a "*".
        int line = raw.IndexOf("Queue", StringComparison.Ordinal) + "Queue".Length + 1;
        if (args.Count > 0) BlockingManager.main.Queue(raw[line..]);
        Complete();
    }
}
