namespace Clv;

/// <summary>Whoever quit up there wakes up beside the bird: somebody says a word about the landing, and off they go again.</summary>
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
