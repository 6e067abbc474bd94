/*
 * Keeps the button disabled until a story event or a stored condition makes it available, and
 * passes its use on to the tram's light.
 */
namespace Clv;

/// <summary>The button at the edge of the screen that switches the tram's light.</summary>
public class DavivurMineLampAction : VexelBehavior, IOverlayActionHandler
{
    OverlayAction overlayAction;

    protected override void Create()
    {
        overlayAction = Get<OverlayAction>();
        overlayAction.isEnabled = false;
    }

    protected override void Start()
    {
        EventManager.AddEventListener("raverav-on-tram", overlayAction.Show);
        EventManager.AddEventListener("raverav-left-exit-scene", overlayAction.Show);
        // With &=, this event can only disable the button: if neither ending holds, a disabled one
        // stays disabled.
        EventManager.AddEventListener("davivur-mine-exit-decision", () =>
            overlayAction.isEnabled &= !GameStateManager.CheckCondition("davivur-mine-raverav-end|davivur-mine-ravida-end", false));
        // Replaces the value from Create, so after the collapse the button needs no event.
        overlayAction.isEnabled = GameStateManager.CheckCondition("davivur-mine-collapse-happened", false);
    }

    public void InvokeOverlayAction() => DavivurMineTramLight.main.ToggleLight();
}
