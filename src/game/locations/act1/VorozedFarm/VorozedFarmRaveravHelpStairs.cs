namespace Clv;

/// <summary>Stands in for the way into the house: two cannot go up arm in arm, so they part first.</summary>
public class VorozedFarmRaveravHelpStairs : ActorAction
{
    /// <summary>The one that has the way in.</summary>
    public Actor realActor;

    protected override void Start()
    {
        if (GameStateManager.CheckCondition("raverav-companion", false)) realActor.suppress = true;
        else node.Active = false;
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
