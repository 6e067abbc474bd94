namespace Clv;

/// <summary>A small thing down there: who wants to know more about it is flown around it.</summary>
public class RozozeOverworldVignette : VexelBehavior
{
    void OnActionLock(string symbol) => RozozeOverworldTrigger.main.SetTarget(node.Position, true);
}
