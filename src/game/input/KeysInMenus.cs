namespace Clv;

/// <summary>Lets the player use menus with the arrow keys and Enter, whatever the settings for keys are.</summary>
public class KeysInMenus : Behaviour
{
    /// <summary>Keeps the keys available even if no menu is open.</summary>
    public bool isAlwaysActive;
    bool isBound;

    protected override void Update()
    {
        bool isMenuOpen = isAlwaysActive || Layer.IsPresent(Layer.SystemUI);
        if (isMenuOpen && GamepadActions.boundGamepadKeys.Count == 0)
        {
            Gamepad.actions.BindKeys();
            isBound = true;
        }
        else if (isBound && !isMenuOpen)
        {
            isBound = false;
            Gamepad.actions.RemoveKeyboardBindings();
            // The player may have enabled key bindings in the menu.
            Gamepad.actions.AddKeyboardBindings();
        }
    }

    /// <summary>If the active gamepad is missing and no keys replace it, the mouse becomes the active device.</summary>
    protected override void LateUpdate()
    {
        if (InputManager.device == InputManager.Device.Gamepad && !InputHelp.gamepadPresent && GamepadActions.boundGamepadKeys.Count == 0)
            InputManager.device = InputManager.Device.Mouse;
    }
}
