namespace Clv;

/// <summary>Puts the dog on the couch if Ravida decided in act 1 not to ask for its name, and beside Ravida otherwise.</summary>
public class ForestKitchenHoundPlacement : VexelBehavior
{
    public Node ravidaHound, couchHound;

    protected override void Start() =>
        (GameStateManager.CheckCondition("one:dog-nameless") ? ravidaHound : couchHound).IsActive = false;
}
