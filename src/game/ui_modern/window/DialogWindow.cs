namespace Clv.UI.Modern;

/// <summary>Window of a Modern conversation: a column of text, with which it grows.</summary>
public partial class DialogWindow : Window, IWindowContent, ICanvasDown, ICanvasUp, ICanvasClick
{
    const float minAnchoredWidth = 1 / 3f, maxAnchoredWidth = 0.5f;
    /// <summary>Width of a long word, in multiples of the font size. If it does not fit on a line, the font size is reduced.</summary>
    const float LongWordWidth = 6;
    /// <summary>The right mouse button, which magnifies the scene.</summary>
    const int ZoomButton = 2;

    public DialogWindowOptions options;
    public TextStack textStack;
    public ScrollView scrollRect;
    public Vector2 containedSize;
    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 contentPadding;
    public Action onClickInside = () => { }, onClickOutside = () => { }, onClickAnywhere = () => { };
    bool pointerClickedThisFrame;
    float lastContentHeight;

    public static DialogWindow Create(string name) =>
        LayerUtility.InstantiateOnLayerCanvas("DialogWindow_Modern", Layer.Dialog, null, name).Get<DialogWindow>();

    public static DialogWindow GetInstance() => Stage.FindFirst<DialogWindow>();
    public static List<DialogWindow> GetAllInstances() => Stage.FindAll<DialogWindow>();

    /// <summary>Returns the width of a window at the side, as a fraction of the screen: half of it, and less in a spacious layout.</summary>
    public static float GetAnchoredWidth() => ModernSettings.isSpaciousLayout
        ? Lerp.Linear(maxAnchoredWidth, minAnchoredWidth, ModernSettings.layoutRatio, ModernSettings.spaciousRatioThreshold, 5)
        : maxAnchoredWidth;

    protected override void Create()
    {
        textStack = node.GetInChildren<TextStack>();
        scrollRect = node.GetInChildren<ScrollView>();
        textStack.Init();
        base.Create();
        onWillBecomeVisible += OnShown;
        onBecameHidden += OnHidden;
        options = ApplyOptions(layout, null);
        textStack.SetFontAsset(LocManager.main.activeLanguage.modernFontAsset);
        textStack.contentHeightChanged += OnContentHeightChanged;
        textStack.onClickEmpty += OnClickInside;
        textStack.onElementClick += _ => OnClickInside();
        textStack.onLinkActivated += (_, _) => OnClickInside();
        ConfigureTextStack();
        ForceLayoutUpdate(false);
        ModernSettings.scaleUpdated += OnScaleUpdated;
    }

    protected override void OnDestroyed()
    {
        ModernSettings.scaleUpdated -= OnScaleUpdated;
        if (isVisible) OnHidden();
    }

    protected override void Update()
    {
        base.Update();
        textStack.pauseForLayouting = animateLayoutChange;
        // Canvas events do not report the right mouse button.
        if (isVisible && (InputHelp.GetMouseButtonDown(ZoomButton) || InputHelp.GetMouseButtonUp(ZoomButton))) Zoom.isEnabled = IsZoomButtonHeld && !IsInside(Devices.Mouse.Position);
    }

    // ---- layout

    /// <summary>Applies the options to the layout. Returns a copy of them, or the default options for null.</summary>
    public static DialogWindowOptions ApplyOptions(WindowLayout layout, DialogWindowOptions options)
    {
        options?.focalPoint.Update();
        var copy = options?.Copy() ?? new DialogWindowOptions();
        copy.ApplyToWindowLayout(layout);
        return copy;
    }

    public void ApplyOptions(DialogWindowOptions options)
    {
        this.options = ApplyOptions(layout, options);
        ConfigureTextStack();
    }

    public void ConfigureTextStack()
    {
        contentPadding = GetSafeAreaPadding(layout);
        textStack.SetPadding(contentPadding);
        float columnWidth = GetContainerRect().Width - contentPadding.X - contentPadding.Z;
        textStack.SetFontSize(MathF.Min(ModernSettings.dialogFontSize, columnWidth / LongWordWidth));
        if (textStack.overflowIndicator.Exists()) textStack.overflowIndicator.disableMask = layout.IsAnchoredToSide();
    }

    void OnScaleUpdated()
    {
        ConfigureTextStack();
        textStack.ScrollToEnd(false, true);
    }

    public void BindWindowContainer(IWindowContainer container) { }

    public Vector2 GetContainedSize(Vector2 containerSize) =>
        containedSize = new Vector2(containerSize.X, textStack.contentHeight == 0 ? 0 : MathF.Min(containerSize.Y, textStack.contentHeight));

    public float AddScrollMarginToHeight(float size) => size + 2 * (textStack.overflowIndicator.OrNull()?.scrollMargin ?? 0);

    /// <summary>Enlarges the window to make room for all elements from <paramref name="startIndex"/> on, as far as its layout allows.</summary>
    public void MarkUnreadElements(int startIndex)
    {
        if (!layout.useContentSize) return;
        float heightFraction = AddScrollMarginToHeight(textStack.elements.Skip(startIndex).Sum(element => element.Height)) / layout.GetAvailableSpace().Height;
        if (heightFraction <= layout.normalizedSize.Y) return;
        layout.normalizedSize.Y = heightFraction;
        ForceLayoutUpdate(true);
    }

    // ---- visibility

    void OnContentHeightChanged()
    {
        // While the panel grows, its text is laid out repeatedly. Without this check, each time would start the growth anew.
        if (textStack.contentHeight == lastContentHeight) return;
        lastContentHeight = textStack.contentHeight;
        bool hasText = textStack.contentHeight > 0;
        // An empty window stays open at an edge of the screen, but is hidden elsewhere.
        if (hasText && !isVisible) SetVisibleState(true, false, true);
        else if (!hasText && isVisible) SetVisibleState(layout.IsAnchored(), false, true);
        textStack.pauseForLayouting = true;
        ForceLayoutUpdate(true);
    }

    void OnShown()
    {
        Layer.Enable(Layer.Dialog);
        Gamepad.Add(this);
        Zoom.isEnabled = false;
        Zoom.useSingleTouch = true;
    }

    void OnHidden()
    {
        Layer.Disable(Layer.Dialog);
        Gamepad.Remove(this);
        Zoom.isEnabled = true;
        Zoom.useSingleTouch = false;
    }

    // ---- pointer

    bool IsInside(Vector2 pixel) => rectTransform.Contains(Canvas.ToCanvas(pixel));

    static bool IsZoomButtonHeld => InputHelp.GetMouseButton(ZoomButton);

    /// <summary>Only a press outside the window can magnify the scene.</summary>
    void ICanvasDown.CanvasDown(CanvasPointer pointer) => Zoom.isEnabled = IsZoomButtonHeld ? Zoom.isEnabled : !IsInside(pointer.Pixel);
    void ICanvasUp.CanvasUp(CanvasPointer pointer) => Zoom.isEnabled &= IsZoomButtonHeld;
    void ICanvasClick.CanvasClick(CanvasPointer pointer) => HandlePointerClick(!IsInside(pointer.Pixel));
    void OnClickInside() => HandlePointerClick(false);

    void HandlePointerClick(bool outside)
    {
        // A text, its link and the window may all report the same click.
        if (pointerClickedThisFrame) return;
        pointerClickedThisFrame = true;
        StartCoroutine(TimeUtils.DelayEndOfFrame(() => pointerClickedThisFrame = false));
        if (outside) onClickOutside();
        else onClickInside();
        onClickAnywhere();
        if (!textStack.isScrollAtEnd) textStack.OverflowScroll(1);
    }
}
