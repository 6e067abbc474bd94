/*
 * Steps a selection through the power, band and tuning triggers and frames the selected one with a
 * hint. Choose sets both the selection and the hint, the action event passes the selection to the
 * radio, and disabling the gamepad clears both.
 */
namespace Clv.RadioClassic;

// The right stick turns the knob; cross and shoulder buttons go from switch to switch.
public partial class RadioWindow
{
    /// <summary>Power, band, tuning; -1 when the gamepad is on none of them.</summary>
    public int selected = -1;
    public Hint hint;

    ScreenTrigger Selected => selected switch { 0 => trigger_p, 1 => trigger_b, 2 => trigger_t, _ => null };

    void UpdateGamepad()
    {
        if (Gamepad.Live(this)) Radio.main.Push(Gamepad.actions.Look.Value.X);
        if (Gamepad.enabled && visible && alpha == 1 && !hint.Exists()) Choose(1);
    }

    void Choose(float direction)
    {
        // Adding 3 keeps the remainder positive: back from 0 gives (0 - 1 + 3) % 3 = 2. From -1
        // the same sum would give 1, so stepping back from no selection is a case of its own.
        selected = selected < 0 && direction < 0 ? 2 : (selected + (direction < 0 ? -1 : 1) + 3) % 3;
        var (middle, half) = (new Vector2(Selected.node.Position.X, Selected.node.Position.Y), Selected.GetSize() / 2);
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
        Radio.main.Use(selected);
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
