namespace Clv;

/// <summary>Vodizuv goes over to Derado, they have a word, and she comes along again.</summary>
public class HotmkVodizuvAndDeradoBlocking : VexelBehavior
{
    public CharacterManager vodizuv;
    public Node deradoBeginningStand, deradoEndingStand;
    /// <summary>With whom she went until then.</summary>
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
        // Asked twice, she follows nobody any more.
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
