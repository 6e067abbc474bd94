namespace Clv;

/// <summary>An action symbol on the Classic screen that can be pressed by pointer, finger and gamepad.</summary>
public abstract class SymbolButton : VexelBehavior
{
    /// <summary>Depth on the Classic screen layer.</summary>
    protected const float Depth = 0.2f;
    /// <summary>Seconds before the hint appears if <see cref="Focus"/> is called with "auto".</summary>
    const float HintDelay = 0.25f;
    /// <summary>Seconds for which a tapped symbol stays highlighted.</summary>
    const float TapHighlightDuration = 0.25f;
    /// <summary>Pixels around the symbol that accept presses, too.</summary>
    const int Padding = 8;

    public bool focused;
    /// <summary>The area that accepts presses, in pixels.</summary>
    public Rect ScreenRect => Rect.Between(rect.Min / View.frag, rect.Max / View.frag);
    protected ScreenTrigger trigger;
    protected BitmapText render;
    protected Symbol symbol_;
    /// <summary>Offers the button to the gamepad while it can be pressed.</summary>
    Selectable selectable;
    Hint hint;
    /// <summary>The area that accepts presses, as a fraction of the screen.</summary>
    Rect rect;
    string shownSymbol;
    float focusTime;
    /// <summary>Whether the button can be pressed, and whether it was pressed while it was still appearing. That press is applied once the button is ready.</summary>
    bool isReady, hasEarlyPress;

    protected override void Create()
    {
        node.layer = ScreenManager.layer;
        trigger = node.GetOrAdd<ScreenTrigger>();
        trigger.enabled = false;
        render = node.GetOrAdd<BitmapText>();
        render.anchor = Anchor.LowerLeft;
        render.enabled = false;
        symbol_ = node.GetOrAdd<Symbol>();
        symbol_.quantized = true;
        symbol_.onInstall = OnSymbolInstall;
        OnSymbolInstall();
    }

    protected override void OnDestroyed() => RemoveSelectable();

    /// <summary>The gamepad selects the button with the highest priority first.</summary>
    protected abstract float Priority { get; }
    public abstract void Action();

    public virtual void OnSymbolInstall() => render.SetPixelOffset(new Vector2(-symbol_.size / 2));

    // ---- update

    protected void SetSymbol(string name)
    {
        if (name == shownSymbol) return;
        if (!Symbol.lookup.TryGetValue(name, out string glyph)) throw new InvalidOperationException(name + " not found");
        render.text = glyph;
        shownSymbol = name;
    }

    /// <summary>While the button appears, it already blocks presses on what lies below it.</summary>
    protected void Refresh(float alpha, bool isReady, bool isAppearing)
    {
        var centre = Vector.ToVector2(node.Position);
        trigger.max = (symbol_.size / 2 + Padding) * View.frag;
        trigger.min = -trigger.max;
        trigger.enabled = isReady || isAppearing && alpha > 0;
        this.isReady = isReady;
        rect = Rect.Between(centre + trigger.min, centre + trigger.max);
        if (hint.Exists()) hint.rect = rect;
        if (isReady) UpdateSelectable();
        else RemoveSelectable();
        focusTime = Motion.MoveTowards(focusTime, 0, Clock.RealDelta);
        render.enabled = alpha > 0;
        render.material.colour = CurrentColour with { A = alpha };
        bool isPressed = hasEarlyPress && isReady;
        hasEarlyPress &= trigger.enabled && !isReady;
        if (isPressed) OnPointerReleaseAsButton();
    }

    Colour CurrentColour => focused && Pointer.pressed && Pointer.continuous ? ColorTheme.option : focused || focusTime > 0 ? ColorTheme.focus : ColorTheme.primary;

    void UpdateSelectable()
    {
        selectable ??= new Selectable(this, Priority, 0);
        selectable.priority = Priority;
        selectable.rect = rect;
    }

    void RemoveSelectable()
    {
        selectable?.Expire();
        selectable = null;
    }

    // ---- gamepad events

    public virtual void Focus(bool auto)
    {
        focused = true;
        if (InputManager.device == InputManager.Device.Gamepad) hint = Hint.Drop(rect, auto ? HintDelay : 0);
    }

    public virtual void Defocus()
    {
        focused = false;
        hint.OrNull()?.Clear();
        hint = null;
    }

    protected void FlashHint() => hint.OrNull()?.Action();

    // ---- pointer events

    public virtual void OnPointerEnter()
    {
        if (!Pointer.pressed && !focused) Focus(false);
        AudioManager.PlayHoverSound();
    }

    public virtual void OnPointerExit()
    {
        if (focused) Defocus();
    }

    public virtual void OnPointerPress()
    {
        if (Pointer.discrete && !Pointer.pressed && !focused) Focus(false);
    }

    public virtual void OnPointerRelease()
    {
        if (Pointer.discrete && focused) Defocus();
    }

    public virtual void OnPointerReleaseAsButton()
    {
        hasEarlyPress = !isReady;
        if (!isReady) return;
        AudioManager.PlayClickSound();
        if (Pointer.discrete) Defocus();
        Action();
    }

    public virtual void OnTap()
    {
        OnPointerReleaseAsButton();
        focusTime = TapHighlightDuration;
    }
}
