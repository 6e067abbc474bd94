namespace Clv;

/// <summary>Everything that a gamepad can do in the game, by name.</summary>
public class GamepadActions
{
    public NewInputButton Action = new(), Cancel = new(), Pause = new(), Special = new(), Ziruvodo = new();
    public NewInputButton DpadLeft = new(), DpadRight = new(), DpadDown = new(), DpadUp = new();
    public NewInputVector Dpad = new(NewInputVector.VectorSource.Dpad);
    public NewInputButton MoveLeft = new(), MoveRight = new(), MoveDown = new(), MoveUp = new();
    public NewInputVector Move = new(NewInputVector.VectorSource.LeftStick);
    public NewInputButton LookLeft = new(), LookRight = new(), LookDown = new(), LookUp = new();
    public NewInputVector Look = new(NewInputVector.VectorSource.RightStick);
    public NewInputButton Prev = new(), Next = new();
    public NewInputVector Cycle = new(NewInputVector.VectorSource.TwoButtons);
    public NewInputVector Select = new(NewInputVector.VectorSource.LeftStick), Scroll = new(NewInputVector.VectorSource.RightStick);
    public NewInputButton DebugBookmarkWindow = new(), DebugHelperWindow = new();
    public NewInputButton BumperLeft = new(), BumperRight = new(), TriggerLeft = new(), TriggerRight = new();

    public void AddKeyboardBindings() { }
    public void RemoveKeyboardBindings() { }
    public bool AnyInputThisFrame() => false;
    public bool AnyButtonPressed() => false;
}
