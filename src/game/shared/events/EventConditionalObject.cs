namespace Clv;

/// <summary>Shows and hides its node on events. A node with an <see cref="Actor"/> loses its actions half a second before it disappears.</summary>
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
        if (!onByDefault) OnDisableEvent();
    }

    public void OnEnableEvent()
    {
        node.Active = true;
        if (actor != null) Later(() => actor.suppress = false);
    }

    public void OnDisableEvent()
    {
        if (actor == null)
        {
            node.Active = false;
            return;
        }
        actor.suppress = true;
        // Something else may have enabled the actor again in the meantime.
        if (node.ActiveInScene) Later(() => node.Active = !actor.suppress);
    }

    /// <summary>Runs an action after a delay. Cancels the pending action of an earlier event: only the last event counts.</summary>
    void Later(Action action)
    {
        StopCoroutines();
        StartCoroutine(TimeUtils.Delay(action, silence));
    }
}
