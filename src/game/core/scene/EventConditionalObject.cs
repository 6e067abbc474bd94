/*
 * Switches its node on and off by two named events, either of which may be left empty. Without an
 * actor the node switches at once. With one, the node appears first and suppress is cleared after
 * the delay, while on leaving suppress is set first and the node goes after the delay.
 */
namespace Clv;

/// <summary>Comes and goes with events. Somebody who can be spoken to falls silent before he goes.</summary>
public class EventConditionalObject : VexelBehavior
{
    const float silence = 0.5f;

    public bool onByDefault = true;
    public string enableEvent, disableEvent;
    public Actor actor;

    protected override void Create() => actor = Get<Actor>();

    protected override void Start()
    {
        if (!string.IsNullOrEmpty(enableEvent)) EventManager.AddEventListener(enableEvent, OnEnableEvent);
        if (!string.IsNullOrEmpty(disableEvent)) EventManager.AddEventListener(disableEvent, OnDisableEvent);
        // Takes the same path as the event, so a node with an actor stays active until the delay
        // ends.
        if (!onByDefault) OnDisableEvent();
    }

    public void OnEnableEvent()
    {
        node.Active = true;
        if (actor == null) return;
        Run(TimeUtils.Delay(() =>
        {
            if (node.Active) actor.suppress = false;
        }, silence));
    }

    public void OnDisableEvent()
    {
        if (actor == null)
        {
            node.Active = false;
            return;
        }
        actor.suppress = true;
        Run(TimeUtils.Delay(() =>
        {
            if (actor.suppress) node.Active = false;
        }, silence));
    }
}
