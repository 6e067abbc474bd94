namespace Clv;

/// <summary>Leaves the location, usually after a confirmation.</summary>
public abstract class LeavingAction : DialogAction
{
    /// <summary>A variable that is set when the player character leaves.</summary>
    public string leavingAreaFlagName = "";
    bool leavingConfirmed;

    protected override void Start()
    {
        EventManager.AddEventListener("end-conversation", Release);
        EventManager.AddEventListener("confirm-leaving", () => leavingConfirmed = true);
        conversation ??= Resources.Find<TextAsset>("LeavingLocationConversation");
    }

    public override void OnActionRelease()
    {
        if (leavingConfirmed) Leave();
    }

    protected void Leave()
    {
        EventManager.TriggerEventSafely("leaving-area");
        if (leavingAreaFlagName != "") GameStateManager.SetGameVar(leavingAreaFlagName, true);
        Travel();
    }

    protected abstract void Travel();
}
