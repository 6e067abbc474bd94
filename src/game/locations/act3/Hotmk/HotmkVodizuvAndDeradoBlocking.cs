namespace Clv;

/// <summary>Vodizuv walks to Derado, talks to him, and then follows the party again.</summary>
public class HotmkVodizuvAndDeradoBlocking : VexelBehavior
{
    public CharacterManager vodizuv;
    public Node deradoBeginningStand, deradoEndingStand;
    /// <summary>The character that Vodizuv followed before.</summary>
    public CharacterManager vodizuvLeader;

    protected override void Start()
    {
        EventManager.AddEventListener("vodizuv-walk-to-derado-beginning", OnWalkToDeradoBeginning);
        EventManager.AddEventListener("vodizuv-walk-to-derado-ending", OnWalkToDeradoEnding);
        EventManager.AddEventListener("end-vodizuv-derado-conversation", OnEndConversation);
    }

    public void OnWalkToDeradoBeginning() => WalkTo(deradoBeginningStand);
    public void OnWalkToDeradoEnding() => WalkTo(deradoEndingStand);

    void WalkTo(Node stand)
    {
        // The event can come twice. The second time, Vodizuv no longer follows anyone.
        if (vodizuv.follower.target.OrNull()?.Get<CharacterManager>() is { } leader) vodizuvLeader = leader;
        vodizuv.ClearFollow();
        vodizuv.MoveTo(stand);
    }

    public void OnEndConversation()
    {
        vodizuv.ClearMove();
        if (vodizuvLeader.Exists()) vodizuv.Follow(vodizuvLeader);
    }
}
