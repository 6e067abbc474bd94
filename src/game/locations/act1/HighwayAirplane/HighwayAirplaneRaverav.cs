namespace Clv;

/// <summary>She is here once she comes along.</summary>
public class HighwayAirplaneRaverav : VexelBehavior
{
    public Node body;

    protected override void Start() => body.Active = GameStateManager.CheckCondition("raverav-companion", false);
}
