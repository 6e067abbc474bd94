namespace Clv.UI.Modern;

// What the tab offers, and how the pointer chooses from it.
public partial class ActorTab : ICanvasEnter, ICanvasExit, ICanvasDown, ICanvasUp
{
    public Action<ActorTabAction> onActionSelected = _ => { }, onActionActivated = _ => { };
    public ActorTabAction[] actions = [];
    Action<string> actorInterfaceHandler = _ => { };
    ActorTabAction pointerHoverAction, pointerPressAction;
    /// <summary>Where a finger came down, and under one that has just left, and points at nothing any more when its press is answered.</summary>
    ActorTabAction touched, lifted;
    /// <summary>Told when somebody points at the tab, leaves it, or chooses.</summary>
    Node listener;
    bool havePointer, isPointerDown, isPointedAt;
    string shownLabel;
    string[] shownSymbols = [];

    public void SetActionHandler(Action<string> handler) => actorInterfaceHandler = handler;
    public void SetListener(Node node) => listener = node;

    /// <summary>The actor repeats this every frame; only news counts, or nothing could ever be pressed and let go.</summary>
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
        WithdrawPlaces();
        this.actions = actions;
        touched = null;
        symbols.text = string.Concat(actions.Select(action => $"<link={action.id}>{action.symbolText}</link>"));
        symbols.Rebuild();
        for (int i = 0; i < actions.Length; i++)
        {
            actions[i].symbolsTmp = symbols;
            actions[i].linkInfo = symbols.Layout.links[i];
        }
        markResize = true;
    }

    // A finger counts only if it comes down on the tab, a mouse only if it arrives without a button held.
    void ICanvasEnter.CanvasEnter(CanvasPointer pointer)
    {
        var device = pointer.touch ? PointerDevice.Touch : PointerDevice.Mouse;
        havePointer = device.wasPressedThisFrame || !pointer.touch && !device.isPressed;
    }

    void ICanvasExit.CanvasExit(CanvasPointer pointer) => StartCoroutine(TimeUtils.DelayEndOfFrame(() => havePointer = false));
    void ICanvasDown.CanvasDown(CanvasPointer pointer)
    {
        isPointerDown = true;
        touched = pointer.touch ? ActionAt(pointer.pixel) : null;
    }

    void ICanvasUp.CanvasUp(CanvasPointer pointer)
    {
        // The tab may have moved on below a finger that stays.
        if (!pointer.touch || pointer.cancelled) lifted = null;
        else if (!pointer.dragging && touched != null) lifted = touched;
        else if (rect.Contains(Canvas.ToCanvas(pointer.pixel))) lifted = ActionAt(pointer.pixel);
        StartCoroutine(LetGo());
    }

    /// <summary>A press on a tab that is still coming is taken once it stands.</summary>
    IEnumerator<Wait> LetGo()
    {
        while (isVisible && alpha < 1) yield return null;
        yield return Wait.EndOfFrame;
        isPointerDown = false;
    }

    /// <summary>What closes under a finger would otherwise be chosen by itself once it is back.</summary>
    void ForgetPress()
    {
        isPointerDown = false;
        touched = lifted = null;
        if (pointerPressAction != null) pointerPressAction.isSelected = false;
        pointerPressAction = null;
    }

    ActorTabAction Hovered() => havePointer && (Devices.ScriptedMouse != null || !Pointer.locked) && Pointer.current is { } device ? ActionAt(device.position) : null;

    /// <summary>The tab is split into equal slices, one for each action.</summary>
    ActorTabAction ActionAt(Vector2 pixel)
    {
        var local = node.PointToLocal(new Vector3(Canvas.ToCanvas(pixel), 0));
        float share = Math.Clamp((local.X - rect.Rect.X) / rect.Rect.Width, 0, 1);
        return actions.Length == 0 ? null : actions[Math.Min((int)(share * actions.Length), actions.Length - 1)];
    }

    void HandlePointer()
    {
        if (actions.Length == 0) return;
        var hovered = Hovered() ?? lifted;
        if (isPointerDown)
        {
            // A held pointer stays with what it pressed.
            if (hovered != null && pointerHoverAction == null && pointerPressAction == null) pointerHoverAction = hovered;
            pointerPressAction = pointerHoverAction ?? pointerPressAction;
            if (pointerPressAction != null) pointerPressAction.isSelected = true;
            return;
        }
        lifted = null;
        Hover(hovered);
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

    /// <summary>By pointer or gamepad.</summary>
    void TellFocus(bool now)
    {
        if (now == isPointedAt) return;
        isPointedAt = now;
        listener.OrNull()?.Send(now ? "OnModalFocused" : "OnModalDefocused");
    }

    void Hover(ActorTabAction hovered)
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
