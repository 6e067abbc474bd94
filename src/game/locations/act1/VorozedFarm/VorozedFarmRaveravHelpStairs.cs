namespace Clv;

/// <summary>Stands in for the action that leads into the house. Ravida and Raverav can't take the stairs arm in arm, so they let go of each other first.</summary>
public class VorozedFarmRaveravHelpStairs : ActorAction
{
    /// <summary>The actor whose action leads into the house.</summary>
    public Actor realActor;

    protected override void Start()
    {
        if (GameStateManager.CheckCondition("raverav-companion", false)) realActor.suppress = true;
        else node.IsActive = false;
    }

    public override void OnActionReady()
    {
        VorozedFarmRaveravHelp.main.StopHelp();
        StartCoroutine(TimeUtils.Delay(() =>
        {
            realActor.suppress = false;
            actor.suppress = true;
            Release();
        }, 3, false));
    }

    public override void OnActionRelease() => realActor.Trigger("House");
}
