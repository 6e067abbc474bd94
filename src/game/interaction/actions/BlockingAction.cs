/*
 * Hands a script and a function call to BlockingManager, then ends at once or waits for an event.
 * OnActionReady does the work in a fixed order: listen, queue the script, execute the call,
 * release.
 */
namespace Clv;

public class BlockingActionMacro
{
    public string token = "", value = "";
}

/// <summary>Runs a script, a function of a script, or both.</summary>
public class BlockingAction : ActorAction
{
    public TextAsset blockingScript;
    public string blockingFunctionCall = "";
    /// <summary>The event that ends the action. If empty, the action ends immediately.</summary>
    public string blockingReleaseEvent = "";
    public BlockingActionMacro[] blockingMacros = [];

    protected override void Start()
    {
        movePlayer = moveInFront = false;
        minDuration = 0;
    }

    public override void OnActionReady()
    {
        if (blockingReleaseEvent != "")
        {
            // Listening starts before the script and the call, so an event raised while they are
            // being handed over is not missed.
            EventManager.AddEventListener(blockingReleaseEvent, OnReleaseEvent, true);
            DebugLog("waiting for");
        }
        if (blockingScript != null)
        {
            // Tokens must be unique and not null, or ToDictionary throws and nothing is queued.
            var macros = blockingMacros.ToDictionary(m => m.token, m => m.value);
            BlockingManager.main.QueueScript(BlockingManager.ApplyMacros(blockingScript.Text, macros));
        }
        if (blockingFunctionCall != "") BlockingManager.main.Exec(blockingFunctionCall);
        if (blockingReleaseEvent == "") Release();
    }

    void OnReleaseEvent()
    {
        DebugLog("received");
        Release();
    }

    void DebugLog(string what) => DebugManager.Log(() => $"{name}: {action} {what} blocking event: {blockingReleaseEvent}", DebugMask.Interaction);
}
