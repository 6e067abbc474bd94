namespace Clv;

/// <summary>Changes which actor in the basement a gamepad selects first, as the story goes on.</summary>
public class GasStationActionPriority : VexelBehavior
{
    public Actor stairs, sign;

    protected override void Start()
    {
        On("grab-d20", stairs, 0);
        On("grab-d20", sign, -20);
        On("met-gamers", sign, 1);
        On("looked-at-sign", sign, -20);
    }

    static void On(string story, Actor actor, int priority) =>
        EventManager.AddEventListener(story, () => Selectable.Prioritize(actor.node.name, priority, 1));
}
