/*
 * Lets named events steer a character: at the start, the listener binds its responses, and each
 * registers with EventManager and turns its event into one call on the listener's
 * CharacterManager.
 */
namespace Clv;

public enum CharacterEventResponseType { MoveTo, LookAt, Follow, WalkOnly, ClearMove, ClearLook, ClearFollow, ClearWalkOnly }

/// <summary>A character's response to a named event.</summary>
public class CharacterEventResponse
{
    /// <summary>
    /// Read once, in Bind: a later change does not move the subscription to another event.
    /// </summary>
    public string eventName = "";
    public CharacterEventResponseType type;
    /// <summary>
    /// Used by MoveTo, LookAt and Follow only.
    /// </summary>
    public Node target;

    CharacterEventListener listener;
    CharacterManager manager;

    public void Bind(CharacterEventListener l)
    {
        listener = l;
        manager = l.Get<CharacterManager>();
        EventManager.AddEventListener(eventName, OnEventTriggered);
    }

    public void OnEventTriggered()
    {
        // Disabling the listener does not unsubscribe, so this check drops events that arrive
        // meanwhile; they are not repeated later.
        if (listener.IsActiveAndEnabled) Dispatch();
    }

    /// <summary>
    /// Skips the check for an enabled listener, but needs Bind first, which sets the manager.
    /// </summary>
    public void Dispatch()
    {
        switch (type)
        {
            case CharacterEventResponseType.MoveTo: manager.MoveTo(target); break;
            // Falls back to the node itself if the target has no CharacterManager or no focus.
            case CharacterEventResponseType.LookAt: manager.LookAt(target.Get<CharacterManager>()?.focus.OrNull() ?? target); break;
            case CharacterEventResponseType.Follow: manager.Follow(target.Get<CharacterManager>()); break;
            case CharacterEventResponseType.WalkOnly: manager.SetMobility(0); break;
            case CharacterEventResponseType.ClearMove: manager.ClearMove(); break;
            case CharacterEventResponseType.ClearLook: manager.ClearLook(); break;
            case CharacterEventResponseType.ClearFollow: manager.ClearFollow(); break;
            case CharacterEventResponseType.ClearWalkOnly: manager.ClearMobility(); break;
        }
    }
}

/// <summary>Makes a character respond to named events.</summary>
public class CharacterEventListener : VexelBehavior
{
    public CharacterEventResponse[] responses = [];

    protected override void Start()
    {
        foreach (var response in responses) response.Bind(this);
    }
}
