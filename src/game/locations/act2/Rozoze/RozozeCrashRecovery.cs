namespace Clv;

/// <summary>The scene in which a player resumes who has quit during the flight: a conversation about the landing, then the flight continues.</summary>
public class RozozeCrashRecovery : VexelBehavior
{
    public TextAsset conversation;

    protected override void Start()
    {
        EventManager.AddEventListener("end-rozoze-crash-conversation", () =>
        {
            EventManager.TriggerEvent("disable-input");
            SceneChangeManager.TravelToScene("RozozeOverworld");
        });
        StartCoroutine(TimeUtils.DelayOneFrame(() => StartCoroutine(Conversations.Play(conversation, window => window.classic = new DialogWindowConfig.Classic { position = new Vector2(0.5f, 0.3f), arrow = false }))));
    }
}
