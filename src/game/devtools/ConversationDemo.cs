namespace Clv;

/// <summary>Starts a conversation by itself.</summary>
public class ConversationDemo : Behaviour
{
    public TextAsset conversation;
    /// <summary>Focal point of the dialog window.</summary>
    public Node target;
    public DialogWindowPlacement regularPlacement, compactPlacement;

    protected override void Start() => StartCoroutine(Conversations.Play(conversation, config =>
    {
        config.modern.focalPoint.target = target;
        config.modern.regularPlacement = regularPlacement;
        config.modern.compactPlacement = compactPlacement;
    }));
}
