namespace Clv;

/// <summary>Where there is nothing but menus, arrows and Enter choose, whatever the settings say about keys.</summary>
public class KeysInMenus : Behaviour
{
    protected override void Start()
    {
        if (GamepadActions.boundGamepadKeys.Count == 0) Gamepad.actions.BindKeys();
    }
}
