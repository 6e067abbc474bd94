namespace Clv;

/// <summary>Has closed a road here, too, if one has met him.</summary>
public class BureauReradoruvi : VexelBehavior
{
    public string condition = "";

    protected override void Start() => node.Active = GameStateManager.CheckCondition(condition, false);
}
