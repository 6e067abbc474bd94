namespace Clv;

/// <summary><c>Interrupt thread ...</c>: interrupts these threads, or all of them if none is named.</summary>
public class InterruptTask : BlockingTask
{
    public override void Dispatch()
    {
        if (args.Count == 0) BlockingManager.main.Interrupt();
        else args.ForEach(BlockingManager.main.Interrupt);
        Complete();
    }
}
