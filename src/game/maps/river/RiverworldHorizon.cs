namespace Clv;

/// <summary>Distant hills and the light behind them. They move along with the boat, so that it never passes them.</summary>
[Order(5)]
public class RiverworldHorizon : VexelBehavior
{
    protected override void LateUpdate() => node.Position = RiverworldManager.main.boat.node.Position;
}
