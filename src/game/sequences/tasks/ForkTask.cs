namespace Clv;

/// <summary><c>Fork thread</c>: lines that are queued on that thread after this line wait until this line is reached.</summary>
public class ForkTask : BlockingTask
{
    public SemaphoreTask semaphore;

    public override void Init()
    {
        if (args.Count != 1)
        {
            ReportError("subthread not specified: ");
            return;
        }
        semaphore = new SemaphoreTask { thread = args[0], cmd = "Semaphore", args = [thread], raw = $"{args[0]} Semaphore {thread}" };
        BlockingManager.main.GetOrCreateThread(args[0]).queue.Enqueue(semaphore);
    }

    public override void Dispatch()
    {
        semaphore?.Complete();
        Complete();
    }

    public override void Interrupt()
    {
        base.Interrupt();
        semaphore?.Complete();
    }
}

/// <summary>Blocks a thread until its fork is reached.</summary>
public class SemaphoreTask : BlockingTask
{
    public override void Dispatch() { }
    public void Mark() => Complete();
}
