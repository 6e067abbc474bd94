namespace Clv;

// Gamepad navigation between the rows.
public partial class Menu
{
    /// <summary>The row that the gamepad is on or that was pressed last, and its index among the visible rows.</summary>
    public MenuWidget selected;
    int _selected;
    /// <summary>Whether entering the menu keeps the selected row, because the player returns from a submenu or a page.</summary>
    public bool keepsSelection;
    /// <summary>Whether entering the menu keeps the values of its rows, because the player has only read a page in between.</summary>
    public bool keepsValues;

    /// <summary>Keeps the selected row, or selects the first interactive row if the selected one has been hidden.</summary>
    void RestoreSelection() => Select(selected.Exists() && !selected.hidden ? selected : visibleWidgets.FirstOrDefault(widget => widget.interactive));

    internal void Select(MenuWidget widget)
    {
        selected = widget;
        _selected = visibleWidgets.ToList().IndexOf(widget);
    }

    Hint hint;

    void DropHint()
    {
        if (selected.Exists()) hint = Hint.Drop(selected.GetHintRect(), 0);
    }

    /// <summary>Moves the hint along with the window.</summary>
    public void FollowHint()
    {
        if (hint.Exists() && hint == Hint.current && selected.Exists()) hint.rect = selected.GetHintRect();
    }

    public void OnGamepadSelect(Vector2 dir)
    {
        var rows = visibleWidgets.ToList();
        if (MathF.Abs(dir.Y) <= MathF.Abs(dir.X) || !rows.Exists(row => row.interactive))
        {
            selected.OrNull()?.OnGamepadSelect(dir);
            return;
        }
        int step = dir.Y < 0 ? 1 : -1;
        do _selected = (_selected + step + rows.Count) % rows.Count;
        while (!rows[_selected].interactive);
        selected.OrNull()?.OnGamepadDefocus();
        Select(rows[_selected]);
        selected.OnGamepadFocus();
        window.PressGuard.AcceptNow();
        DropHint();
    }

    public void OnGamepadCycle(float dir)
    {
        if (!selected.Exists() || selected.OnGamepadCycle(dir)) OnGamepadSelect(new Vector2(0, -dir));
    }

    public void OnGamepadAction()
    {
        if (!selected.Exists() || !selected.AcceptsInput) return;
        selected.OnGamepadAction();
        Hint.current.OrNull()?.Action();
    }

    public void OnGamepadCancel()
    {
        if (playerCanDismiss) window.Escape();
    }

    public void OnGamepadEnable()
    {
        // Some rows depend on whether a gamepad is in use.
        Refresh();
        if (!selected.Exists()) return;
        foreach (var widget in widgets) widget.OnPointerExit();
        OnGamepadFocus();
    }

    public void OnGamepadDisable()
    {
        Refresh();
        if (!selected.Exists()) return;
        selected.OnGamepadDefocus();
        Hint.None();
    }

    public void OnGamepadFocus()
    {
        if (!selected.Exists()) return;
        selected.OnGamepadFocus();
        DropHint();
    }

    public void OnGamepadDefocus() => Hint.None();
}
