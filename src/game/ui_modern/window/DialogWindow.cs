namespace Clv.UI.Modern;

/// <summary>The window of a conversation: a column of text that shows itself when there is something to read, and grows with it.</summary>
public partial class DialogWindow : Window, IWindowContent, ICanvasDown, ICanvasUp, ICanvasClick
{
    const float minAnchoredWidth = 1 / 3f, maxAnchoredWidth = 0.5f;
    /// <summary>In heights of its letters. Where it does not fit on a line, letters are smaller.</summary>
    const float longWord = 6;
    /// <summary>The right mouse button.</summary>
    const int Closer = 2;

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

    public static DialogWindow GetInstance() => Stage.First<DialogWindow>();
    public static List<DialogWindow> GetAllInstances() => Stage.All<DialogWindow>();

    /// <summary>Of a window along a side: half the screen, and less the more room there is.</summary>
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
        // Canvases hear of the left button only.
        if (isVisible && (InputHelp.GetMouseButtonDown(Closer) || InputHelp.GetMouseButtonUp(Closer))) Zoom.isEnabled = LooksCloser && !IsInside(Devices.Mouse.position);
    }

    // ---- shape

    /// <summary>Returns the options in force: a copy, or the usual ones.</summary>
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
        float column = GetContainerRect().Width - contentPadding.X - contentPadding.Z;
        textStack.SetFontSize(MathF.Min(ModernSettings.dialogFontSize, column / longWord));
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

    /// <summary>Grows until everything from this text on fits.</summary>
    public void MarkUnreadElements(int startIndex)
    {
        if (!layout.useContentSize) return;
        float share = AddScrollMarginToHeight(textStack.elements.Skip(startIndex).Sum(element => element.Height)) / layout.GetAvailableSpace().Height;
        if (share <= layout.normalizedSize.Y) return;
        layout.normalizedSize.Y = share;
        ForceLayoutUpdate(true);
    }

    // ---- coming and going

    void OnContentHeightChanged()
    {
        // A panel that grows has its text laid out anew, and would begin to grow again.
        if (textStack.contentHeight == lastContentHeight) return;
        lastContentHeight = textStack.contentHeight;
        bool filled = textStack.contentHeight > 0;
        // At an edge an empty window stays; elsewhere it would float without a meaning.
        if (filled && !isVisible) SetVisibleState(true, false, true);
        else if (!filled && isVisible) SetVisibleState(layout.IsAnchored(), false, true);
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

    // ---- the pointer

    bool IsInside(Vector2 pixel) => rectTransform.Contains(Canvas.ToCanvas(pixel));

    /// <summary>One may read on meanwhile.</summary>
    static bool LooksCloser => InputHelp.GetMouseButton(Closer);

    /// <summary>Beside the window the picture can be magnified.</summary>
    void ICanvasDown.CanvasDown(CanvasPointer pointer) => Zoom.isEnabled = LooksCloser ? Zoom.isEnabled : !IsInside(pointer.pixel);
    void ICanvasUp.CanvasUp(CanvasPointer pointer) => Zoom.isEnabled &= LooksCloser;
    void ICanvasClick.CanvasClick(CanvasPointer pointer) => HandlePointerClick(!IsInside(pointer.pixel));
    void OnClickInside() => HandlePointerClick(false);

    void HandlePointerClick(bool outside)
    {
        // One click may be reported by a text, by its link and by the window.
        if (pointerClickedThisFrame) return;
        pointerClickedThisFrame = true;
        StartCoroutine(TimeUtils.DelayEndOfFrame(() => pointerClickedThisFrame = false));
        if (outside) onClickOutside();
        else onClickInside();
        onClickAnywhere();
        if (!textStack.isScrollAtEnd) textStack.OverflowScroll(1);
    }
}
