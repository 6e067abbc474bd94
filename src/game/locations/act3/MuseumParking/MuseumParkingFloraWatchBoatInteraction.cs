namespace Clv;

/// <summary>Who stays beside Flora for as long as a boat takes may say something about it.</summary>
public class MuseumParkingFloraWatchBoatInteraction : VexelBehavior
{
    public Actor boatActor;
    public float boatWatchTimeout = 70, subsequentBoatWatchTimeout = 45;
    public bool watchingBoat;
    public float elapsed;

    protected override void Start()
    {
        EventManager.AddEventListener("end-flora-conversation", OnEndFloraConversation);
        EventManager.AddEventListener("end-flora-watching-boat-conversation", OnEndWatchingBoatConversation);
        boatActor.suppress = true;
    }

    void OnEndFloraConversation() => watchingBoat |= GameStateManager.CheckCondition("museum-parking-watched-boat-with-flora", false);

    protected override void Update()
    {
        if (!watchingBoat) return;
        elapsed = Motion.Towards(elapsed, boatWatchTimeout, Clock.Delta);
        if (elapsed < boatWatchTimeout) return;
        watchingBoat = false;
        boatActor.suppress = false;
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player") watchingBoat = false;
    }

    void OnEndWatchingBoatConversation()
    {
        watchingBoat = !GameStateManager.CheckCondition("museum-parking-completed-boat-watch", false);
        if (!watchingBoat)
        {
            GameStateManager.Save();
            Trophies.AwardTrophy(Trophies.TrophyType.PAPER_BOAT_MUSEUM);
        }
        elapsed = 0;
        boatWatchTimeout = subsequentBoatWatchTimeout;
        boatActor.suppress = true;
    }
}
