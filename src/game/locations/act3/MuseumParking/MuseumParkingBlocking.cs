namespace Clv;

/// <summary>He wakes up beside the truck. And while Flora talks about boats somebody else stands still for once.</summary>
public class MuseumParkingBlocking : VexelBehavior
{
    const float Waking = 1.5f;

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
        yield return new PausableWaitForSeconds(Waking);
        yield return StartCoroutine(Conversations.Play(wakingConversation, AboveTheirHeads));
        Marker.main.Unlock();
    }

    static void AboveTheirHeads(DialogWindowConfig window)
    {
        window.modern.regularPlacement = window.modern.compactPlacement = DialogWindowPlacement.Above;
        window.modern.normalizedSize.Y = 0.36f;
    }

    void OnStartFloraConversation()
    {
        // Who is played stands there already.
        if (MuseumParkingSwitchZone.isDuvo) return;
        duvo.ClearMove();
        duvo.MoveTo(duvoStandByFlora);
    }
}
