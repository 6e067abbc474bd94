namespace Clv;

public class HighwayAirplaneRavida : VexelBehavior
{
    public Node ravida, ravidaWithLimp;

    protected override void Start() => (GameStateManager.CheckCondition("ravida-limp", false) ? ravidaWithLimp : ravida).Active = true;
}
