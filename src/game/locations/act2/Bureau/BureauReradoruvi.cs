namespace Clv;

/// <summary>Reradoruvi by the closed road. He is only there if Ravida has met him before.</summary>
public class BureauReradoruvi : VexelBehavior
{
    public string condition = "";

    protected override void Start() => node.IsActive = GameStateManager.CheckCondition(condition, false);
}
