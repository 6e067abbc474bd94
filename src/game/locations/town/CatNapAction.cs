namespace Clv;

/// <summary>The cat lies down, and a conversation takes place meanwhile.</summary>
public class CatNapAction : ActorAction
{
    public TextAsset conversation;
    /// <summary>Where the cat lies down first. Without it, the conversation starts at once and without the cue.</summary>
    public TownVignetteSpot spot;
    public TownCue cue;

    protected override void Start()
    {
        movePlayer = moveInFront = false;
        minDuration = 0;
    }

    public override void OnActionReady()
    {
        EventManager.AddEventListener("cat-spot-entered", OnSpotEntered, true);
        EventManager.AddEventListener("cat-spot-exited", Release, true);
        EventManager.AddEventListener("end-conversation", OnEndConversation, true);
        EventManager.TriggerEvent("actor-start-conversation");
        if (spot.Exists()) spot.Enter();
        else StartConversation();
    }

    void OnSpotEntered()
    {
        StartConversation();
        TownMaestro.main.OrNull()?.PlayCue(cue);
    }

    void StartConversation()
    {
        if (DialogManager.main.Conversation(conversation) is not { } newConversation)
        {
            // Another conversation is running, so there will be no end to wait for.
            OnEndConversation();
            return;
        }
        var config = DialogWindowConfig.GetFormatDefaults(newConversation.format);
        config.classic.arrow = false;
        newConversation.ConfigureWindow(config);
    }

    void OnEndConversation()
    {
        TownMaestro.main.OrNull()?.StopCue(cue);
        if (spot.Exists()) spot.Exit();
        else Release();
    }
}
