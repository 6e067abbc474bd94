namespace Clv;

/// <summary>Puts the dog beside Ravida if it has a name, and on the couch otherwise.</summary>
public class ForestKitchenHoundPlacement : VexelBehavior
{
    public Node ravidaHound, couchHound;

    protected override void Start() =>
        (GameStateManager.CheckCondition("one:dog-nameless") ? ravidaHound : couchHound).IsActive = false;
}
