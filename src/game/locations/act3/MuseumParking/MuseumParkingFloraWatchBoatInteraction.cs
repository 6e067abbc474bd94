/*
 * Counts how long the player character watches the boat and then frees boatActor for a
 * conversation. The end of a talk with Flora starts the count if the game variable for it is set,
 * Update advances it, and leaving the trigger stops it. When the boat conversation ends, the actor
 * is suppressed again and a new count begins with subsequentBoatWatchTimeout, until the content
 * marks the watch as completed.
 */
namespace Clv;

/// <summary>Offers a conversation about the paper boat after the player character has watched it with Flora for long enough.</summary>
public class MuseumParkingFloraWatchBoatInteraction : VexelBehavior
{
    public Actor boatActor;
    public float boatWatchTimeout = 70, subsequentBoatWatchTimeout = 45;
    /// <summary>The same as <see cref="watchingBoat"/>, for conditions in content: Flora offers no other conversation meanwhile.</summary>
    const string WatchingVariable = "temp:watching-boat";
    public bool watchingBoat;
    public float elapsed;

    protected override void Start()
    {
        EventManager.AddEventListener("end-flora-conversation", OnEndFloraConversation);
        EventManager.AddEventListener("end-flora-watching-boat-conversation", OnEndWatchingBoatConversation);
        boatActor.suppress = true;
    }

    void SetWatching(bool isWatching)
    {
        if (watchingBoat == isWatching) return;
        watchingBoat = isWatching;
        GameStateManager.SetGameVar(WatchingVariable, isWatching ? "true" : "false");
    }

    void OnEndFloraConversation()
    {
        if (GameStateManager.CheckCondition("museum-parking-watched-boat-with-flora", false)) SetWatching(true);
    }

    protected override void Update()
    {
        if (!watchingBoat) return;
        elapsed = Motion.MoveTowards(elapsed, boatWatchTimeout, Clock.Delta);
        if (elapsed < boatWatchTimeout) return;
        SetWatching(false);
        boatActor.suppress = false;
    }

    void OnTriggerExit(Collider other)
    {
        // Only the flag falls. The elapsed time stays, so after 30 of 70 seconds a later watch
        // needs 40 more.
        if (other.node.tag == "Player") SetWatching(false);
    }

    void OnEndWatchingBoatConversation()
    {
        bool isCompleted = GameStateManager.CheckCondition("museum-parking-completed-boat-watch", false);
        // Unless completed, the next wait starts at once, without another talk with Flora.
        SetWatching(!isCompleted);
        if (isCompleted)
        {
            GameStateManager.Save();
            Trophies.AwardTrophy(Trophies.TrophyType.PAPER_BOAT_MUSEUM);
        }
        elapsed = 0;
        boatWatchTimeout = subsequentBoatWatchTimeout;
        boatActor.suppress = true;
    }
}
