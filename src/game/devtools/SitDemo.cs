namespace Clv;

/// <summary>Lets the player character sit for a while.</summary>
public class SitDemo : ActorAction
{
    public Node seat;
    public float seconds = 6;

    public override void OnActionReady()
    {
        var body = manager.Get<CharacterSitMovement>();
        body.SitDown(seat, () => StartCoroutine(TimeUtils.Delay(() => body.StandUp(Release), seconds)));
    }
}
