namespace Clv;

/// <summary>Shows Raverav if she is Ravida's companion.</summary>
public class HighwayAirplaneRaverav : VexelBehavior
{
    public Node body;

    protected override void Start() => body.IsActive = GameStateManager.CheckCondition("raverav-companion", false);
}
