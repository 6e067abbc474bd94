namespace Clv;

/// <summary>One registration of a listener.</summary>
public class EventCallback
{
    public Action callback;
    public bool once;
    /// <summary>No longer called; leaves the list after the next pass of its event.</summary>
    public bool markForRemoval;
}
