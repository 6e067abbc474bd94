namespace Clv;

public class HighwayAirplaneRaverav : VexelBehavior
{
    public Node body;

    protected override void Start() => body.Active = GameStateManager.CheckCondition("raverav-companion", false);
}
