/*
 * Lets a gamepad operate the radio's three controls while this window is registered with Gamepad.
 * Choose moves the selection and drops a hint over the chosen control, and OnGamepadAction passes
 * the same index to the radio. Leaving or disabling clears the hint, so that a later update at
 * full alpha can choose again.
 */
using Clv.UI.Modern;

namespace Clv.RadioModern;

// The right stick turns the knob, the left one drives on; cross and shoulder buttons go from switch to switch.
public partial class RadioWindow
{
    /// <summary>Power, band, tuning; -1 when the gamepad is on none of them.</summary>
    public int selected = -1;
    SelectableHint hint;
    Node[] controls;

    void TakeGamepad()
    {
        selected = -1;
        Gamepad.Add(this);
    }

    void LeaveGamepad()
    {
        Gamepad.Remove(this);
        ClearHint();
    }

    void ClearHint()
    {
        hint.Alive()?.Clear();
        hint = null;
    }

    void UpdateGamepad()
    {
        if (!Gamepad.Live(this)) return;
        Radio.main.Push(Gamepad.actions.Look.Value.X);
        // Waits for the fade to end; from -1, this first choice lands on 0, the power switch.
        if (alpha == 1 && !hint.Exists()) Choose(1);
    }

    void Choose(float direction)
    {
        // Adding 3 keeps the remainder from going negative: left from 0 gives (0 - 1 + 3) % 3 = 2.
        selected = (selected + (direction < 0 ? -1 : 1) + 3) % 3;
        controls ??= [rootTransform.GetBelow<RadioPower>().node, rootTransform.GetBelow<RadioBand>().node, rootTransform.GetBelow<RadioTune>().node];
        var box = controls[selected].Get<Collider>().Bounds;
        var (low, high) = (uiCamera.WorldToViewport(box.Min), uiCamera.WorldToViewport(box.Max));
        hint = SelectableHint.DropViewportRect(Rect.Between(new Vector2(low.X, low.Y), new Vector2(high.X, high.Y)), 0);
    }

    void OnGamepadSelect(Vector2 direction)
    {
        if (Gamepad.actions.Dpad.IsPressed) Choose(direction.X);
    }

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
