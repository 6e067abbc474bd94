namespace Clv;

/// <summary>Arranges the two dialog windows in the Modern style, like two cards: the focused one lies on top, and the other one is dimmed.</summary>
public class GroveUI_Modern : Behaviour, IGroveWindows
{
    /// <summary>Acceleration and maximum speed of <see cref="blend"/> and <see cref="tabHeight"/>, per second squared and per second.</summary>
    const float Acceleration = 32, MaxSpeed = 32;
    /// <summary>In canvas pixels.</summary>
    const float Stagger = 8;
    /// <summary>Opacity of the unfocused text.</summary>
    const float UnfocusedAlpha = 0.25f;

    /// <summary>Fraction of the screen height that remains for the unfocused window in the compact layout, as long as it can take the focus.</summary>
    public static float collapsedSize = 0.25f;

    public GroveDialogManager manager;
    public ModernGroveConversation leftConversation, rightConversation;
    public DialogWindow leftWindow, rightWindow;
    public DialogWindowConfig leftConfig, rightConfig;
    public DialogView view;
    /// <summary>The window on top: 0 is left, 1 is right.</summary>
    public int side, sideLast = -1;
    public float blend, blendTarget, blendVelocity;
    /// <summary>From 0 to 1. Collapses the unfocused window further while it cannot take the focus.</summary>
    public float tabHeight, tabTarget, tabVelocity, tabLast;
    float lastWidth;

    public void SetManager(GroveDialogManager manager) => this.manager = manager;
    public void FocusLeft() => blendTarget = 0;
    public void FocusRight() => blendTarget = 1;
    public void BeginDialog() => StartCoroutine(AnimateOpening());

    // ---- opening

    public void ConfigureWindows(DialogWindowConfig left, DialogWindowConfig right)
    {
        (leftConfig, rightConfig) = (left, right);
        var edge = ModernSettings.handedness == Handedness.Left ? WindowPlacement.Left : WindowPlacement.Right;
        Configure(left.modern, WindowPlacement.TopLeft);
        Configure(right.modern, WindowPlacement.TopRight);

        void Configure(DialogWindowOptions options, WindowPlacement corner)
        {
            options.shiftView = false;
            options.regularLayout = new WindowLayout { placement = corner, normalizedSize = new Vector2(0.5f), useMargin = Canvas.Width >= DialogWindowOptions.MinWidth, useContentSize = false };
            options.compactLayout = new WindowLayout { placement = edge, normalizedSize = new Vector2(0.5f, 1 - collapsedSize), useMargin = false, useContentSize = false };
        }
    }

    public IEnumerator<Wait> AnimateOpening()
    {
        if (ModernSettings.useCompactLayout)
        {
            view = DialogView.GetInstance();
            view.SetReference(leftConfig.modern);
            view.EnterView(-1, false);
            while (view.isAnimating) yield return null;
        }
        manager.StartConversation();
    }

    public void StartConversations(BaseConversation left, BaseConversation right)
    {
        (leftConversation, rightConversation) = ((ModernGroveConversation)left, (ModernGroveConversation)right);
        (leftWindow, rightWindow) = (leftConversation.window, rightConversation.window);
        if (ModernSettings.useCompactLayout) rightWindow.textStack.anchorToBottom = false;
        ConfigureWindow(leftWindow, rightWindow, right);
        ConfigureWindow(rightWindow, leftWindow, left);
    }

    void ConfigureWindow(DialogWindow window, DialogWindow other, BaseConversation otherConversation)
    {
        window.animateLayout = false;
        window.textStack.reflowOnResize = false;
        window.onClickOutside += () =>
        {
            if (IsPointerIn(other)) manager.SetFocus(otherConversation, false);
        };
        // A window that opens takes over the gamepad. This component takes it back, and passes input on to the focused window.
        window.onWillBecomeVisible += RegisterForGamepad;
    }

    static bool IsPointerIn(DialogWindow window) => window.Get<Rectangle>().Contains(Canvas.ToCanvas(Pointer.current.Position));

    // ---- update

    protected override void Update()
    {
        if (manager?.running != true || !leftWindow.Exists() || !rightWindow.Exists() || !leftWindow.isVisible || !rightWindow.isVisible) return;
        blend = Maths.AccelerateTowards(blend, blendTarget, ref blendVelocity, Acceleration, MaxSpeed);
        side = (int)MathF.Round(blend);
        if (side != sideLast) (side != 0 ? rightWindow : leftWindow).node.SiblingIndex = 1;
        float rightWeight = Math.Clamp(blend, 0, 1);
        leftWindow.textStack.canvasGroup.alpha = 1 - (1 - UnfocusedAlpha) * rightWeight;
        rightWindow.textStack.canvasGroup.alpha = UnfocusedAlpha + (1 - UnfocusedAlpha) * rightWeight;
        if (ModernSettings.useCompactLayout) PlaceCompact();
        else PlaceRegular();
        ReflowWhenWidthChanges();
        sideLast = side;
    }

    /// <summary>The text layout depends on the width alone.</summary>
    void ReflowWhenWidthChanges()
    {
        if (leftWindow.panelSize.X == lastWidth) return;
        lastWidth = leftWindow.panelSize.X;
        leftWindow.textStack.QueueReflow(0, false, true);
        rightWindow.textStack.QueueReflow(0, false, true);
    }

    /// <summary>Places the windows side by side. While the focus moves, they part and close again in the opposite order.</summary>
    void PlaceRegular()
    {
        float easedBlend = Lerp.EaseInOut(0, 1, blend);
        float horizontalOffset = Stagger * Math.Clamp(0.5f * MathF.Cos(MathF.Tau * Math.Clamp(blend, 0, 1)) + 0.5f, 0, 1);
        leftWindow.finalOffset = new Vector2(horizontalOffset, Stagger * (1 - easedBlend) - Stagger / 2);
        rightWindow.finalOffset = new Vector2(-horizontalOffset, Stagger * easedBlend - Stagger / 2);
    }

    /// <summary>Places the windows one above the other at one edge of the screen. Only a strip of the unfocused window remains visible.</summary>
    void PlaceCompact()
    {
        tabTarget = leftConversation.CanFocus && rightConversation.CanFocus ? 0 : 1;
        tabHeight = Maths.AccelerateTowards(tabHeight, tabTarget, ref tabVelocity, Acceleration, MaxSpeed);
        float stripHeight = collapsedSize * (1 - 0.75f * Math.Clamp(tabHeight, 0, 1));
        if (tabHeight != tabLast)
            foreach (var window in new[] { leftWindow, rightWindow })
            {
                window.layout.normalizedSize.Y = 1 - stripHeight;
                window.ForceLayoutUpdate(false);
            }
        float easedBlend = Lerp.EaseInOut(0, 1, blend), seamY = (2 * easedBlend - 1) * (1 - 2 * stripHeight) * Canvas.Height / 2;
        leftWindow.finalOffset = new Vector2(2 * Stagger * easedBlend, leftWindow.panelSize.Y / 2 + seamY);
        rightWindow.finalOffset = new Vector2(2 * Stagger * (1 - easedBlend), seamY - rightWindow.panelSize.Y / 2);
        tabLast = tabHeight;
    }

    public void CleanUp()
    {
        Gamepad.Remove(this);
        leftWindow.CloseAndRemove(null, true);
        rightWindow.CloseAndRemove(null, true);
        if (ModernSettings.useCompactLayout) DialogView.GetInstance().ExitView(-1, false, true);
    }

    protected override void OnDestroyed() => Gamepad.Remove(this);

    // ---- gamepad: controls the focused window; left and right move the focus

    DialogWindow FocusedWindow => rightConversation.IsFocused ? rightWindow : leftWindow;

    void RegisterForGamepad()
    {
        Gamepad.Remove(this);
        Gamepad.Add(this);
    }

    public void OnGamepadAction() => FocusedWindow.OnGamepadAction();
    public void OnGamepadScroll(Vector2 direction) => FocusedWindow.OnGamepadScroll(direction);
    public void OnGamepadDefocus() => FocusedWindow.OnGamepadDefocus();
    public void OnGamepadDisable() => FocusedWindow.OnGamepadDisable();

    public void OnGamepadSelect(Vector2 direction)
    {
        var previousWindow = FocusedWindow;
        if (MathF.Abs(direction.X) <= MathF.Abs(direction.Y)) previousWindow.OnGamepadSelect(direction);
        else if (direction.X > 0) manager.FocusRight();
        else manager.FocusLeft();
        if (FocusedWindow != previousWindow) previousWindow.OnGamepadDefocus();
    }
}
