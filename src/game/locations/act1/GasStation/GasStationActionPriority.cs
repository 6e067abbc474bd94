namespace Clv;

/// <summary>What a gamepad offers first in the basement follows the story.</summary>
public class GasStationActionPriority : VexelBehavior
{
    protected override void Start()
    {
        On("grab-d20", "ActorBasementLeaveLeg", 0);
        On("grab-d20", "ActorBasementSign", -20);
        On("met-gamers", "ActorBasementSign", 1);
        On("looked-at-sign", "ActorBasementSign", -20);
    }

    static void On(string story, string actor, int priority) =>
        EventManager.AddEventListener(story, () => Selectable.Prioritize(actor, priority, 1));
}
