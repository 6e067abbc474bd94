namespace Clv;

/// <summary>From here on they are curious; and there is something to be said about them, once it has been dark for a while.</summary>
public class ExchangeBatSwarmTrigger : VexelBehavior
{
    public static TextAsset currentConversation;
    public TextAsset conversation;

    // What was not said on the last visit is not said now.
    protected override void Create() => currentConversation = null;

    void OnTriggerEnter(Collider other)
    {
        if (!enabled || other.node.tag != "Player") return;
        currentConversation = conversation;
        ExchangeBatSwarm.main.state = ExchangeBatSwarm.State.AttractingBats;
        enabled = false;
    }
}
