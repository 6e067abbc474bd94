namespace Clv;

/// <summary>While Flora talks about boats somebody stands still for once.</summary>
public class MuseumParkingBlocking : VexelBehavior
{
    public CharacterManager duvo;
    public Node duvoStandByFlora;

    protected override void Start() => EventManager.AddEventListener("start-flora-conversation", OnStartFloraConversation);

    void OnStartFloraConversation()
    {
        // Who is played stands there already.
        if (MuseumParkingSwitchZone.isDuvo) return;
        duvo.ClearMove();
        duvo.MoveTo(duvoStandByFlora);
    }
}
