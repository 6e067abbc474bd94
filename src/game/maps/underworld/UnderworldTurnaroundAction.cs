namespace Clv;

/// <summary>Turns round at a crossing.</summary>
public class UnderworldTurnaroundAction : ActorAction
{
    public override void OnActionReady()
    {
        node.Send("OnTurnAction");
        Release();
    }
}
