namespace Clv;

/// <summary>Changes which actor in the basement a gamepad selects first, as the story goes on.</summary>
public class GasStationActionPriority : VexelBehavior
{
    public Actor stairs, sign;

    protected override void Start()
    {
        PrioritizeOnEvent("grab-d20", stairs, 0);
        PrioritizeOnEvent("grab-d20", sign, -20);
        PrioritizeOnEvent("met-gamers", sign, 1);
        PrioritizeOnEvent("looked-at-sign", sign, -20);
    }

    static void PrioritizeOnEvent(string eventName, Actor actor, int priority) =>
        EventManager.AddEventListener(eventName, () => Selectable.Prioritize(actor.node.name, priority, 1));
}
