namespace Clv;

/// <summary>Raises an event.</summary>
public class EventAction : ActorAction
{
    /// <summary>A variable that never has a value, so that the condition is never met.</summary>
    const string UnmetCondition = "nil";

    public string eventName = "";
    public bool triggerOnce;

    public override void OnActionReady()
    {
        EventManager.RaiseEventSafely(eventName);
        if (triggerOnce) condition = UnmetCondition;
        Release();
    }
}
