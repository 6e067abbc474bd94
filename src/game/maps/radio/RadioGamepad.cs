/*
 * Keeps one of three radio controls selected for the gamepad while the right stick tunes. A
 * derived window calls AcquireGamepad when it opens, UpdateGamepad in each frame and
 * ReleaseGamepad when it closes. The gamepad events move the selection, redraw the hint around it
 * and pass the selected number to Radio.OperateControl.
 */
namespace Clv;

/// <summary>Gamepad controls of the radio in both styles. The right stick tunes.</summary>
public abstract class RadioGamepad : VexelBehavior
{
    /// <summary>The selected control: 0 is power, 1 band, 2 tuning, and -1 none.</summary>
    public int selectedControl = -1;
    public IHint hint;

    public abstract void Close();
    /// <summary>Draws a frame around the selected control.</summary>
    protected abstract IHint CreateHint();

    protected void AcquireGamepad()
    {
        selectedControl = -1;
        Gamepad.Add(this);
    }

    protected void ReleaseGamepad()
    {
        Gamepad.Remove(this);
        ClearHint();
    }

    protected override void OnDestroyed() => Gamepad.Remove(this);

    protected void UpdateGamepad(bool isShown)
    {
        if (!Gamepad.Live(this)) return;
        Radio.main.TuneWithStick(Gamepad.actions.Look.Value.X);
        // After AcquireGamepad the selection is -1, so this first step selects 0, the power
        // switch.
        if (isShown && !hint.Exists()) OnGamepadCycle(1);
    }

    void ClearHint()
    {
        hint.OrNull()?.Clear();
        hint = null;
    }

    // ---- gamepad events

    protected virtual void OnGamepadSelect(Vector2 direction) => OnGamepadCycle(direction.X);

    void OnGamepadCycle(float direction)
    {
        // Wraps at both ends: forward goes -1, 0, 1, 2, 0, and backward from 0 or -1 goes to 2.
        selectedControl = direction >= 0 ? (selectedControl + 1) % 3 : selectedControl > 0 ? selectedControl - 1 : 2;
        hint = CreateHint();
    }

    void OnGamepadAction()
    {
        Radio.main.OperateControl(selectedControl);
        hint.OrNull()?.Action();
    }

    void OnGamepadCancel() => Close();

    void OnGamepadDisable()
    {
        selectedControl = -1;
        ClearHint();
        Cursor.Reset();
        Touches.Reset();
    }
}
