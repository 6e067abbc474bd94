/*
 * Keeps driveAwayActor suppressed while the conversation and the wait for the meteor last.
 * "pre-begin-meteor-event" releases it after three seconds, and "enter-meteor" leads to the game
 * variable for the impact five seconds later. The debug path goes straight to the meteor and sets
 * up none of this.
 */
namespace Clv;

/// <summary>Starts the conversation before the meteor falls. Afterwards the player may drive on.</summary>
public class MeteorSightingDialog : VexelBehavior
{
    public TextAsset conversation;
    public Actor driveAwayActor;
    /// <summary>Skips the conversation in debug mode.</summary>
    public bool debugSkip;

    protected override void Start()
    {
        if (DebugManager.Debug && debugSkip)
        {
            StartCoroutine(SkipConversation());
            return;
        }
        StartCoroutine(StartConversation());
        driveAwayActor.suppress = true;
        EventManager.AddEventListener("pre-begin-meteor-event", () => StartCoroutine(TimeUtils.Delay(() => driveAwayActor.suppress = false, 3)));
        EventManager.AddEventListener("enter-meteor", () => StartCoroutine(TimeUtils.Delay(() => GameStateManager.SetGameVar("meteor-saw-impact", "true", true), 5)));
    }

    static IEnumerator<Wait> SkipConversation()
    {
        // The frame in between lets other nodes, such as the camera, add their listeners in Start
        // before the event is triggered.
        yield return null;
        EventManager.TriggerEvent("begin-meteor-event");
    }

    IEnumerator<Wait> StartConversation()
    {
        yield return new PausableWaitForSeconds(2);
        yield return StartCoroutine(Conversations.Play(conversation, window => window.classic.position = new Vector2(0.5f, 0.3f)));
    }
}
