namespace Clv.UI.Modern;

// Actions of the tab, and their selection by the pointer.
public partial class ActorTab : ICanvasEnter, ICanvasExit, ICanvasDown, ICanvasUp
{
    public Action<ActorTabAction> onActionSelected = _ => { }, onActionActivated = _ => { };
    public ActorTabAction[] actions = [];
    Action<string> actorInterfaceHandler = _ => { };
    ActorTabAction pointerHoverAction, pointerPressAction;
    /// <summary>The action that a finger has pressed, and the action on which it was released. A finger that has left the screen no longer points at anything when its press is processed.</summary>
    ActorTabAction touchStartAction, touchEndAction;
    /// <summary>Receives a message when the tab gains or loses the focus, or an action is chosen.</summary>
    Node listener;
    bool havePointer, isPointerDown, isFocused;
    string shownLabel;
    string[] shownSymbols = [];

    public void SetActionHandler(Action<string> handler) => actorInterfaceHandler = handler;
    public void SetListener(Node node) => listener = node;

    /// <summary>Called by the actor every frame. Unchanged contents are ignored, because new actions would interrupt every press.</summary>
    public void SetContents(string label, string[] symbols)
    {
        if (label != shownLabel) SetLabel(shownLabel = label);
        if (symbols.SequenceEqual(shownSymbols)) return;
        shownSymbols = [.. symbols];
        SetActions(Array.ConvertAll(symbols, symbol => new ActorTabAction(symbol, symbol)));
    }

    public void SetLabel(string text)
    {
        label.font = LocManager.main.activeLanguage.modernFontAsset;
        label.text = LocManager.main.FinalLocStringFixes(text ?? "");
        markResize = true;
    }

    public void SetActions(ActorTabAction[] actions)
    {
        RemoveSelectables();
        this.actions = actions;
        touchStartAction = null;
        symbols.text = string.Concat(actions.Select(action => $"<link={action.id}>{action.symbolText}</link>"));
        symbols.Rebuild();
        for (int i = 0; i < actions.Length; i++)
        {
            actions[i].symbolsTmp = symbols;
            actions[i].linkInfo = symbols.Layout.Links[i];
        }
        markResize = true;
    }

    // Ignore pointers that were pressed elsewhere and dragged onto the tab.
    void ICanvasEnter.CanvasEnter(CanvasPointer pointer)
    {
        var device = pointer.IsTouch ? PointerDevice.Touch : PointerDevice.Mouse;
        havePointer = device.WasPressedThisFrame || !pointer.IsTouch && !device.IsPressed;
    }

    void ICanvasExit.CanvasExit(CanvasPointer pointer) => StartCoroutine(TimeUtils.DelayEndOfFrame(() => havePointer = false));
    void ICanvasDown.CanvasDown(CanvasPointer pointer)
    {
        isPointerDown = true;
        touchStartAction = pointer.IsTouch ? GetActionAt(pointer.Pixel) : null;
    }

    void ICanvasUp.CanvasUp(CanvasPointer pointer)
    {
        // A finger at rest releases the action that it pressed, even if the tab has moved since.
        if (!pointer.IsTouch || pointer.Cancelled) touchEndAction = null;
        else if (!pointer.IsDragging && touchStartAction != null) touchEndAction = touchStartAction;
        else if (rect.Contains(Canvas.ToCanvas(pointer.Pixel))) touchEndAction = GetActionAt(pointer.Pixel);
        StartCoroutine(ReleaseWhenShown());
    }

    /// <summary>Keeps the press while the tab is still fading in, so that it takes effect afterwards.</summary>
    IEnumerator<Wait> ReleaseWhenShown()
    {
        while (isVisible && alpha < 1) yield return null;
        yield return Wait.EndOfFrame;
        isPointerDown = false;
    }

    /// <summary>Without this, an action under a finger would be chosen by itself when the tab opens again.</summary>
    void ResetPress()
    {
        isPointerDown = false;
        touchStartAction = touchEndAction = null;
        if (pointerPressAction != null) pointerPressAction.isSelected = false;
        pointerPressAction = null;
    }

    ActorTabAction GetHoveredAction() => havePointer && (Devices.ScriptedMouse != null || !Pointer.locked) && Pointer.current is { } device ? GetActionAt(device.Position) : null;

    /// <summary>Returns the action at a display pixel. Each action takes an equal part of the tab's width.</summary>
    ActorTabAction GetActionAt(Vector2 pixel)
    {
        var localPoint = node.PointToLocal(new Vector3(Canvas.ToCanvas(pixel), 0));
        float fraction = Math.Clamp((localPoint.X - rect.Rect.X) / rect.Rect.Width, 0, 1);
        return actions.Length == 0 ? null : actions[Math.Min((int)(fraction * actions.Length), actions.Length - 1)];
    }

    void HandlePointer()
    {
        if (actions.Length == 0) return;
        var hovered = GetHoveredAction() ?? touchEndAction;
        if (isPointerDown)
        {
            // A held pointer keeps the action that it has pressed.
            if (hovered != null && pointerHoverAction == null && pointerPressAction == null) pointerHoverAction = hovered;
            pointerPressAction = pointerHoverAction ?? pointerPressAction;
            if (pointerPressAction != null) pointerPressAction.isSelected = true;
            return;
        }
        touchEndAction = null;
        SetHovered(hovered);
        if (pointerPressAction is not { } pressed) return;
        pointerPressAction = null;
        pressed.isSelected = false;
        if (pressed != hovered) return;
        Activate(pressed);
        AudioManager.PlayClickSound();
    }

    void Activate(ActorTabAction action)
    {
        action.onActivated(action);
        onActionActivated(action);
        listener.OrNull()?.Send("OnModalSelected");
        actorInterfaceHandler(action.id);
    }

    /// <summary>Notifies the listener when pointer or gamepad focus the tab or leave it.</summary>
    void NotifyFocus(bool focused)
    {
        if (focused == isFocused) return;
        isFocused = focused;
        listener.OrNull()?.Send(focused ? "OnModalFocused" : "OnModalDefocused");
    }

    void SetHovered(ActorTabAction hovered)
    {
        if (hovered == pointerHoverAction) return;
        if (pointerHoverAction != null) pointerHoverAction.isFocused = false;
        pointerHoverAction = hovered;
        if (hovered == null) return;
        hovered.isFocused = true;
        hovered.onSelected(hovered);
        onActionSelected(hovered);
        AudioManager.PlayHoverSound();
    }

    void UpdateColours()
    {
        bool changed = false;
        foreach (var action in actions) changed |= action.Update(false);
        if (!changed) return;
        ColourSymbols();
        symbols.mesh.MarkChanged(false);
    }

    void ColourSymbols()
    {
        foreach (var action in actions)
            if (action.symbolsTmp.Exists()) action.UpdateVertexColors();
    }
}
