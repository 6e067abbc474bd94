namespace Clv.UI.Modern;

/// <summary>Shifts the view so that a conversation's window does not cover the focal point.</summary>
public class DialogView : Behaviour
{
    public static DialogView main;
    static float autoDurationFactor = 1, engagedAccelerationFactor = 0.5f, idleThreshold = 1, minDuration = 0.5f;
    const float RestSpeed = 0.01f;
    const int TransformOrder = -90;

    public bool isEngaged, isFullyEngaged, isAnimating, pauseAnimation;
    /// <summary>Called whenever the shift is updated.</summary>
    public Action onSetTransform = () => { };

    /// <summary>The shift as part of the view; null in scenes whose view cannot be shifted.</summary>
    public ViewboxTransform trs;
    WindowLayout layout;
    DialogWindow window;
    DialogWindowOptions options;
    float blend, duration, idle;
    /// <summary>In half view heights, the velocity per second.</summary>
    Vector2 positionFrom, positionTo, positionTarget, positionLast, positionLazy, positionVelocity;
    bool clearReferenceOnExit;

    public FocalPoint focalPoint => options?.focalPoint;

    public static DialogView GetInstance() => main.OrNull() ?? new Node("_DialogView").Add<DialogView>();

    protected override void Create()
    {
        main = this;
        if (GameStateManager.main.OrNull()?.enableViewbox != true) return;
        trs = ViewboxUtility.GetViewbox()?.AddTransform("Dialog", TransformOrder);
        if (trs != null) trs.color = ColorTheme.viewboxUI;
    }

    // ---- reference

    public void SetReference(DialogWindowOptions options)
    {
        ClearReference();
        this.options = options;
        layout = options.AsWindowLayout();
    }

    public void SetReference(DialogWindow window)
    {
        ClearReference();
        this.window = window;
        (layout, options) = (window.layout, window.options);
        window.onLayoutChanged += OnWindowLayoutChanged;
        // If the view cannot be shifted, the window does not slide in either.
        if (trs != null) SetWindowOffset(1);
    }

    public void ClearReference()
    {
        if (window != null) window.onLayoutChanged -= OnWindowLayoutChanged;
        (window, layout, options) = (null, null, null);
        // The next conversation may set its reference before the view has returned. It must not be cleared then.
        clearReferenceOnExit = false;
    }

    void OnWindowLayoutChanged()
    {
        if (isEngaged) positionTo = positionTarget = GetViewboxOffset();
    }

    // ---- enter and exit

    /// <summary>Returns the duration of the move in seconds, or <paramref name="duration"/> if that is longer.</summary>
    public float EnterView(float duration, bool immediate)
    {
        if (isEngaged || trs == null) return duration;
        isEngaged = true;
        return StartMove(GetViewboxOffset(), duration, immediate);
    }

    public float ExitView(float duration, bool immediate, bool clearReference)
    {
        if (!isEngaged) return duration;
        isEngaged = isFullyEngaged = false;
        clearReferenceOnExit = clearReference;
        return StartMove(Vector2.Zero, duration, immediate);
    }

    float StartMove(Vector2 targetPosition, float minSeconds, bool immediate)
    {
        isAnimating = true;
        idle = blend = 0;
        (positionFrom, positionTo) = (trs.position, targetPosition);
        float seconds = CalculateDuration(minSeconds);
        if (immediate || Maths.Approximately(seconds, 0)) UpdateViewboxOffset(true);
        return seconds;
    }

    /// <summary>Longer distances take longer, but not in proportion.</summary>
    float CalculateDuration(float minSeconds)
    {
        duration = MathF.Pow(Vector2.Distance(positionFrom, positionTo), 0.25f) * autoDurationFactor;
        if (layout?.IsAnchored() == true) duration = MathF.Max(duration, minDuration);
        return MathF.Max(duration, minSeconds);
    }

    protected override void Update()
    {
        if (!pauseAnimation && trs != null) UpdateViewboxOffset(false);
    }

    void UpdateViewboxOffset(bool immediate)
    {
        if (isAnimating) Animate(immediate);
        else if (isFullyEngaged) Follow();
    }

    void Animate(bool immediate)
    {
        blend = immediate || duration <= 0 ? 1 : MathF.Min(1, blend + Clock.Delta / duration);
        bool isDone = blend == 1;
        SetWindowOffset(isEngaged ? 1 - blend : blend);
        SetPosition(Vector2.Lerp(positionFrom, positionTo, Lerp.EaseInOut(0, 1, blend)));
        positionTarget = trs.position;
        if (!isDone) return;
        isAnimating = false;
        if (isEngaged)
        {
            isFullyEngaged = true;
            positionVelocity = Vector2.Zero;
            positionLazy = positionLast = positionTarget = GetViewboxOffset();
        }
        else if (clearReferenceOnExit) ClearReference();
    }

    /// <summary>The window may grow during the conversation. The view starts to follow once the window has been at rest for a moment.</summary>
    void Follow()
    {
        idle += Clock.Delta;
        if (positionTarget != positionLast) idle = 0;
        if (idle > idleThreshold || positionVelocity.Length() > RestSpeed) positionLazy = positionTarget;
        SetPosition(Maths.AccelerateTowards(trs.position, positionLazy, ref positionVelocity, engagedAccelerationFactor));
        positionLast = positionTarget;
    }

    void SetPosition(Vector2 position)
    {
        trs.position = position;
        onSetTransform();
    }

    /// <summary>A window at an edge of the screen slides in from outside, and out again.</summary>
    void SetWindowOffset(float blend)
    {
        if (window.Exists() && layout.IsAnchored()) window.finalOffset = layout.placementVector * window.panelSize * Lerp.EaseInOut(0, 1, blend);
    }

    // ---- calculation

    /// <summary>Returns how far to shift the view so that the window does not cover the focal point.</summary>
    Vector2 GetViewboxOffset()
    {
        if (layout == null) return Vector2.Zero;
        layout.Recalculate();
        options.focalPoint.Update();
        var region = layout.GetRegionOrDefault();
        var panelVector = layout.GetPanelVector();
        var focusRect = options.focalPoint.GetCanvasRect();
        var panelRect = window.Exists() ? window.panelRect : layout.GetPanelRect(new Vector2(layout.GetPanelRect().Width, 0));
        // Use the position that the target had before the view was shifted.
        if (options.focalPoint.usingTarget)
        {
            var viewOffset = trs.position * region.Height / 2;
            focusRect = new Rect(focusRect.X + viewOffset.X, focusRect.Y + viewOffset.Y, focusRect.Width, focusRect.Height);
        }
        float x = GetOverlap(panelVector.X, focusRect.X, focusRect.Right, panelRect.X, panelRect.Right), y = GetOverlap(panelVector.Y, focusRect.Y, focusRect.Top, panelRect.Y, panelRect.Top);
        // Shift along the axis on which the window leaves space.
        if (layout.placement == WindowPlacement.Center) return MathF.Abs(panelVector.X) > MathF.Abs(panelVector.Y) ? new Vector2(x, 0) : new Vector2(0, y);
        if (layout.placementVector.X == 0) return new Vector2(0, y);
        return new Vector2(options.focalPoint.IsIdentity() ? panelRect.Width * layout.placementVector.X / region.Height : x, 0);

        float GetOverlap(float direction, float focusLow, float focusHigh, float panelLow, float panelHigh)
        {
            if (direction == 0) return 0;
            float overlap = direction > 0 ? focusHigh - panelLow : panelHigh - focusLow;
            return MathF.Sign(direction) * MathF.Max(overlap, 0) / region.Height * 2;
        }
    }
}
