namespace Clv;

/// <summary>When Raverav passes, the bats are ready to gather as soon as the flashlight goes off. Also sets the conversation that starts after some time in the dark.</summary>
public class ExchangeBatSwarmTrigger : VexelBehavior
{
    public static TextAsset currentConversation;
    public TextAsset conversation;

    // Static, so it would keep a conversation from the previous visit.
    protected override void Create() => currentConversation = null;

    void OnTriggerEnter(Collider other)
    {
        if (!enabled || other.node.tag != "Player") return;
        currentConversation = conversation;
        ExchangeBatSwarm.main.state = ExchangeBatSwarm.State.AttractingBats;
        enabled = false;
    }
}
