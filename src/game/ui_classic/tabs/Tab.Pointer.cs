namespace Clv;

// Pointer input. The horizontal position decides on the action symbol, and the pointer moves along with the tab.
public partial class Tab
{
    /// <summary>Index of the highlighted symbol, -1 for none.</summary>
    public int selected = -1;
    public bool held;
    /// <summary>Whether the highlight ends in the next frame.</summary>
    bool clear;
    bool isHovered;
    /// <summary>The action that was pressed before the tab was ready.</summary>
    string early;

    /// <summary>Returns the index of the symbol at this position. The tab is divided into equal slices, one for each symbol.</summary>
    int SignAt(Vector2 point)
    {
        float width = area.X * View.frag.X;
        float share = Math.Clamp((point.X - node.Position.X) / width + 0.5f, 0, 1);
        return Math.Min((int)(share * actions.Length), actions.Length - 1);
    }

    void Carry()
    {
        if (isReady && Pointer.continuous && !Pointer.pressed && !element.cursorLock) element.LockCursor();
    }

    void Leave()
    {
        element.ReleaseCursor();
        selected = -1;
    }

    public void OnPointerEnter()
    {
        isHovered = true;
        Carry();
    }

    public void OnPointerOver()
    {
        // A finger has already chosen the symbol when it came down.
        if (Pointer.discrete) return;
        Carry();
        int before = selected;
        selected = SignAt(Pointer.position);
        if (selected != before) AudioManager.PlayHoverSound();
    }

    public void OnPointerExit()
    {
        isHovered = false;
        if (!held) Leave();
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
        selected = SignAt(Pointer.position);
        options.Highlight(selected, false);
        Action();
        clear = true;
        AudioManager.PlayClickSound();
    }

    public void OnPointerRelease()
    {
        held = false;
        if (!isHovered) Leave();
    }

    public void OnPointerReleaseAsButton()
    {
        if (Pointer.continuous) Action();
    }

    void TakeEarly()
    {
        if (isComing || early == null) return;
        string wanted = early;
        early = null;
        if (!isReady) return;
        selected = Array.IndexOf(actions, wanted);
        Action();
        clear = Pointer.discrete;
    }

    void Action()
    {
        held = false;
        if (isComing && selected >= 0 && selected < actions.Length) early = actions[selected];
        if (!isReady || selected < 0 || selected >= endpoints.Length) return;
        string action = endpoints[selected].action;
        listener.OrNull()?.Send("OnModalSelected");
        func?.Invoke(action);
        if (string.IsNullOrEmpty(response)) return;
        var macros = new Dictionary<string, string> { ["ACTION"] = action, ["TAB"] = BlockingManager.GetAbsName(node) };
        BlockingManager.main.QueueScript(BlockingManager.ApplyMacros(response, macros));
    }
}
