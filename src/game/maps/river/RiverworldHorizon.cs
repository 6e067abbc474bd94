namespace Clv;

/// <summary>What is so far away that no boat ever gets past it: hills, and the light behind them.</summary>
[Order(5)]
public class RiverworldHorizon : VexelBehavior
{
    protected override void LateUpdate() => node.Position = RiverworldManager.main.boat.node.Position;
}
