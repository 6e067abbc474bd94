namespace Clv;

/// <summary>A sign on the Classic screen that can be pressed by pointer, finger and gamepad.</summary>
public abstract class SymbolButton : VexelBehavior
{
    /// <summary>Among all that stands there.</summary>
    protected const float depth = 0.2f;
    /// <summary>Seconds before the frame closes in on what the gamepad has come to by itself, and for which a tapped sign stays lit.</summary>
    const float hintDelay = 0.25f, afterglow = 0.25f;
    /// <summary>Pixels around the sign that belong to it.</summary>
    const int padding = 8;

    public bool focused;
    /// <summary>In pixels.</summary>
    public Rect Place => Rect.Between(rect.Min / View.frag, rect.Max / View.frag);
    protected ScreenTrigger trigger;
    protected BitmapText render;
    protected Symbol symbol_;
    /// <summary>For the gamepad, as long as it can be pressed.</summary>
    Selectable selectable;
    Hint hint;
    /// <summary>In shares of the picture.</summary>
    Rect rect;
    string shown;
    float focusTime;
    /// <summary>It can be pressed; a press that came too early is taken then.</summary>
    bool isReady, isPressedEarly;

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

    protected override void OnDestroyed() => Withdraw();

    /// <summary>What the gamepad goes to sooner or later than to others.</summary>
    protected abstract float Priority { get; }
    public abstract void Action();

    public virtual void OnSymbolInstall() => render.SetPixelOffset(new Vector2(-symbol_.size / 2));

    // ---- every frame

    protected void SetSymbol(string name)
    {
        if (name == shown) return;
        if (!Symbol.lookup.TryGetValue(name, out string sign)) throw new InvalidOperationException(name + " not found");
        render.text = sign;
        shown = name;
    }

    /// <summary>While it comes it keeps presses from what lies below.</summary>
    protected void Refresh(float alpha, bool isReady, bool isComing)
    {
        var place = Vector.ToVector2(node.Position);
        trigger.max = (symbol_.size / 2 + padding) * View.frag;
        trigger.min = -trigger.max;
        trigger.enabled = isReady || isComing && alpha > 0;
        this.isReady = isReady;
        rect = Rect.Between(place + trigger.min, place + trigger.max);
        if (hint.Exists()) hint.rect = rect;
        if (isReady) Offer();
        else Withdraw();
        focusTime = Motion.MoveTowards(focusTime, 0, Clock.RealDelta);
        render.enabled = alpha > 0;
        render.material.colour = Lit with { A = alpha };
        bool isPressed = isPressedEarly && isReady;
        isPressedEarly &= trigger.enabled && !isReady;
        if (isPressed) OnPointerReleaseAsButton();
    }

    Colour Lit => focused && Pointer.pressed && Pointer.continuous ? ColorTheme.option : focused || focusTime > 0 ? ColorTheme.focus : ColorTheme.primary;

    void Offer()
    {
        selectable ??= new Selectable(this, Priority, 0);
        selectable.priority = Priority;
        selectable.rect = rect;
    }

    void Withdraw()
    {
        selectable?.Expire();
        selectable = null;
    }

    // ---- what the gamepad does with it

    public virtual void Focus(bool auto)
    {
        focused = true;
        if (InputManager.device == InputManager.Device.Gamepad) hint = Hint.Drop(rect, auto ? hintDelay : 0);
    }

    public virtual void Defocus()
    {
        focused = false;
        hint.OrNull()?.Clear();
        hint = null;
    }

    protected void FlashHint() => hint.OrNull()?.Action();

    // ---- told by the pointer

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
        isPressedEarly = !isReady;
        if (!isReady) return;
        AudioManager.PlayClickSound();
        if (Pointer.discrete) Defocus();
        Action();
    }

    public virtual void OnTap()
    {
        OnPointerReleaseAsButton();
        focusTime = afterglow;
    }
}
