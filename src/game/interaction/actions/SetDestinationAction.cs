namespace Clv;

/// <summary>Sends the player character to a position, and can hide all tabs for some time.</summary>
public class SetDestinationAction : ActorAction
{
    public Node destination;
    /// <summary>Time in seconds during which the player character can walk but no tab is visible.</summary>
    public float unlockTimeout;
    Coroutine releaseTimer;

    public override void OnActionReady()
    {
        Marker.main.Drop(destination.Position, true, true);
        if (unlockTimeout > 0)
        {
            UnlockMarker();
            releaseTimer = StartCoroutine(TimeUtils.Delay(Release, unlockTimeout));
        }
        else Release();
    }

    public override void OnActionEnd() => releaseTimer?.Stop();
}
