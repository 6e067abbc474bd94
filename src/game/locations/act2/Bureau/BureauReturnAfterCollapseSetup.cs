namespace Clv;

/// <summary>Removes Zari from her desk after the collapse in Storage.</summary>
[Order(60)]
public class BureauReturnAfterCollapseSetup : VexelBehavior
{
    public Node clerkZari;
    public Actor actorZari;

    protected override void Start()
    {
        if (!GameStateManager.CheckCondition("storage-ravida-collapsed", false)) return;
        actorZari.suppress = true;
        clerkZari.IsActive = false;
    }
}
