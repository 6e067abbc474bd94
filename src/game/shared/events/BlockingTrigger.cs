namespace Clv;

/// <summary>Lets clips and controls queue a script.</summary>
public class BlockingTrigger : Behaviour
{
    public void Blocking(string source) => BlockingManager.main.QueueScript(source);
}
