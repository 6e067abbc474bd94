namespace Clv;

/// <summary>Shows and hides its node on events. A node with an <see cref="Actor"/> loses its actions half a second before it disappears.</summary>
public class EventConditionalObject : VexelBehavior
{
    const float SwitchDelay = 0.5f;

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
        node.IsActive = true;
        if (actor != null) RunAfterDelay(() => actor.suppress = false);
    }

    public void OnDisableEvent()
    {
        if (actor == null)
        {
            node.IsActive = false;
            return;
        }
        actor.suppress = true;
        // Something else may have enabled the actor again in the meantime.
        if (node.IsActiveInScene) RunAfterDelay(() => node.IsActive = !actor.suppress);
    }

    /// <summary>Runs an action after a delay. Cancels the pending action of an earlier event: only the last event counts.</summary>
    void RunAfterDelay(Action action)
    {
        StopCoroutines();
        StartCoroutine(TimeUtils.Delay(action, SwitchDelay));
    }
}
