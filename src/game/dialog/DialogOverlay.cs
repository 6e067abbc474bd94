/*
 * Adds a disabled screen trigger to its node and enables it from the start-conversation event
 * until end-conversation, which DialogManager raises for the first and the last of overlapping
 * conversations.
 */
namespace Clv;

/// <summary>Receives the pointer on the whole screen during a conversation.</summary>
public class DialogOverlay : VexelBehavior
{
    const float Distance = 10;

    public ScreenTrigger trigger;

    protected override void Start()
    {
        trigger = (ScreenTrigger)node.Add(new ScreenTrigger { min = Vector2.Zero, max = Vector2.One, enabled = false });
        node.Translate(node.Forward * Distance);
        EventManager.AddEventListener("start-conversation", () => trigger.enabled = true);
        EventManager.AddEventListener("end-conversation", () => trigger.enabled = false);
    }
}
