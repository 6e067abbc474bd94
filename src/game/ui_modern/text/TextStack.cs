/*
 * Lays out texts below one another in a scrolling view and drives their fading, links and effects
 * frame by frame. AddElement and RemoveElement keep the list, each element's index and the chain
 * of neighbours in step, because elements compute their positions from that chain. Changes to text
 * or layout queue a reflow, which Update performs before and after it advances the elements;
 * scrolling, visibility and pointer input follow in that order. Elements that change over time
 * register in one of two update lists, and the active one waits during automatic scrolling.
 */
namespace Clv.UI.Modern;

/// <summary>A scrolling column of texts. New texts appear at the bottom, one after another.</summary>
public partial class TextStack : Behaviour, ICanvasClick, ICanvasDown, ICanvasUp
{
    public delegate void LinkHandler(TextStackElement element, string linkId);

    public static float minFontSize = 10, maxFontSize = 100;
    /// <summary>
    /// Scales the whole animation: speeds are multiplied by it and durations divided, so at 2 the
    /// appear delay drops from 0.4 to 0.2 seconds and the alpha speed rises from 4 to 8. It must
    /// stay above 0, because the durations divide by it.
    /// </summary>
    public static float speedMultiplier = 1;
    public static float alphaSpeed = 4;
    public static float smoothingFactor = 0.1f;
    /// <summary>In lines per second.</summary>
    public static float maxScrollSpeed = 30;
    /// <summary>Elements that are added within this time appear one after another. In seconds.</summary>
    public static float appearDelay = 0.4f;
    public static float colorChangeDuration = 0.1f;

    public Action onClickEmpty = delegate { };
    public Action contentHeightChanged = delegate { };
    public Action<TextStackElement> onElementClick = delegate { };
    public Action<TextStackElement> onElementSelected = delegate { };
    public Action<TextStackElement> onElementActivated = delegate { };
    public LinkHandler onLinkSelected = delegate { };
    public LinkHandler onLinkActivated = delegate { };

    public List<TextStackElement> elements = [];
    /// <summary>The elements in or just below the view, from bottom to top.</summary>
    public List<TextStackElement> elementsVisible = [];
    public List<TextStackElement> elementsInteractive = [];
    /// <summary>
    /// Elements with active updates, such as appearing and being removed. They wait during
    /// automatic scrolling and layout changes, and a non-empty list makes isAnimating true.
    /// </summary>
    public List<TextStackElement> elementsUpdate = [];
    public List<TextStackElement> elementsUpdatePassive = [];
    public CanvasGroup canvasGroup;
    public ScrollView scrollRect;
    public ScrollRectWheel scrollRectWheel;
    public Rectangle rectTransform, viewRect, contentRect;
    public OverflowIndicator overflowIndicator;
    public FontAsset fontAsset;
    public int fontWeight = 400;
    /// <summary>Left, top and right. The top padding also applies below the last element. w is only used by the overflow indicator.</summary>
    public Vector4 padding;
    /// <summary>Height of the view that the content leaves free; 0 if the content fills it.</summary>
    public float emptyHeight;
    public float contentHeight, fontSize, lineHeight;
    public bool isInteractive = true;
    public bool reflowOnResize = true;
    public bool initialized, overflowIndicatorInitialized;
    Vector2 lastPointerPosition, lastRectTransformSize;
    Node lastHoveredNode;
    bool lastPointerPress, viewportHeightChanged, elementAddedOrRemoved, areElementsPaused, isLayoutPaused;
    /// <summary>
    /// Reused to avoid a new list per frame. Because it is shared, an element's update must not
    /// lead back into Update(list), which would change the buffer while it is enumerated.
    /// </summary>
    readonly List<TextStackElement> updateBuffer = [];

    /// <summary>Whether the elements, their links and the overflow indicator are paused.</summary>
    public bool pauseElements
    {
        get => areElementsPaused;
        set
        {
            areElementsPaused = value;
            UpdatePauseState();
        }
    }

    /// <summary>Whether scrolling, the overflow indicator, and the appearance and removal of elements are paused, while the window changes its layout.</summary>
    public bool pauseForLayouting
    {
        get => isLayoutPaused;
        set
        {
            isLayoutPaused = value;
            UpdatePauseState();
        }
    }

    public float scaledSmoothingFactor => smoothingFactor / speedMultiplier;
    public float scaledMaxSpeed => lineHeight * maxScrollSpeed * speedMultiplier;
    public float scaledAlphaSpeed => alphaSpeed * speedMultiplier;
    public float scaledAppearDelay => appearDelay / speedMultiplier;
    public float scaledColorChangeDuration => colorChangeDuration / speedMultiplier;
    public Vector2 viewSize => rectTransform.Size;
    public bool isScrollable => emptyHeight == 0;
    public bool isAnimating => elementsUpdate.Count > 0 || isScrollingAuto || pauseForLayouting;
    public bool isPaused => pauseElements || pauseForLayouting;
    /// <summary>
    /// Measures to the bottom of the last element without the padding below it, with a tolerance of
    /// 0.1. False for an empty stack.
    /// </summary>
    public bool isScrollAtEnd => elements.Count > 0 && GetScrollPosition() >= elements[^1].Bottom - viewSize.Y - 0.1f;

    public void UpdatePauseState()
    {
        if (overflowIndicator.Exists()) overflowIndicator.updateOverflow = !isPaused;
    }

    // ---- appearance

    protected override void Create() => Init();
    protected override void OnDestroyed() => TextEffectSettings.enabledStateChanged -= OnTextEffectsToggled;

    public void Init()
    {
        // Init is public and may run ahead of Create. The guard keeps a second call from
        // subscribing to the event twice.
        if (initialized) return;
        initialized = true;
        TextEffectSettings.enabledStateChanged += OnTextEffectsToggled;
        rectTransform = Get<Rectangle>();
        viewRect = Find("View").Get<Rectangle>();
        contentRect = Find("View/Content").Get<Rectangle>();
        scrollRect = Get<ScrollView>();
        scrollRectWheel = Get<ScrollRectWheel>();
        canvasGroup = Get<CanvasGroup>();
        overflowIndicator = node.GetInChildren<OverflowIndicator>();
        fontAsset = Fonts.Default;
        fontSize = LimitFontSize(ModernSettings.baseFontSize);
        SelectFontWeight();
        emptyHeight = rectTransform.Size.Y;
        lastRectTransformSize = rectTransform.Size;
        CollectFontMetrics();
    }

    void OnTextEffectsToggled()
    {
        foreach (var element in elements) element.SetEffectsEnabled(TextEffectSettings.effectsEnabled, true);
    }

    public void SelectFontWeight() => fontWeight = FontStrokeUtility.GetClosestFontStroke(fontAsset, fontSize, ModernSettings.viewportStrokeWidth).fontWeight;

    public void CollectFontMetrics()
    {
        lineHeight = TextMeshUtility.CalculateLineHeight(fontAsset, fontSize);
        if (scrollRectWheel.Exists()) scrollRectWheel.lineHeight = lineHeight;
    }

    public void SetPadding(Vector4 padding)
    {
        this.padding = padding;
        Rebuild();
    }

    public void SetFontAsset(FontAsset fontAsset)
    {
        if (fontAsset != this.fontAsset) QueueReflow(0, false, false);
        this.fontAsset = fontAsset;
        Rebuild();
    }

    static float LimitFontSize(float size) => Math.Clamp(size, minFontSize, maxFontSize);

    public void SetFontSize(float fontSize)
    {
        // Clamped before the comparison, so asking for 120 while the size is already 100 does not
        // count as a change.
        fontSize = LimitFontSize(fontSize);
        if (fontSize != this.fontSize) QueueReflow(0, false, true);
        this.fontSize = fontSize;
        Rebuild();
    }

    public void Rebuild()
    {
        // The stack's own values come first, because each element reads fontWeight and lineHeight
        // while it rebuilds. In the other order, texts would be laid out with the old metrics.
        SelectFontWeight();
        CollectFontMetrics();
        ConfigureOverflowIndicator();
        foreach (var element in elements) element.Rebuild(false);
    }

    public void SetInteractiveState(bool state)
    {
        isInteractive = state;
        UpdateScrollRectState();
        // The element's method must not register or unregister it, since this loop enumerates that
        // very list.
        foreach (var element in elementsInteractive) element.SetInteractiveState(state);
    }

    // ---- content

    /// <summary>Spaces are in lines; negative ones keep those of the template.</summary>
    public TextStackElement AddElement(string text, bool animate = true, float spaceAfter = -1, float spaceBefore = -1)
    {
        elementAddedOrRemoved = true;
        var element = Templates.Create("TextStackElement", contentRect.node).Get<TextStackElement>();
        element.textStack = this;
        element.index = elements.Count;
        element.timeAdded = Clock.Time;
        LocManager.main.ApplyLocModernTextSettings(element.textMesh, false);
        // Must run before the element joins the list, or GetLastElement would return the element
        // itself. The reflow and the starting alpha below depend on the link and the delay set
        // here.
        if (GetLastElement() is { } last) LinkElements(last, element);
        element.textMesh.font = fontAsset;
        element.textMesh.size = fontSize;
        element.textMesh.weight = fontWeight;
        element.SetText(text, spaceAfter, spaceBefore, true);
        element.Reflow();
        elements.Add(element);
        element.alpha = 1;
        if (animate)
        {
            element.markAppear = true;
            elementsUpdate.Add(element);
            // Starts below zero to make the element wait: alpha climbs from there, and the mesh
            // shows 0 until it turns positive. From -0.4 at a speed of 4 per second, that takes
            // 0.1 seconds.
            element.alpha = -element.delayAppear;
            element.UpdateVertexAlpha(0);
        }
        RefreshContentHeight(true);
        CollectFontMetrics();
        return element;
    }

    /// <summary>Elements that are added in quick succession appear one after another.</summary>
    void LinkElements(TextStackElement last, TextStackElement element)
    {
        last.nextElement = element;
        element.previousElement = last;
        // Delays add up along the chain: three texts added at the same moment get 0, 0.4 and 0.8.
        // One added 0.1 seconds after an undelayed text gets 0.3.
        float wait = scaledAppearDelay - (float)(element.timeAdded - last.timeAdded);
        if (wait > 0) element.delayAppear = wait + last.delayAppear;
    }

    /// <summary><paramref name="quick"/> fades four times faster and closes the gap without animation.</summary>
    public void RemoveElement(TextStackElement element, bool animate = true, bool quick = false)
    {
        // Only marks the element. It stays in the list while UpdateRemove fades and shrinks it,
        // which then calls this method again without animation.
        if (animate)
        {
            element.markRemove = true;
            element.removeQuickly = quick;
            element.RegisterUpdate(false);
            return;
        }
        elementAddedOrRemoved = true;
        if (element.previousElement != null) element.previousElement.nextElement = element.nextElement;
        if (element.nextElement != null) element.nextElement.previousElement = element.previousElement;
        // Later elements move up one place: removing index 2 of 5 turns 3 and 4 into 2 and 3. The
        // element's own index stays, so RemoveAt and the reflow at the end can use it.
        for (int i = element.index + 1; i < elements.Count; i++) elements[i].index--;
        elements.RemoveAt(element.index);
        elementsInteractive.Remove(element);
        elementsVisible.Remove(element);
        // Has to come before Release, which sets the textStack it needs to null.
        element.UnregisterUpdate();
        Release(element);
        QueueReflow(element.index, true, false);
    }

    /// <summary>
    /// The null textStack marks an element as gone; the update loop and the element's pointer
    /// handlers test it. Taking the element out of the lists is left to the caller.
    /// </summary>
    static void Release(TextStackElement element)
    {
        element.effectManager?.Unbind();
        element.node.Destroy();
        element.textStack = null;
        element.previousElement = element.nextElement = null;
    }

    public void Clear()
    {
        // Nothing is relinked or renumbered, as no element stays behind. The lists are emptied
        // only after this loop, which enumerates one of them.
        foreach (var element in elements) Release(element);
        emptyHeight = rectTransform.Size.Y;
        SetScrollPosition(0);
        contentRect.sizeDelta = Vector2.Zero;
        contentHeight = 0;
        contentHeightChanged();
        foreach (var list in (List<TextStackElement>[])[elements, elementsVisible, elementsInteractive, elementsUpdate, elementsUpdatePassive]) list.Clear();
    }

    public TextStackElement GetLastElement() => elements.Count == 0 ? null : elements[^1];

    // ---- update

    protected override void Update()
    {
        // The order matters: the height check and the element updates set flags that
        // UpdateVisibility reads, and it also needs this frame's scroll position. Pointer input
        // and effects then go through the elementsVisible it has collected.
        CheckLayout();
        UpdateElements();
        UpdateScrolling();
        UpdateVisibility();
        HidePartialLines();
        UpdatePointer();
        if (!TextEffectSettings.effectsEnabled) return;
        foreach (var element in elementsVisible)
            if (element.effectManager != null && element.alpha > 0) element.effectManager.Update(false);
    }

    void CheckLayout()
    {
        var size = rectTransform.Size;
        viewportHeightChanged = MathF.Abs(size.Y - lastRectTransformSize.Y) > 0.1f;
        lastRectTransformSize = size;
    }

    void OnRectangleChanged()
    {
        if (initialized && reflowOnResize) QueueReflow(0, false, true);
    }

    void UpdateElements()
    {
        // A non-negative index means that a reflow is waiting. It runs first so that the elements
        // update from current positions.
        if (queuedReflowIndex >= 0) Reflow();
        if (!pauseElements)
        {
            if (!isScrollingAuto && !pauseForLayouting) Update(elementsUpdate);
            Update(elementsUpdatePassive);
        }
        // Updates may queue another reflow, for example while a removed element shrinks. Doing it
        // now closes the gap in the same frame.
        if (queuedReflowIndex >= 0) Reflow();
    }

    /// <summary>Works on a copy, because elements leave the list while they are updated.</summary>
    void Update(List<TextStackElement> list)
    {
        if (list.Count == 0) return;
        updateBuffer.Clear();
        updateBuffer.AddRange(list);
        // An element released earlier in this pass is still in the copy, but its null textStack
        // makes the loop skip it.
        foreach (var element in updateBuffer)
            if (element.textStack == this) element.UpdateElement();
    }

    void UpdateVisibility()
    {
        float position = GetScrollPosition();
        // This method stores the position only when it collects, so small steps add up here: three
        // of 0.04 make 0.12 and pass the threshold.
        if (!elementAddedOrRemoved && !viewportHeightChanged && MathF.Abs(position - lastScrollPosition) <= 0.1f) return;
        CollectVisible();
        elementAddedOrRemoved = false;
        lastScrollPosition = position;
    }

    void CollectVisible()
    {
        elementsVisible.Clear();
        // Runs from the end to get the order from bottom to top, and through all elements, because
        // those that left the view need their isVisible reset.
        for (int i = elements.Count - 1; i >= 0; i--)
            if (elements[i].UpdateVisibleFlag()) elementsVisible.Add(elements[i]);
    }

    void UpdatePointer()
    {
        if (Pointer.current is not { } device) return;
        var (position, isPressed, hovered) = (device.Position, device.IsPressed, CanvasEvents.Hovered?.Node);
        // The hovered node counts as well: scrolling can bring another element under a pointer
        // that rests.
        bool changed = position != lastPointerPosition || isPressed != lastPointerPress || hovered != lastHoveredNode;
        if (!pauseElements)
        {
            // Following a link may remove elements during the loop.
            for (int i = 0; i < elementsVisible.Count; i++)
            {
                var links = elementsVisible[i].linkManager;
                if (links == null) continue;
                if (changed) links.SetPointerInput(hovered == elementsVisible[i].node ? position : null, isPressed);
                links.Update(false);
            }
        }
        (lastPointerPosition, lastPointerPress, lastHoveredNode) = (position, isPressed, hovered);
    }

    void ICanvasClick.CanvasClick(CanvasPointer pointer) => OnPointerClick();
    void ICanvasDown.CanvasDown(CanvasPointer pointer) => OnPointerDown();
    void ICanvasUp.CanvasUp(CanvasPointer pointer) => OnPointerUp();
    /// <summary>
    /// Elements call this too, after their own click handling, so onClickEmpty also fires for
    /// clicks on an element.
    /// </summary>
    public void OnPointerClick() => onClickEmpty();
    public void OnPointerUp() { }

    /// <summary>Stops scrolling that the player has started, unless it has only just begun: then a second press scrolls all the way.</summary>
    public void OnPointerDown()
    {
        if (isScrollingUser && Clock.Time - lastOverflowActionTime > MaxQuickRepeatDelay) StopScrolling();
    }
}
