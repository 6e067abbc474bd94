namespace Clv.UI.Modern;

public enum MenuWindowFormat { Centered, AnchoredSide, AnchoredLengthwise }

public class MenuWindowOptions
{
    public MenuWindowFormat regularFormat, compactFormat;
}

/// <summary>Shows forms, one at a time: menus, pages of options and popups.</summary>
public partial class MenuWindow : Window, IWindowContent, IWindowListener, IDismissable, ICanvasClick
{
    const float scrollSmoothing = 0.075f, scrollStillness = 0.1f;

    public MenuWindowOptions options = new();
    public ScrollView scrollRect;
    public MenuPage menuPage;
    public OverflowIndicator overflowIndicator;
    public int layer = Layer.Windows;
    public Action onDismiss = () => AudioManager.PlayDismissSound();
    CanvasGroup menuPageCanvasGroup;
    Vector2 containedSize;
    Vector4 contentPadding;
    Coroutine overflowScroll;

    public static MenuWindow Create(string name, int layer)
    {
        if (layer == 0) layer = Layer.Windows;
        var window = LayerUtility.InstantiateOnLayerCanvas("MenuWindow_Modern", layer, null, name).Get<MenuWindow>();
        window.layer = layer;
        return window;
    }

    protected override void Create()
    {
        scrollRect = node.GetInChildren<ScrollView>();
        menuPage = node.GetInChildren<MenuPage>();
        menuPageCanvasGroup = menuPage.Get<CanvasGroup>();
        overflowIndicator = node.GetInChildren<OverflowIndicator>();
        // The base class measures both before their own Create is called.
        menuPage.Initialize();
        overflowIndicator.Init();
        base.Create();
        menuPage.onElementsReady += ScrollToTop;
        menuPage.onRefreshLayout += SizeFromPage;
        menuPage.onRefreshLayout += LightAgain;
        menuPage.onPreferredSize += WidenPage;
        menuPage.getWindowWidth = () => GetAvailableSpace().Width;
        overflowIndicator.onActionAbove += () => OverflowScroll(-1);
        overflowIndicator.onActionBelow += () => OverflowScroll(1);
        ConfigureWindowLayout();
        ConfigureWindowScale();
        SetMenuPageInteractiveState(false);
        ModernSettings.layoutUpdated += ConfigureWindowLayout;
        ModernSettings.handednessUpdated += ConfigureWindowLayout;
        ModernSettings.scaleUpdated += ConfigureWindowScale;
        ModernSettings.scaleUpdated += ShowAnswer;
        Devices.Display.Resized += ConfigureWindowScale;
    }

    protected override void OnDestroyed()
    {
        ModernSettings.layoutUpdated -= ConfigureWindowLayout;
        ModernSettings.handednessUpdated -= ConfigureWindowLayout;
        ModernSettings.scaleUpdated -= ConfigureWindowScale;
        ModernSettings.scaleUpdated -= ShowAnswer;
        Devices.Display.Resized -= ConfigureWindowScale;
    }

    public Form form => menuPage.form;
    public override bool isAnimating => isBusyFading || isBusyFadingMenu || animateLayoutChange;
    public void SetMenuPageInteractiveState(bool state) => menuPageCanvasGroup.blocksHits = state;

    public void BindWindowContainer(IWindowContainer container) { }
    public Vector2 GetContainedSize(Vector2 containerSize) => containedSize;
    public void OnLayoutChanged() { }

    public void OnWillBecomeVisible()
    {
        Gamepad.Add(this);
        form?.onEnter();
    }

    public void OnBecameHidden()
    {
        Gamepad.Remove(this);
        form?.onExit();
    }

    // ---- position

    public void ApplyOptions(MenuWindowOptions options)
    {
        this.options = options;
        ConfigureWindowLayout();
        ConfigureWindowScale();
    }

    public void ConfigureWindowLayout()
    {
        ApplyFormat(ModernSettings.useRegularLayout ? options.regularFormat : options.compactFormat);
        menuPage.QueueRefreshLayout();
    }

    void ApplyFormat(MenuWindowFormat format)
    {
        bool side = format == MenuWindowFormat.AnchoredSide;
        layout.normalizedOffset = Vector2.Zero;
        menuPage.useFlexibleSpace = side;
        menuPage.SetContainerSize(side ? new Vector2(0, Canvas.Height) : Vector2.Zero);
        layout.useMargin = format == MenuWindowFormat.Centered;
        layout.expandAlongEdge = !layout.useMargin;
        if (format == MenuWindowFormat.Centered) layout.placement = WindowPlacement.Center;
        else layout.isCompact = true;
        if (format == MenuWindowFormat.AnchoredLengthwise) layout.placement = WindowPlacement.Bottom;
        if (!side) return;
        layout.placement = IsOnLeft() ? WindowPlacement.Left : WindowPlacement.Right;
        overflowIndicator.disableMask = true;
        overflowIndicator.fadeFactor = 0.25f;
        overflowIndicator.fadeHeight = 0.5f;
        overflowIndicator.fadeAlpha = 1;
    }

    /// <summary>Whether the menu is on the left: opposite a conversation, otherwise opposite the player's hand, unless the settings require a side.</summary>
    static bool IsOnLeft()
    {
        if (ModernSettings.compactMenuLeftRequired) return true;
        if (ModernSettings.compactMenuRightRequired) return false;
        float dialogSide = Layer.IsPresent(Layer.Dialog) && DialogWindow.GetInstance() is { } dialog ? dialog.layout.placementVector.X : 0;
        bool otherOnLeft = dialogSide != 0 ? dialogSide < 0 : ModernSettings.handedness == Handedness.Left;
        return ModernSettings.compactMenuOppositeDialog ? !otherOnLeft : otherOnLeft;
    }

    public void ConfigureWindowScale()
    {
        contentPadding = GetSafeAreaPadding(layout);
        menuPage.SetPadding(contentPadding);
        menuPage.SetFontSize(ModernSettings.uiFontSize);
        overflowIndicator.SetMarginFromWindowPadding(contentPadding);
        overflowIndicator.overflowThreshold = overflowIndicator.scrollMargin * 0.5f;
    }

    // ---- size

    void WidenPage()
    {
        var wishes = form.displayOptions;
        if (!layout.IsAnchoredToSide()) return;
        float share = wishes.dynamicWidth();
        if (share <= 0) share = wishes.preferredWidth;
        menuPage.preferredSize.X = MathF.Max(menuPage.preferredSize.X, GetAvailableSpace().Width * share);
    }

    void SizeFromPage()
    {
        var page = menuPage.rectTransform.Size;
        float room = GetAvailableSpace().Height, height = room;
        if (!layout.IsAnchoredToSide())
        {
            var wishes = form.displayOptions;
            float most = wishes.containerMaxHeight > 0 ? MathF.Min(room, room * wishes.containerMaxHeight) : room;
            float least = room * wishes.containerMinHeight;
            height = wishes.containerFixedHeight > 0 ? most * wishes.containerFixedHeight : page.Y >= least ? MathF.Min(page.Y, most) : least;
        }
        containedSize = new Vector2(page.X, height);
        ForceLayoutUpdate(isBusyFadingMenu);
        if (page.Y <= height) ScrollToTop();
    }

    // ---- scrolling

    void ScrollToTop() => SetScroll(0);

    /// <summary>After the text size has changed, scrolls to the buttons that confirm or cancel the change.</summary>
    void ShowAnswer()
    {
        if (!isVisible || form?.fields[^1] is not ConfirmField) return;
        menuPage.RefreshLayout();
        SetScroll(MathF.Max(0, menuPage.rectTransform.Size.Y - containedSize.Y));
    }

    void SetScroll(float y) => menuPage.node.LocalPosition = new Vector3(0, y, 0);

    float ScrollPosition => menuPage.node.LocalPosition.Y;
    float ScrollEnd => MathF.Max(menuPage.rectTransform.Size.Y - scrollRect.view.Size.Y, 0);

    void OverflowScroll(int direction)
    {
        if (overflowScroll is not { IsDone: false }) overflowScroll = StartCoroutine(Scroll(direction < 0 ? 0 : ScrollEnd));
    }

    void ScrollTo(float y)
    {
        overflowScroll?.Stop();
        overflowScroll = StartCoroutine(Scroll(Math.Clamp(y, 0, ScrollEnd)));
    }

    IEnumerator<Wait> Scroll(float target)
    {
        float y = ScrollPosition, velocity = 0;
        while (MathF.Abs(target - y) > scrollStillness)
        {
            y = Maths.DampedSpring(y, target, ref velocity, scrollSmoothing);
            SetScroll(y);
            yield return null;
        }
        SetScroll(target);
    }

    protected override void LateUpdate()
    {
        if (isVisible && ScrollEnd > 0 && !overflowIndicator.disableMask) CutBetweenLines();
    }

    /// <summary>Hides lines that the upper or lower edge would cut.</summary>
    void CutBetweenLines()
    {
        var view = scrollRect.view.WorldBox;
        float upper = view.Top - overflowIndicator.above.hidden, lower = view.Y + overflowIndicator.below.hidden;
        var (first, last) = (upper, lower);
        foreach (var text in menuPage.node.GetAllInChildren<SdfText>())
            foreach (var line in text.Layout.lines)
            {
                float top = Height(line.top), bottom = Height(line.bottom);
                if (top > upper + 1 && bottom < upper) first = MathF.Min(first, bottom);
                if (top > lower && bottom < lower - 1) last = MathF.Max(last, top);

                float Height(float y) => text.node.PointToWorld(new Vector3(0, y, 0)).Y;
            }
        ref var cut = ref scrollRect.view.Get<Clipping>().padding;
        (cut.W, cut.Y) = (view.Top - first, last - view.Y);
    }

    // ---- dismissal

    public bool useDismissHotkey => form?.displayOptions.useDismissHotkey != false;
    public int dismissOrder => layer * 1000 + node.SiblingIndex;
    public bool dismissPass => !isVisible || !useDismissHotkey;

    public bool Dismiss()
    {
        if (isAnimating || form?.isRequired == true) return false;
        form?.onDismiss();
        onDismiss();
        return true;
    }

    void ICanvasClick.CanvasClick(CanvasPointer pointer)
    {
        if (!rectTransform.Contains(Canvas.ToCanvas(pointer.pixel))) Dismiss();
    }
}
