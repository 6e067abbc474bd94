namespace Clv;

/// <summary>A listener that is registered for an event.</summary>
public class EventCallback
{
    public Action callback;
    public bool once;
    /// <summary>No longer called, and removed at the end of a pass of the event.</summary>
    public bool markForRemoval;
}
