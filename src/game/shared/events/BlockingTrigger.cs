namespace Clv;

/// <summary>Lets clips queue a script.</summary>
public class BlockingTrigger : Behaviour
{
    public void Blocking(string source) => BlockingManager.main.QueueScript(source);
}
