namespace Clv;

/// <summary>Queue line: queues it only when this task is reached.</summary>
public class QueueTask : BlockingTask
{
    public override void Dispatch()
    {
        // The word is followed by a blank or a "*".
        int line = raw.IndexOf("Queue", StringComparison.Ordinal) + "Queue".Length + 1;
        if (args.Count > 0) BlockingManager.main.Queue(raw[line..]);
        Complete();
    }
}
