namespace Clv;

/// <summary>In menus arrows and Enter choose, whatever the settings say about keys.</summary>
public class KeysInMenus : Behaviour
{
    /// <summary>There is nothing else here.</summary>
    public bool always;
    bool bound;

    protected override void Update()
    {
        bool menus = always || Layer.IsPresent(Layer.SystemUI);
        if (menus && GamepadActions.boundGamepadKeys.Count == 0)
        {
            Gamepad.actions.BindKeys();
            bound = true;
        }
        else if (bound && !menus)
        {
            bound = false;
            Gamepad.actions.RemoveKeyboardBindings();
            // The player may have asked for them meanwhile.
            Gamepad.actions.AddKeyboardBindings();
        }
    }

    /// <summary>Whoever has only chosen in a menu has no stick to walk with afterwards.</summary>
    protected override void LateUpdate()
    {
        if (InputManager.device == InputManager.Device.Gamepad && !InputHelp.gamepadPresent && GamepadActions.boundGamepadKeys.Count == 0)
            InputManager.device = InputManager.Device.Mouse;
    }
}
