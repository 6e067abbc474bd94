namespace Clv;

/// <summary>A dog that was given a name stays with whoever gave it; another one takes the couch.</summary>
public class ForestKitchenHoundPlacement : VexelBehavior
{
    public Node ravidaHound, couchHound;

    protected override void Start() =>
        (GameStateManager.CheckCondition("one:dog-nameless") ? ravidaHound : couchHound).Active = false;
}
