namespace Clv;

/// <summary>The radio by gamepad, in either style: the right stick turns the knob; cross and shoulder buttons go from switch to switch.</summary>
public abstract class RadioGamepad : VexelBehavior
{
    /// <summary>Power, band, tuning; -1 when the gamepad is on none of them.</summary>
    public int selected = -1;
    public IHint hint;

    public abstract void Close();
    /// <summary>Drops a frame around what is selected.</summary>
    protected abstract IHint Frame();

    protected void AcquireGamepad()
    {
        selected = -1;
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
        Radio.main.Push(Gamepad.actions.Look.Value.X);
        if (isShown && !hint.Exists()) OnGamepadCycle(1);
    }

    void ClearHint()
    {
        hint.OrNull()?.Clear();
        hint = null;
    }

    // ---- told by the gamepad

    protected virtual void OnGamepadSelect(Vector2 direction) => OnGamepadCycle(direction.X);

    void OnGamepadCycle(float direction)
    {
        selected = direction >= 0 ? (selected + 1) % 3 : selected > 0 ? selected - 1 : 2;
        hint = Frame();
    }

    void OnGamepadAction()
    {
        Radio.main.Use(selected);
        hint.OrNull()?.Action();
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
