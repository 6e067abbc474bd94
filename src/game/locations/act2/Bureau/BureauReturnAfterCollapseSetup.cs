namespace Clv;

/// <summary>On the second visit Zari has taken a number herself, and her desk is empty.</summary>
[Order(60)]
public class BureauReturnAfterCollapseSetup : VexelBehavior
{
    public Node clerkZari;
    public Actor actorZari;

    protected override void Start()
    {
        if (!GameStateManager.CheckCondition("storage-ravida-collapsed", false)) return;
        actorZari.suppress = true;
        clerkZari.Active = false;
    }
}
