namespace Clv.RadioClassic;

// The right stick turns the knob; cross and shoulder buttons go from switch to switch.
public partial class RadioWindow
{
    /// <summary>A full push takes 3.2 seconds from one end of the dial to the other.</summary>
    const float stickSpeed = 0.3125f;

    /// <summary>Power, band, tuning; -1 when the gamepad is on none of them.</summary>
    public int selected = -1;
    public Hint hint;

    void UpdateGamepad()
    {
        if (Gamepad.Live(this))
        {
            float push = Gamepad.actions.Look.Value.X;
            // A soft stick: most of its way is for the last kilohertz.
            Radio.main.frequency = Math.Clamp(Radio.main.frequency + MathF.Sign(push) * MathF.Pow(push, 4) * stickSpeed * Clock.Delta, 0, 1);
        }
        if (Gamepad.enabled && visible && alpha == 1 && !hint.Exists()) Choose(1);
    }

    void Choose(float direction)
    {
        selected = selected < 0 && direction < 0 ? 2 : (selected + (direction < 0 ? -1 : 1) + 3) % 3;
        var trigger = selected switch { 0 => trigger_p, 1 => trigger_b, _ => trigger_t };
        var (middle, half) = (new Vector2(trigger.node.Position.X, trigger.node.Position.Y), trigger.GetSize() / 2);
        hint = Hint.Drop(Rect.Between(middle - half, middle + half), 0);
        hint.primary = hint.pressed = ColorTheme.primary;
    }

    void ClearHint()
    {
        if (hint.Exists()) Hint.None();
        hint = null;
    }

    void OnGamepadSelect(Vector2 direction) => Choose(direction.X);
    void OnGamepadCycle(float direction) => Choose(direction);

    void OnGamepadAction()
    {
        if (selected == 0) Radio.main.TogglePower();
        if (selected == 1) Radio.main.SwitchBand();
        if (selected == 2) Radio.main.Autoscan();
        hint.Alive()?.Action();
    }

    void OnGamepadCancel() => Close();

    void OnGamepadDisable()
    {
        selected = -1;
        ClearHint();
        Cursor.Reset();
        Touches.Reset();
    }
}
