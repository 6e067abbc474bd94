namespace Clv;

/// <summary>Empties Zari's desk after the collapse in Storage.</summary>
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
