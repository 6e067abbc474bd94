namespace Clv;

// Pointer input. The horizontal position decides on the action symbol. While mouse or pen are over the tab, they move along with it.
public partial class Tab
{
    /// <summary>Index of the selected symbol, -1 for none.</summary>
    public int selected = -1;
    public bool held;
    /// <summary>Whether the next update ends the selection.</summary>
    bool clear;
    bool isHovered;
    /// <summary>The action that was pressed before the tab was ready.</summary>
    string earlyAction;

    /// <summary>Returns the index of the symbol at this position. The tab is divided into equal slices, one for each symbol.</summary>
    int GetActionIndexAt(Vector2 point)
    {
        float width = area.X * View.frag.X;
        float fraction = Math.Clamp((point.X - node.Position.X) / width + 0.5f, 0, 1);
        return Math.Min((int)(fraction * actions.Length), actions.Length - 1);
    }

    void LockPointer()
    {
        if (isReady && Pointer.continuous && !Pointer.pressed && !element.cursorLock) element.LockCursor();
    }

    void ReleasePointer()
    {
        element.ReleaseCursor();
        selected = -1;
    }

    public void OnPointerEnter()
    {
        isHovered = true;
        LockPointer();
    }

    public void OnPointerOver()
    {
        // A finger has already chosen the symbol when it came down.
        if (Pointer.discrete) return;
        LockPointer();
        int previousSelection = selected;
        selected = GetActionIndexAt(Pointer.position);
        if (selected != previousSelection) AudioManager.PlayHoverSound();
    }

    public void OnPointerExit()
    {
        isHovered = false;
        if (!held) ReleasePointer();
    }

    public void OnPointerPress()
    {
        if (Pointer.discrete) OnTap();
        else
        {
            held = true;
            AudioManager.PlayClickSound();
        }
    }

    public void OnTap()
    {
        selected = GetActionIndexAt(Pointer.position);
        options.Highlight(selected, false);
        Action();
        clear = true;
        AudioManager.PlayClickSound();
    }

    public void OnPointerRelease()
    {
        held = false;
        if (!isHovered) ReleasePointer();
    }

    public void OnPointerReleaseAsButton()
    {
        if (Pointer.continuous) Action();
    }

    void ApplyEarlyPress()
    {
        if (isAppearing || earlyAction == null) return;
        string pressedAction = earlyAction;
        earlyAction = null;
        if (!isReady) return;
        selected = Array.IndexOf(actions, pressedAction);
        Action();
        clear = Pointer.discrete;
    }

    void Action()
    {
        held = false;
        if (isAppearing && selected >= 0 && selected < actions.Length) earlyAction = actions[selected];
        if (!isReady || selected < 0 || selected >= endpoints.Length) return;
        string action = endpoints[selected].action;
        listener.OrNull()?.Send("OnModalSelected");
        func?.Invoke(action);
        if (string.IsNullOrEmpty(response)) return;
        var macros = new Dictionary<string, string> { ["ACTION"] = action, ["TAB"] = BlockingManager.GetAbsName(node) };
        BlockingManager.main.QueueScript(BlockingManager.ApplyMacros(response, macros));
    }
}
