/*
 * Runs the life of a tab: the actor calls the small setters, and Update turns their values into
 * layout, position, fade, input and layer state. Update keeps a strict order, because position
 * needs the measured size, visibility needs the new position, and input needs the new alpha. Tabs
 * share the list of all tabs and the flag resortPending. Update only records a changed depth
 * there, and LateUpdate sorts.
 */
namespace Clv.UI.Modern;

/// <summary>Panel beside an actor that shows its name and the available actions. Tabs of nearer actors cover those of others.</summary>
public partial class ActorTab : VexelBehavior, IActorTab
{
    /// <summary>A full fade takes an eighth of a second.</summary>
    const float FadeSpeed = 8;
    const float baseFontSize = 30, innerPadding = 12;

    /// <summary>
    /// Set by a tab whose depth has changed. The first LateUpdate that finds it set clears it and
    /// sorts for all tabs, so one sort serves any number of changes in a frame.
    /// </summary>
    static bool resortPending;
    /// <summary>All tabs in drawing order, the farthest first.</summary>
    public static readonly List<ActorTab> all = [];

    public Node track;
    public SdfText label, symbols;
    Rectangle rect, contentRect;
    TabPanel panel;
    CanvasGroup canvasGroup;
    Node lastTrack;
    Frame frame;
    float alpha, alphaMultiplier = 1, baseSymbolFontSize;
    bool isVisible, isEmpty, isOpened, markResize, hasAlpha;
    int sortOrder;
    DebugLocData debugLocData;

    public static ActorTab Create(string name, ActorTabPlacement placement)
    {
        var tab = LayerUtility.InstantiateOnLayerCanvas("ActorTab", Layer.Tabs, null, name).Get<ActorTab>();
        tab.orbit = new TabOrbit(placement);
        return tab;
    }

    protected override void Create()
    {
        all.Add(this);
        rect = Get<Rectangle>();
        panel = Get<TabPanel>();
        canvasGroup = Get<CanvasGroup>();
        contentRect = Find("Contents").Get<Rectangle>();
        label = Find("Contents/Label").Get<SdfText>();
        symbols = Find("Contents/Symbols").Get<SdfText>();
        canvasGroup.alpha = 0;
        canvasGroup.blocksHits = false;
        LocManager.main.ApplyLocModernTextSettings(label);
        // Must be stored before UpdateScale, which overwrites the size. Scaling from this base
        // keeps repeated updates from multiplying the scale again.
        baseSymbolFontSize = symbols.size;
        symbols.font = ModernUtility.GetSymbolFontAsset();
        symbols.BeforeDrawn += _ => ColourSymbols();
        UpdateInnerLayout();
        UpdateScale();
        ModernSettings.scaleUpdated += UpdateScale;
    }

    protected override void OnDestroyed()
    {
        all.Remove(this);
        // The event is static and would otherwise keep calling the destroyed tab.
        ModernSettings.scaleUpdated -= UpdateScale;
        RemoveSelectables();
        NotifyFocus(false);
        // Gives back this tab's share of the layer count if it is destroyed while still showing.
        if (hasAlpha) Layer.Decrement(Layer.Tabs);
    }

    static float Scale => ModernSettings.fontSize / baseFontSize;

    void UpdateScale()
    {
        node.LocalScale = new Vector3(Scale, Scale, 1);
        symbols.size = baseSymbolFontSize * ModernSettings.symbolScale;
        // The node's scale enlarges the text after layout, so the stroke is chosen for the size
        // times Scale. At a font size of 45, Scale is 45 / 30 = 1.5.
        foreach (var text in (SdfText[])[label, symbols])
            text.weight = FontStrokeUtility.GetClosestFontStroke(text.font, text.size * Scale, ModernSettings.viewportStrokeWidth).fontWeight;
        markResize = true;
    }

    void UpdateInnerLayout()
    {
        markResize = false;
        var labelSize = label.GetPreferredSize();
        var symbolsSize = symbols.GetPreferredSize();
        // Empty text counts as zero, whatever size is measured for it, so that isEmpty holds when
        // both texts are empty and the tab stays hidden.
        if (string.IsNullOrEmpty(label.text)) labelSize = default;
        if (string.IsNullOrEmpty(symbols.text)) symbolsSize = default;
        isEmpty = labelSize.Y + symbolsSize.Y == 0;
        // A label of 100 x 30 over symbols of 150 x 96 gives 150 + 24 = 174 by 30 + 96 + 24 = 150.
        rect.SetSize(new Vector2(MathF.Ceiling(MathF.Max(labelSize.X, symbolsSize.X) + 2 * innerPadding), MathF.Ceiling(labelSize.Y + symbolsSize.Y + 2 * innerPadding)));
        contentRect.sizeDelta = new Vector2(-2 * innerPadding);
        Get(label).SetSize(labelSize with { X = contentRect.Size.X });
        Get(symbols).SetSize(symbolsSize with { X = contentRect.Size.X });

        static Rectangle Get(SdfText text) => text.Get<Rectangle>();
    }

    // ---- called by the actor

    public void Open() => isOpened = true;
    public void Close() => isOpened = false;
    public void Remove() => node.Destroy();
    public bool GetVisibleState() => hasAlpha;
    public bool GetOpenedState() => isOpened;
    public Vector2 GetViewportPosition() => new Vector2(node.LocalPosition.X, node.LocalPosition.Y) / Canvas.Size;
    public void SetTrackTransform(Node transform) => track = transform;
    public void SetRestPlacement(ActorTabPlacement placement) => orbit.RestPlacement = placement;
    public void SetLocking(ActorTabLocking locking) => orbit.Locking = locking;
    public void SetAlpha(float alpha) => alphaMultiplier = alpha;

    public void SetDebugLocData(string us, string tid)
    {
        if (!DebugManager.Debug) return;
        debugLocData = debugLocData.OrNull() ?? node.GetOrAdd<DebugLocData>();
        debugLocData.locString = new StringToLocalize(us, tid);
    }

    // ---- update

    protected override void Update()
    {
        if (track != lastTrack) frame = track.Exists() ? Frame.GetOrCreate(track) : null;
        lastTrack = track;
        if (markResize) UpdateInnerLayout();
        FollowActor();

        // Tested after FollowActor, which updates the orbit for this frame. Open alone is
        // therefore not enough to show a tab.
        isVisible = isOpened && !orbit.IsOffscreen && !isEmpty && GameStateManager.main.sceneInteractable && !Layer.IsPresent(Layer.SystemUI | Layer.Ziruvodo);
        if (!isVisible) ResetPress();
        alpha = Motion.MoveTowards(alpha, isVisible ? 1 : 0, FadeSpeed * Clock.Delta);
        canvasGroup.alpha = alphaMultiplier * alpha;
        // The product is tested, not the fade alone: with a multiplier below 1 from SetAlpha, the
        // tab shows but takes neither pointer nor gamepad input.
        if (canvasGroup.alpha == 1)
        {
            HandlePointer();
            UpdateColours();
        }
        if (isVisible && canvasGroup.alpha == 1) UpdateSelectables();
        else RemoveSelectables();
        NotifyFocus(canvasGroup.alpha == 1 && Array.Exists(actions, static a => a.isFocused));
        UpdateLayer(canvasGroup.alpha > 0);
        if (hasAlpha) CheckDepth();
    }

    void UpdateLayer(bool visible)
    {
        // Acts only on a change, so each tab counts at most once in the layer. The count and the
        // hit blocking last until the fade-out has ended.
        if (visible == hasAlpha) return;
        hasAlpha = canvasGroup.blocksHits = visible;
        if (visible) Layer.Increment(Layer.Tabs);
        else Layer.Decrement(Layer.Tabs);
    }

    // ---- depth order

    void CheckDepth()
    {
        // Cutting to tenths avoids sorting for tiny movements: depths 2.34 and 2.37 both give 23.
        // Without a frame or camera the depth is 0, which sorts behind no positive depth and so is
        // drawn over it.
        int depth = frame.Exists() && Camera.Main is { } camera ? (int)(10 * camera.WorldToViewport(frame.center).Z) : 0;
        if (depth == sortOrder) return;
        sortOrder = depth;
        resortPending = true;
    }

    protected override void LateUpdate()
    {
        if (!resortPending) return;
        resortPending = false;
        // Descending by depth, so the nearest tab gets the highest sibling index.
        all.Sort(static (a, b) => b.sortOrder.CompareTo(a.sortOrder));
        for (int i = 0; i < all.Count; i++) all[i].node.SiblingIndex = i;
    }
}
