/*
 * Two events lead into the bar: enter-tavern-door directly, and the end of the door conversation
 * if a game variable allows it.
 */
namespace Clv;

/// <summary>The door of the tavern, which leads to the bar.</summary>
public class TavernActThreeDoor : VexelBehavior
{
    protected override void Start()
    {
        EventManager.AddEventListener("enter-tavern-door", OnEnterTavern);
        EventManager.AddEventListener("end-door-conversation", () =>
        {
            if (GameStateManager.CheckCondition("tavern-enter-at-conversation-end", false)) OnEnterTavern();
        });
    }

    void OnEnterTavern()
    {
        // Input, saving and actors are held off for the second until the scene changes.
        EventManager.TriggerEvent("disable-input");
        EventManager.TriggerEvent("disable-save");
        Actor.suppressAll = true;
        StartCoroutine(TimeUtils.Delay(static () => SceneChangeManager.TravelToScene("Bar"), 1));
    }
}
