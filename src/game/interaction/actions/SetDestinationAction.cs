namespace Clv;

/// <summary>Sends the player to a place, and may keep the actors silent for a while.</summary>
public class SetDestinationAction : ActorAction
{
    public Node destination;
    /// <summary>For so many seconds the player walks freely, but nobody offers anything.</summary>
    public float unlockTimeout;
    Coroutine waiting;

    public override void OnActionReady()
    {
        Marker.main.Drop(destination.Position, true, true);
        if (unlockTimeout > 0)
        {
            UnlockMarker();
            waiting = StartCoroutine(TimeUtils.Delay(Release, unlockTimeout));
        }
        else Release();
    }

    public override void OnActionEnd() => waiting?.Stop();
}
