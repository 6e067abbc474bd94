namespace Clv;

/// <summary>Triggers an action of the actor on its node when an event is raised.</summary>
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
