namespace Clv;

/// <summary>First one talks; once it is on its way one may leave, too.</summary>
public class MeteorSightingDialog : VexelBehavior
{
    public TextAsset conversation;
    public Actor driveAwayActor;
    /// <summary>For developers: it comes without a word.</summary>
    public bool debugSkip;

    protected override void Start()
    {
        if (DebugManager.Debug && debugSkip)
        {
            StartCoroutine(Skip());
            return;
        }
        StartCoroutine(Talk());
        driveAwayActor.suppress = true;
        EventManager.AddEventListener("pre-begin-meteor-event", () => StartCoroutine(TimeUtils.Delay(() => driveAwayActor.suppress = false, 3)));
        EventManager.AddEventListener("enter-meteor", () => StartCoroutine(TimeUtils.Delay(() => GameStateManager.SetGameVar("meteor-saw-impact", "true", true), 5)));
    }

    static IEnumerator<Wait> Skip()
    {
        yield return null;
        EventManager.TriggerEvent("begin-meteor-event");
    }

    IEnumerator<Wait> Talk()
    {
        yield return new PausableWaitForSeconds(2);
        yield return StartCoroutine(Conversations.Play(conversation, window => window.classic.position = new Vector2(0.5f, 0.3f)));
    }
}
