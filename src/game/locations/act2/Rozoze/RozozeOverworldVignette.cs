namespace Clv;

/// <summary>A sight on the ground. Rozoze flies over it when the player chooses its action.</summary>
public class RozozeOverworldVignette : VexelBehavior
{
    void OnActionLock(string symbol) => RozozeOverworldTrigger.main.SetTarget(node.Position, true);
}
