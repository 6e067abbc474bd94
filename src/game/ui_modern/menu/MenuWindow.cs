/*
 * Shows a form on a scrolling page and controls the window's placement, size, scrolling and
 * dismissal. The options and ModernSettings select a format, which ConfigureWindowLayout applies
 * before it queues a refresh of the page. The page answers through events: side menus raise its
 * preferred width, and its final size determines containedSize, which GetContainedSize hands to
 * the window. Scrolling moves the page's node, so the local Y of that node is the scroll position
 * and no copy is kept. Hotkey, gamepad and outside presses can end in Dismiss, which refuses
 * during an animation or if the form requires a choice.
 */
namespace Clv.UI.Modern;

/// <summary>
/// Centered keeps a margin around the window. The anchored formats drop the margin and expand along
/// their edge: AnchoredSide at the left or right, AnchoredLengthwise at the bottom.
/// </summary>
public enum MenuWindowFormat { Centered, AnchoredSide, AnchoredLengthwise }

public class MenuWindowOptions
{
    /// <summary>
    /// ModernSettings.useRegularLayout decides which of the two applies. Both are Centered unless
    /// set, because that is the first value of the enum.
    /// </summary>
    public MenuWindowFormat regularFormat, compactFormat;
}

/// <summary>Shows forms, one at a time: menus, pages of options and popups.</summary>
public partial class MenuWindow : Window, IWindowContent, IWindowListener, IDismissable, ICanvasClick
{
    const float ScrollSmoothTime = 0.075f, ScrollStillness = 0.1f;

    public MenuWindowOptions options = new();
    public ScrollView scrollRect;
    public MenuPage menuPage;
    public OverflowIndicator overflowIndicator;
    /// <summary>
    /// Also affects input: in Layer.Popups, a new form accepts presses only once the press guard
    /// does.
    /// </summary>
    public int layer = Layer.Windows;
    /// <summary>
    /// Runs after the form's own onDismiss. Assigning another action replaces the sound.
    /// </summary>
    public Action onDismiss = () => AudioManager.PlayDismissSound();
    /// <summary>Called after a press outside the window has dismissed its form, with the position of the press as a fraction of the screen.</summary>
    public Action<Vector2> ClosedByPressOutside = _ => { };
    CanvasGroup menuPageCanvasGroup;
    /// <summary>
    /// Size that the window takes, computed by SizeFromPage whenever the page has refreshed its
    /// layout.
    /// </summary>
    Vector2 containedSize;
    Vector4 contentPadding;
    Coroutine scrollCoroutine;

    public static MenuWindow Create(string name, int layer)
    {
        // 0 stands for the default layer, so callers need not know its number.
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
        // Both are used here before their own Create is called.
        menuPage.Initialize();
        overflowIndicator.Init();
        base.Create();
        menuPage.onElementsReady += ScrollToTop;
        // SizeFromPage must run before RestoreHighlight, which scrolls the highlighted row into
        // view and needs the new size for that.
        menuPage.onRefreshLayout += SizeFromPage;
        menuPage.onRefreshLayout += RestoreHighlight;
        menuPage.onPreferredSize += ApplyPreferredWidth;
        menuPage.getWindowWidth = () => GetAvailableSpace().Width;
        overflowIndicator.onActionAbove += () => OverflowScroll(-1);
        overflowIndicator.onActionBelow += () => OverflowScroll(1);
        ConfigureWindowLayout();
        ConfigureWindowScale();
        SetMenuPageInteractiveState(false);
        ModernSettings.layoutUpdated += ConfigureWindowLayout;
        ModernSettings.handednessUpdated += ConfigureWindowLayout;
        // The order matters: the new font size and padding must be set before ScrollToConfirmation
        // lays out the page and measures it.
        ModernSettings.scaleUpdated += ConfigureWindowScale;
        ModernSettings.scaleUpdated += ScrollToConfirmation;
        Devices.Display.Resized += ConfigureWindowScale;
    }

    protected override void OnDestroyed()
    {
        // These events outlive the window. Without this, they would keep it in memory and call it
        // after its destruction. Each subscription in Create needs its counterpart here.
        ModernSettings.layoutUpdated -= ConfigureWindowLayout;
        ModernSettings.handednessUpdated -= ConfigureWindowLayout;
        ModernSettings.scaleUpdated -= ConfigureWindowScale;
        ModernSettings.scaleUpdated -= ScrollToConfirmation;
        Devices.Display.Resized -= ConfigureWindowScale;
    }

    public Form form => menuPage.form;
    /// <summary>
    /// True during a fade of the window, a change of content in an open panel, or a change of size.
    /// Dismissal and gamepad input are ignored meanwhile.
    /// </summary>
    public override bool isAnimating => isBusyFading || isBusyFadingMenu || animateLayoutChange;
    public void SetMenuPageInteractiveState(bool state) => menuPageCanvasGroup.blocksHits = state;

    public void BindWindowContainer(IWindowContainer container) { }
    public Vector2 GetContainedSize(Vector2 containerSize) => containedSize;
    public void OnLayoutChanged() { }

    public void OnWillBecomeVisible()
    {
        Gamepad.Add(this);
        // The form must be loaded before the window is shown, or its onEnter is not called.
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
        // Comes second because the padding is calculated from the layout that was just configured.
        ConfigureWindowScale();
    }

    public void ConfigureWindowLayout()
    {
        ApplyFormat(ModernSettings.useRegularLayout ? options.regularFormat : options.compactFormat);
        menuPage.QueueRefreshLayout();
    }

    void ApplyFormat(MenuWindowFormat format)
    {
        bool isAtSide = format == MenuWindowFormat.AnchoredSide;
        layout.normalizedOffset = Vector2.Zero;
        menuPage.useFlexibleSpace = isAtSide;
        // A side menu gets the full height of the canvas to distribute its rows; other formats
        // pass zero.
        menuPage.SetContainerSize(isAtSide ? new Vector2(0, Canvas.Height) : Vector2.Zero);
        layout.useMargin = format == MenuWindowFormat.Centered;
        layout.expandAlongEdge = !layout.useMargin;
        if (format == MenuWindowFormat.Centered) layout.placement = WindowPlacement.Center;
        else layout.isCompact = true;
        if (format == MenuWindowFormat.AnchoredLengthwise) layout.placement = WindowPlacement.Bottom;
        if (!isAtSide) return;
        layout.placement = IsOnLeft() ? WindowPlacement.Left : WindowPlacement.Right;
        overflowIndicator.disableMask = true;
        overflowIndicator.fadeFactor = 0.25f;
        overflowIndicator.fadeHeight = 0.5f;
        overflowIndicator.fadeAlpha = 1;
    }

    /// <summary>Whether the menu is on the left: opposite a conversation, otherwise opposite the player's hand, unless <see cref="ModernSettings"/> requires a side, as it does by default.</summary>
    static bool IsOnLeft()
    {
        if (ModernSettings.compactMenuLeftRequired) return true;
        if (ModernSettings.compactMenuRightRequired) return false;
        // 0 means that no conversation takes a side, so the hand decides. Example: a dialog on the
        // right has a positive X, so the left is free, and with compactMenuOppositeDialog the menu
        // goes left. Without that setting it joins the dialog on the right.
        float dialogSide = Layer.IsPresent(Layer.Dialog) && DialogWindow.GetInstance() is { } dialog ? dialog.layout.placementVector.X : 0;
        bool isLeftOccupied = dialogSide != 0 ? dialogSide < 0 : ModernSettings.handedness == Handedness.Left;
        return ModernSettings.compactMenuOppositeDialog ? !isLeftOccupied : isLeftOccupied;
    }

    public void ConfigureWindowScale()
    {
        contentPadding = GetSafeAreaPadding(layout);
        menuPage.SetPadding(contentPadding);
        menuPage.SetFontSize(ModernSettings.uiFontSize);
        overflowIndicator.SetMarginFromWindowPadding(contentPadding);
        // Half the scroll margin, so this has to follow the call that sets the margin from the
        // padding.
        overflowIndicator.overflowThreshold = overflowIndicator.scrollMargin * 0.5f;
    }

    // ---- size

    void ApplyPreferredWidth()
    {
        var displayOptions = form.displayOptions;
        if (!layout.IsAnchoredToSide()) return;
        // A result of 0 or less means that the form has no dynamic width, and the fixed fraction
        // is used.
        float widthFraction = displayOptions.dynamicWidth();
        if (widthFraction <= 0) widthFraction = displayOptions.preferredWidth;
        // Only widens. With 1000 units available and a fraction of 0.4, a page that prefers 300
        // gets 400, while one that prefers 450 keeps it.
        menuPage.preferredSize.X = MathF.Max(menuPage.preferredSize.X, GetAvailableSpace().Width * widthFraction);
    }

    void SizeFromPage()
    {
        var pageSize = menuPage.rectTransform.Size;
        float availableHeight = GetAvailableSpace().Height, height = availableHeight;
        // A menu at the side fills the available height. Elsewhere the form's limits apply, as
        // fractions of that height.
        if (!layout.IsAnchoredToSide())
        {
            var displayOptions = form.displayOptions;
            float maxHeight = displayOptions.containerMaxHeight > 0 ? MathF.Min(availableHeight, availableHeight * displayOptions.containerMaxHeight) : availableHeight;
            float minHeight = availableHeight * displayOptions.containerMinHeight;
            // Example with 1000 available, a maximum of 0.8 and a minimum of 0.3: a page of 500
            // keeps its height, one of 900 is cut to 800 and scrolls, one of 200 gets 300. A fixed
            // height of 0.5 is a fraction of the maximum, so it gives 400.
            height = displayOptions.containerFixedHeight > 0 ? maxHeight * displayOptions.containerFixedHeight : pageSize.Y >= minHeight ? MathF.Min(pageSize.Y, maxHeight) : minHeight;
        }
        containedSize = new Vector2(pageSize.X, height);
        ForceLayoutUpdate(isBusyFadingMenu);
        // A page that fits cannot be scrolled, so an offset left from taller content has to be
        // cleared.
        if (pageSize.Y <= height) ScrollToTop();
    }

    // ---- scrolling

    void ScrollToTop() => SetScrollPosition(0);

    /// <summary>After the text size has changed, scrolls to the buttons that confirm or cancel the change.</summary>
    void ScrollToConfirmation()
    {
        if (!isVisible || form?.fields[^1] is not ConfirmField) return;
        // Lays out the page now, because the next line needs the page's size at the new font size.
        menuPage.RefreshLayout();
        SetScrollPosition(MathF.Max(0, menuPage.rectTransform.Size.Y - containedSize.Y));
    }

    /// <summary>
    /// Y points up, so a larger value moves the page up and reveals rows further down. 0 is the
    /// top.
    /// </summary>
    void SetScrollPosition(float y) => menuPage.node.LocalPosition = new Vector3(0, y, 0);

    float ScrollPosition => menuPage.node.LocalPosition.Y;
    float ScrollEnd => MathF.Max(menuPage.rectTransform.Size.Y - scrollRect.view.Size.Y, 0);

    void OverflowScroll(int direction)
    {
        // Further presses are ignored until the running scroll ends, whereas ScrollTo replaces it.
        if (scrollCoroutine is not { IsDone: false }) scrollCoroutine = StartCoroutine(Scroll(direction < 0 ? 0 : ScrollEnd));
    }

    void ScrollTo(float y)
    {
        scrollCoroutine?.Stop();
        scrollCoroutine = StartCoroutine(Scroll(Math.Clamp(y, 0, ScrollEnd)));
    }

    IEnumerator<Wait> Scroll(float target)
    {
        float y = ScrollPosition, velocity = 0;
        // The spring only approaches its target, so the loop stops within ScrollStillness and the
        // last step sets the exact position.
        while (MathF.Abs(target - y) > ScrollStillness)
        {
            y = Maths.DampedSpring(y, target, ref velocity, ScrollSmoothTime);
            SetScrollPosition(y);
            yield return null;
        }
        SetScrollPosition(target);
    }

    protected override void LateUpdate()
    {
        if (isVisible && ScrollEnd > 0 && !overflowIndicator.disableMask) HidePartialLines();
    }

    /// <summary>Hides lines that the upper or lower edge would cut.</summary>
    void HidePartialLines()
    {
        var view = scrollRect.view.WorldBox;
        float visibleTop = view.Top - overflowIndicator.above.MaskedHeight, visibleBottom = view.Y + overflowIndicator.below.MaskedHeight;
        var (clippedTop, clippedBottom) = (visibleTop, visibleBottom);
        foreach (var text in menuPage.node.GetAllInChildren<SdfText>())
            foreach (var line in text.Layout.Lines)
            {
                float top = ToCanvasY(line.top), bottom = ToCanvasY(line.bottom);
                // A line crosses the edge if its top is above and its bottom below. With the edge
                // at 500, a line from 510 to 490 moves the clipping down to 490 and disappears
                // whole. The tolerance of 1 keeps lines that barely touch the edge.
                if (top > visibleTop + 1 && bottom < visibleTop) clippedTop = MathF.Min(clippedTop, bottom);
                if (top > visibleBottom && bottom < visibleBottom - 1) clippedBottom = MathF.Max(clippedBottom, top);

                float ToCanvasY(float y) => text.node.PointToWorld(new Vector3(0, y, 0)).Y;
            }
        // Taken by reference, so that the assignment changes the clipping component and not a
        // copy. W is the upper inset, Y the lower.
        ref var padding = ref scrollRect.view.Get<Clipping>().padding;
        (padding.W, padding.Y) = (view.Top - clippedTop, clippedBottom - view.Y);
    }

    // ---- dismissal

    public bool useDismissHotkey => form?.displayOptions.useDismissHotkey != false;
    /// <summary>
    /// Sorts by layer first, then by position among siblings: layer 2 and index 5 give 2005. This
    /// holds while indices stay below 1000.
    /// </summary>
    public int dismissOrder => layer * 1000 + node.SiblingIndex;
    public bool dismissPass => !isVisible || !useDismissHotkey;

    public bool Dismiss()
    {
        // Callers rely on the result: CanvasClick reports a press outside only if the form was
        // really dismissed.
        if (isAnimating || form?.isRequired == true) return false;
        form?.onDismiss();
        onDismiss();
        return true;
    }

    void ICanvasClick.CanvasClick(CanvasPointer pointer)
    {
        var point = Canvas.ToCanvas(pointer.Pixel);
        if (!rectTransform.Contains(point) && Dismiss()) ClosedByPressOutside(point / Canvas.Size);
    }
}
