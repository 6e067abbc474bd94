namespace Clv;

/// <summary>A cat that is there from the second visit on.</summary>
public class BureauCat : VexelBehavior
{
    protected override void Start() => node.IsActive = GameStateManager.CheckCondition("bureau-visited-and-left", false);
}
