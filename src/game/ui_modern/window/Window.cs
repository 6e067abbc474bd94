/*
 * Places, sizes and fades one panel, and tells its content and subscribers when the layout or
 * visibility changes. SetVisibleState records the wanted state; Update moves the alphas towards it
 * frame by frame, while UpdateImmediate jumps there. The layout has two stages: UpdateTargetLayout
 * asks WindowLayout, and possibly the content, for a rectangle, then UpdateActualLayout eases or
 * snaps the panel to it. ForceLayoutUpdate runs both at once and makes the regular updates skip
 * them until the end of the frame. Create must run first, as it fetches the components that the
 * updates write to.
 */
namespace Clv.UI.Modern;

/// <summary>Base class of Modern windows: a panel that positions itself, animates changes of its layout, and fades. Initially closed.</summary>
public class Window : VexelBehavior, IWindowContainer
{
    const float baseWindowPadding = 64, minWindowPadding = 32, maxWindowPadding = 96;
    /// <summary>A full fade takes a sixth of a second.</summary>
    protected const float fadeSpeed = 6;
    /// <summary>Smaller changes of the layout are neither animated nor reported to listeners. In canvas units.</summary>
    const float MinAnimatedDistance = 0.1f;

    public WindowLayout layout = new();
    public bool animateLayout;
    /// <summary>Whether a backdrop covers the whole screen while the window is open.</summary>
    public bool useBackgroundFill;
    /// <summary>Whether the window also receives presses outside its panel.</summary>
    public bool useFullscreenRaycast;
    public float blackout;
    public float animationSmoothing = 0.1f;

    public Action onLayoutChanged = () => { }, onWillBecomeVisible = () => { }, onBecameHidden = () => { }, onDestroy = () => { };

    protected IWindowContent content;
    protected Rectangle rectTransform, regionTransform;
    protected CanvasGroup contentCanvasGroup;
    protected WindowPanel panel;

    /// <summary>
    /// The panel as last laid out, without finalOffset, which moves only the node.
    /// </summary>
    public Rect panelRect;
    public Vector2 panelSize, panelPosition;
    /// <summary>Shifts the panel from its position in the layout. Set by other components.</summary>
    public Vector2 finalOffset;
    public bool animateLayoutChange;
    Vector2 targetSize, targetPosition, panelSizeFrom, panelSizeTo, panelPositionFrom, panelPositionTo;
    /// <summary>
    /// animationDelta is the distance at the start of an ease, animationProgress what is left of
    /// it.
    /// </summary>
    float animationDelta, animationProgress, animationVelocity;
    bool forcedLayoutUpdate, isLayoutStale, isLayoutStaleLast, isMarkedForRemoval;
    float mainAlpha, mainAlphaLast, panelAlpha = 1, panelAlphaLast = 1;
    bool showPanel, showBackground;
    Vector4 baseHitMargin;

    public virtual bool isVisible => mainAlpha > 0;
    public virtual bool isPanelVisible => panelAlpha * mainAlpha > 0;
    public virtual bool isAnimating => isBusyFading || animateLayoutChange;
    public virtual bool isBusyFading => mainAlpha != mainAlphaLast || panelAlpha != panelAlphaLast;

    protected override void Create()
    {
        rectTransform = node.GetOrAdd<Rectangle>();
        regionTransform = node.Parent.Get<Rectangle>();
        panel = node.GetOrAdd<WindowPanel>();
        // Kept so that Update can restore it once useFullscreenRaycast is off.
        baseHitMargin = panel.hitMargin;
        GetOrCreateContentHolder();
        SetInitialClosedState();
        // Also does the first layout, which may call GetContainedSize. A subclass that is its own
        // content must prepare what that method reads before calling base.Create.
        BindWindowContent(null);
    }

    void GetOrCreateContentHolder()
    {
        var holder = node.Find("Content");
        if (holder == null)
        {
            holder = new Node("Content", node);
            holder.Add<Rectangle>().Stretch();
        }
        contentCanvasGroup = holder.GetOrAdd<CanvasGroup>();
    }

    void SetInitialClosedState()
    {
        SetPointerTarget(false);
        contentCanvasGroup.alpha = panel.colour.A;
        Apply();
    }

    void SetPointerTarget(bool state) => panel.hitByPointer = contentCanvasGroup.blocksHits = contentCanvasGroup.interactable = state;

    /// <summary>Null searches for content on the window's node and below.</summary>
    public virtual void BindWindowContent(IWindowContent content)
    {
        content ??= node.GetInChildren<IWindowContent>();
        content?.BindWindowContainer(this);
        this.content = content;
        UpdateImmediate();
    }

    // ---- visibility

    public virtual void Open(bool animate) => SetVisibleState(true, false, animate);
    public virtual void Close(bool animate) => SetVisibleState(false, false, animate);
    /// <summary>
    /// Negates the requested state, not the visible one, so toggling during a fade reverses it.
    /// </summary>
    public virtual void ToggleVisibleState(bool panelOnly, bool animate) => SetVisibleState(!showPanel, panelOnly, animate);

    public virtual void CloseAndRemove(Action onDestroy, bool animate)
    {
        this.onDestroy += onDestroy;
        // Must be set before Close: without animation, Close reaches the removal check at the end
        // of UpdateVisibility right away.
        isMarkedForRemoval = true;
        Close(animate);
    }

    public virtual void SetVisibleState(bool state, bool panelOnly, bool animate)
    {
        showPanel = state;
        // With panelOnly, the backdrop keeps its state, so the panel can disappear in front of it.
        if (!panelOnly) showBackground = state;
        if (!animate) UpdateImmediate();
    }

    // ---- update

    protected override void Update()
    {
        panel.hitMargin = useFullscreenRaycast ? new Vector4(-8 * Canvas.Width) : baseHitMargin;
        if (!forcedLayoutUpdate)
        {
            UpdateTargetLayout();
            UpdateActualLayout(animateLayout);
        }
        // Runs even if the layout is skipped, so that fades do not stall.
        UpdateVisibility(true);
    }

    void UpdateImmediate()
    {
        if (!forcedLayoutUpdate)
        {
            UpdateTargetLayout();
            UpdateActualLayout(false);
        }
        UpdateVisibility(false);
    }

    /// <summary>Updates the layout immediately. The regular update is skipped in this frame.</summary>
    public virtual void ForceLayoutUpdate(bool animate)
    {
        UpdateTargetLayout();
        // Drops a running ease, which would otherwise continue to its old target.
        // UpdateActualLayout then starts a new one from the current size and position. Later
        // updates continue it only if animateLayout is on.
        if (animate) animateLayoutChange = false;
        UpdateActualLayout(animate);
        // One pending reset per frame is enough. On an inactive node the flag stays off, so it
        // does not depend on a coroutine to clear it.
        if (forcedLayoutUpdate || !node.IsActiveInScene) return;
        forcedLayoutUpdate = true;
        StartCoroutine(TimeUtils.DelayEndOfFrame(() => forcedLayoutUpdate = false));
    }

    // ---- layout

    public virtual Rect GetAvailableSpace()
    {
        var region = GetRegionRect();
        return layout.useMargin ? WindowLayout.ReduceByMargin(region, 0) : region;
    }

    Rect GetRegionRect() => regionTransform.OrNull()?.Rect ?? new Rect(0, 0, Canvas.Width, Canvas.Height);

    public virtual Rect GetContainerRect()
    {
        layout.region = GetRegionRect();
        return layout.GetPanelRect(layout.region);
    }

    public virtual Rect GetContainerRect(Vector2 contentSize)
    {
        layout.region = GetRegionRect();
        return layout.GetPanelRect(layout.region, contentSize);
    }

    void UpdateTargetLayout()
    {
        var rect = GetContainerRect();
        // The first rectangle is the room offered to the content, the second is fitted to its
        // answer. In a container of 1000 by 600, a DialogWindow with text 250 high reports 1000 by
        // 250.
        if (layout.useContentSize && content != null)
        {
            layout.contentSize = content.GetContainedSize(rect.Size);
            rect = GetContainerRect(layout.contentSize);
        }
        targetSize = rect.Size;
        targetPosition = rect.Centre;
    }

    void UpdateActualLayout(bool animate)
    {
        var resize = Vector2.Abs(panelSize - targetSize);
        var movement = Vector2.Abs(panelPosition - targetPosition);
        float distance = Maths.Max(resize.X, resize.Y, movement.X, movement.Y);
        // Measured before the panel moves, so that even a change made at once is reported to
        // listeners.
        isLayoutStale = distance > MinAnimatedDistance;
        // A running ease goes first and ignores new targets. Once it has ended, the next update
        // compares again and starts another ease if needed.
        if (animate && animateLayoutChange) Ease();
        else if (animate && isLayoutStale) StartEase(distance);
        else (panelSize, panelPosition) = (targetSize, targetPosition);

        panelRect = Rect.Between(panelPosition - panelSize / 2, panelPosition + panelSize / 2);
        rectTransform.SetSize(panelSize);
        node.LocalPosition = new Vector3(panelPosition + finalOffset, 0);
        // Notify listeners once more after the panel has settled.
        if (isLayoutStale || isLayoutStaleLast)
        {
            onLayoutChanged();
            (content as IWindowListener)?.OnLayoutChanged();
        }
        isLayoutStaleLast = isLayoutStale;
    }

    void StartEase(float distance)
    {
        animateLayoutChange = true;
        // Both start at the largest single change: if the height grows by 300 and the centre moves
        // by 150, at 300.
        animationProgress = animationDelta = distance;
        animationVelocity = 0;
        (panelSizeFrom, panelPositionFrom) = (panelSize, panelPosition);
        (panelSizeTo, panelPositionTo) = (targetSize, targetPosition);
    }

    void Ease()
    {
        animationProgress = Maths.DampedSpring(animationProgress, 0, ref animationVelocity, animationSmoothing);
        // The last unit is skipped, so the ease ends instead of creeping towards zero.
        if (animationProgress < 1)
        {
            animationProgress = 0;
            animateLayoutChange = false;
        }
        // 1 at the start, 0 at the target: with 75 of 300 left it is 0.25, three quarters of the
        // way. The divisor is above MinAnimatedDistance, as smaller changes start no ease.
        float remaining = Math.Clamp(animationProgress / animationDelta, 0, 1);
        panelSize = Vector2.Lerp(panelSizeTo, panelSizeFrom, remaining);
        panelPosition = Vector2.Lerp(panelPositionTo, panelPositionFrom, remaining);
    }

    // ---- fading

    void UpdateVisibility(bool animate)
    {
        bool isFilled = showBackground && useBackgroundFill;
        float targetAlpha = isFilled || showPanel ? 1 : 0;
        if (animate)
        {
            // At 60 frames per second this is 0.1, so a full fade takes ten frames.
            float step = fadeSpeed * Clock.Delta;
            mainAlpha = Motion.MoveTowards(mainAlpha, targetAlpha, step);
            // A window that is just appearing fades by mainAlpha alone. If panelAlpha rose along
            // with it, their product would lag behind: 0.25 when both are at 0.5. Later,
            // panelAlpha fades separately only in front of a backdrop.
            if (mainAlpha > 0 && mainAlphaLast == 0 && showPanel) panelAlpha = 1;
            else if (isFilled) panelAlpha = Motion.MoveTowards(panelAlpha, showPanel ? 1 : 0, step);
        }
        else
        {
            mainAlpha = targetAlpha;
            panelAlpha = showPanel ? 1 : 0;
        }
        if (mainAlpha > 0 && mainAlphaLast == 0)
        {
            // Precedes Apply, so listeners can prepare the content before its new alpha is set.
            // isVisible is already true for them.
            SetPointerTarget(true);
            (content as IWindowListener)?.OnWillBecomeVisible();
            onWillBecomeVisible();
        }
        Apply();
        if (mainAlpha == 0 && mainAlphaLast > 0)
        {
            (content as IWindowListener)?.OnBecameHidden();
            onBecameHidden();
            SetPointerTarget(false);
        }
        mainAlphaLast = mainAlpha;
        panelAlphaLast = panelAlpha;
        if (mainAlpha > 0 || !isMarkedForRemoval) return;
        // Cleared first, so that an update triggered by onDestroy does not remove the window a
        // second time.
        isMarkedForRemoval = false;
        onDestroy();
        node.Destroy();
    }

    void Apply()
    {
        bool hasBackground = useBackgroundFill || blackout > 0;
        // The panel still holds the previous values here, so the comparison must precede the
        // assignments.
        if (hasBackground != panel.useBackground || useBackgroundFill != panel.useBackgroundFill) panel.Redraw();
        panel.useBackground = hasBackground;
        panel.useBackgroundFill = useBackgroundFill;
        contentCanvasGroup.alpha = mainAlpha * panelAlpha;
        // Leaves out panelAlpha, which goes to the material separately, so the tint stays full
        // when only the panel is hidden.
        panel.tint = Colour.White.Faded(mainAlpha);
        panel.material.Set("_PanelAlpha", panelAlpha);
        panel.material.Set("_Blackout", Math.Clamp(blackout, 0, 1));
    }

    // ---- padding

    public static float GetPadding() => Math.Clamp(baseWindowPadding * ModernSettings.uiScale, minWindowPadding, maxWindowPadding);

    /// <summary>Left, top, right, bottom. At edges of the screen that the panel touches, the padding also covers the unsafe area.</summary>
    public static Vector4 GetSafeAreaPadding(WindowLayout layout)
    {
        // For example 64 at a uiScale of 1, but 32 at 0.25 and 96 at 2, because of the limits.
        var padding = new Vector4(GetPadding());
        if (!layout.IsAnchored()) return padding;
        var safeMargin = UIUtility.GetSafeAreaAsMargin();
        var vector = layout.placementVector;
        bool isAtSide = layout.IsAnchoredToSide(), isLengthwise = layout.IsAnchoredLengthwise();
        // The larger value counts, not the sum: with a padding of 64, an unsafe margin of 90 gives
        // 90, and one of 30 leaves 64. Windows at a side also touch the top and bottom, lengthwise
        // ones the left and right.
        return Vector4.Max(padding, new Vector4(
            vector.X < 0 || isLengthwise ? safeMargin.X : 0,
            vector.Y > 0 || isAtSide ? safeMargin.Y : 0,
            vector.X > 0 || isLengthwise ? safeMargin.Z : 0,
            vector.Y < 0 || isAtSide ? safeMargin.W : 0));
    }
}
