namespace Clv;

/// <summary>Plays the conversation in which Ravida wakes up beside the truck, and makes Duvo stand still while Flora talks.</summary>
public class MuseumParkingBlocking : VexelBehavior
{
    const float WakingDelay = 1.5f;

    public CharacterManager duvo;
    public Node duvoStandByFlora;
    public TextAsset wakingConversation;

    protected override void Start()
    {
        EventManager.AddEventListener("start-flora-conversation", OnStartFloraConversation);
        if (!GameStateManager.CheckCondition("museum-parking-woke", false)) StartCoroutine(WakeUp());
    }

    IEnumerator<Wait> WakeUp()
    {
        Marker.main.Lock();
        yield return new PausableWaitForSeconds(WakingDelay);
        yield return StartCoroutine(Conversations.Play(wakingConversation, PlaceAboveCharacters));
        Marker.main.Unlock();
    }

    static void PlaceAboveCharacters(DialogWindowConfig window)
    {
        window.modern.regularPlacement = window.modern.compactPlacement = DialogWindowPlacement.Above;
        window.modern.normalizedSize.Y = 0.36f;
    }

    void OnStartFloraConversation()
    {
        // If Duvo is the player character, the player has already moved him to Flora.
        if (MuseumParkingSwitchZone.IsPlayingDuvo) return;
        duvo.ClearMove();
        duvo.MoveTo(duvoStandByFlora);
    }
}
