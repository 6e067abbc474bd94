namespace Clv;

/// <summary>Comes when everybody has left once.</summary>
public class BureauCat : VexelBehavior
{
    protected override void Start() => node.Active = GameStateManager.CheckCondition("bureau-visited-and-left", false);
}
