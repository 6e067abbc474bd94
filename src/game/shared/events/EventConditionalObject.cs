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
        // Unless somebody lets him speak again meanwhile.
        if (node.ActiveInScene) Later(() => node.Active = !actor.suppress);
    }

    /// <summary>The last event counts: what an earlier one still had in mind is dropped.</summary>
    void Later(Action action)
    {
        StopCoroutines();
        StartCoroutine(TimeUtils.Delay(action, silence));
    }
}
