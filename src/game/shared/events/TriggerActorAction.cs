namespace Clv;

/// <summary>Makes the actor on its node do something when an event comes.</summary>
public class TriggerActorAction : VexelBehavior
{
    public string actionName, eventName, condition;
    public Actor actor;

    protected override void Start()
    {
        actor = Get<Actor>();
        EventManager.AddEventListener(eventName, () =>
        {
            if (GameStateManager.CheckCondition(condition, true)) actor.Trigger(actionName);
        });
    }
}
