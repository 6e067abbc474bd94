namespace Clv;

/// <summary>Interrupt thread ...: without a name, all of them.</summary>
public class InterruptTask : BlockingTask
{
    public override void Dispatch()
    {
        if (args.Count == 0) BlockingManager.main.Interrupt();
        else args.ForEach(BlockingManager.main.Interrupt);
        Complete();
    }
}
