namespace Clv.UI.Modern;

/// <summary>Indicates at the upper and lower edge of a scroll view that there is more content.</summary>
public partial class OverflowIndicator : Behaviour
{
    public static float defaultOverflowThreshold = 0.01f;
    public static float defaultFadeHeight = 0.25f;
    public static float defaultFadeAlpha = 0.8f;
    public static float defaultFadeFactor = 1;

    /// <summary>Whether a gradient darkens the text towards the edges.</summary>
    public bool useFadeMode;
    public ScrollView scrollRect;
    public OverflowActions actions;
    public Action onActionAbove = delegate { };
    public Action onActionBelow = delegate { };
    public Rectangle rectTransform;
    public Edge above, below;
    /// <summary>x and z: margins left and right of the bars. y and w: height of the upper and the lower edge, or 0 for the height of the bar.</summary>
    public Vector4 margin;
    /// <summary>Content that extends beyond the edge by less than this is not indicated, in canvas units.</summary>
    public float overflowThreshold = defaultOverflowThreshold;
    public float scrollMargin;
    public float fadeFactor = defaultFadeFactor, fadeHeight = defaultFadeHeight, fadeAlpha = defaultFadeAlpha;
    public bool initialized, isVisible, alwaysMask, disableMask;
    public bool updateOverflow = true;

    protected override void Create() => Init();
    protected override void OnDestroyed() => ModernSettings.scaleUpdated -= UpdateTextMeshes;

    public void Init()
    {
        if (initialized) return;
        initialized = isVisible = true;
        rectTransform = Get<Rectangle>();
        above = new Edge(this, Find("Above"), -1);
        below = new Edge(this, Find("Below"), 1);
        UpdateTextMeshes();
        ModernSettings.scaleUpdated += UpdateTextMeshes;
        if (actions.Exists())
        {
            actions.Init();
            actions.onActionAbove += () => onActionAbove();
            actions.onActionBelow += () => onActionBelow();
            above.rectTransformAction = actions.rectTransformAbove;
            below.rectTransformAction = actions.rectTransformBelow;
        }
        if (!useFadeMode) return;
        SetupFadeRendering();
        UpdateFadeHeights();
    }

    protected override void Update()
    {
        if (updateOverflow) UpdateIndicators();
    }

    void OnRectangleChanged()
    {
        if (initialized && useFadeMode) UpdateFadeHeights();
    }

    public void UpdateIndicators()
    {
        float contentHeight = scrollRect.content.Size.Y, viewHeight = scrollRect.view.Size.Y;
        float scrolledHeight = MathF.Max(viewHeight - contentHeight, 0) + scrollRect.content.node.LocalPosition.Y;
        float range = MathF.Max(contentHeight - viewHeight, 0), clampedHeight = Math.Clamp(scrolledHeight, 0, range);
        above.overflow = MathF.Max(clampedHeight - overflowThreshold, 0);
        above.overflowRaw = scrolledHeight;
        below.overflow = MathF.Max(range - clampedHeight - overflowThreshold, 0);
        below.overflowRaw = range - scrolledHeight;
        above.Update(false);
        below.Update(false);
    }

    public void SetVisibleState(bool state, bool immediate)
    {
        isVisible = state;
        if (state) SetImmediateMask();
        above.SetVisibleState(state, immediate);
        below.SetVisibleState(state, immediate);
    }

    public void SetImmediateMask()
    {
        above.SetImmediateMask();
        below.SetImmediateMask();
    }

    public void SetMargin(Vector4 margin)
    {
        this.margin = margin;
        UpdateTextMeshes();
    }

    public void SetMarginFromWindowPadding(Vector4 padding)
    {
        float minPadding = Maths.Min(padding.X, padding.Y, padding.Z, padding.W);
        SetMargin(new Vector4(padding.X, minPadding, padding.Z, minPadding));
    }

    public void UpdateTextMeshes()
    {
        if (above == null || below == null) return;
        above.UpdateTextMesh();
        below.UpdateTextMesh();
        scrollMargin = MathF.Max(above.GetMaxHeight(), below.GetMaxHeight());
    }

    public void UpdateFadeHeights()
    {
        above.UpdateFadeHeight();
        below.UpdateFadeHeight();
    }

    /// <summary>Draws the gradients in front of the text, and the masks behind the bars.</summary>
    public void SetupFadeRendering()
    {
        node.SiblingIndex = int.MaxValue;
        above.SetupFadeRendering();
        below.SetupFadeRendering();
    }
}
