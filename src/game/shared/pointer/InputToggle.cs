/*
 * Compares the node's active state with the flag for the current input device, once at the start
 * and again on either gamepad event.
 */
namespace Clv;

/// <summary>Shows its node depending on whether the player uses a gamepad.</summary>
public class InputToggle : VexelBehavior
{
    public bool activeForCursor, activeForGamepad, activeForSlideGuitar;

    protected override void Start()
    {
        EventManager.AddEventListener("gamepad-enabled", Resolve);
        EventManager.AddEventListener("gamepad-disabled", Resolve);
        Resolve();
    }

    public virtual void Resolve()
    {
        bool shouldBeActive = Gamepad.enabled ? activeForGamepad : activeForCursor;
        // Activate and Deactivate run only on a real change, so overrides of them are not called
        // again when the state already fits.
        if (shouldBeActive == IsActivated()) return;
        if (shouldBeActive) Activate();
        else Deactivate();
    }

    public virtual bool IsActivated() => node.IsActive;
    public virtual void Activate() => node.IsActive = true;
    public virtual void Deactivate() => node.IsActive = false;
}
