/*
 * Fades a touchscreen button in and out and carries it between corners of the screen. A subclass
 * supplies the symbol, the corner, the condition for showing and the effect of a click. Create and
 * the settings and layer events lead to UpdateScale and UpdateAnchor, while Update moves alpha in
 * each frame. A visible button changes corner through a coroutine that raises switchingPosition;
 * this makes Update fade alpha to zero, which the coroutine waits for.
 */
namespace Clv.UI.Modern;

/// <summary>A button for touchscreens in a corner of the screen.</summary>
public abstract class OnscreenAction : Behaviour, ICanvasClick
{
    const float FadeSpeed = 6, StrokeFactor = 1.5f;

    CanvasGroup canvasGroup;
    Rectangle rectTransform;
    SdfText textMesh;
    float alpha, lastAlpha;
    /// <summary>Corners of the screen: 0 is left or bottom, 1 is right or top.</summary>
    Vector2 currentPlacement = new(-1), upcomingPlacement;
    /// <summary>
    /// While true, Update fades the button out and UpdateAnchor starts no second coroutine.
    /// </summary>
    bool switchingPosition;

    public abstract bool isAvailable { get; }
    public abstract string symbolName { get; }
    public abstract Vector2 GetPlacementVector();
    public abstract void TriggerAction();

    protected static Node Create(string name, int layer) => LayerUtility.InstantiateOnLayerCanvas("OnscreenAction", layer, null, name);

    protected override void Create()
    {
        rectTransform = Get<Rectangle>();
        canvasGroup = Get<CanvasGroup>();
        textMesh = Get<SdfText>();
        canvasGroup.alpha = 0;
        textMesh.font = ModernUtility.GetSymbolFontAsset();
        textMesh.text = Symbol.lookup[symbolName];
        UpdateScale();
        UpdateAnchor();
        SetInteractiveState(false);
        ModernSettings.scaleUpdated += UpdateScale;
        ModernSettings.handednessUpdated += UpdateAnchor;
        Layer.onChangePersistent += UpdateAnchor;
    }

    protected override void OnDestroyed()
    {
        // The events are static and would go on calling a destroyed button if its handlers stayed
        // subscribed.
        ModernSettings.scaleUpdated -= UpdateScale;
        ModernSettings.handednessUpdated -= UpdateAnchor;
        Layer.onChangePersistent -= UpdateAnchor;
    }

    void UpdateScale()
    {
        textMesh.size = ModernSettings.symbolFontSize * ModernSettings.mainMenuButtonScale;
        textMesh.weight = FontStrokeUtility.GetClosestFontStroke(textMesh, ModernSettings.viewportStrokeWidth * StrokeFactor).fontWeight;
        textMesh.margin = new Vector4(OverlayUtility.GetMargin() - textMesh.size * ModernSettings.mainMenuButtonInternalPadding);
        rectTransform.SetSize(textMesh.GetPreferredSize());
    }

    void UpdateAnchor()
    {
        upcomingPlacement = GetPlacementVector();
        // The start value (-1, -1) of currentPlacement is no corner, so the first call places the
        // button. During a switch the new target is still stored above, and the running coroutine
        // reads it after the fade.
        if (Vector2.DistanceSquared(upcomingPlacement, currentPlacement) < 1e-10f || switchingPosition) return;
        if (alpha > 0) StartCoroutine(SwitchAnchorPlacement());
        else SetAnchorPlacement(upcomingPlacement);
    }

    /// <summary>Fades out in the old corner and in again in the new corner.</summary>
    IEnumerator<Wait> SwitchAnchorPlacement()
    {
        switchingPosition = true;
        while (alpha > 0) yield return null;
        SetAnchorPlacement(upcomingPlacement);
        switchingPosition = false;
    }

    void SetAnchorPlacement(Vector2 placement)
    {
        currentPlacement = placement;
        // One value for anchors and pivot puts the button's own corner on that of the screen: (1,
        // 0) joins lower right to lower right.
        rectTransform.anchorMin = rectTransform.anchorMax = rectTransform.pivot = placement;
        rectTransform.anchoredPosition = new Vector2(0, -UIUtility.GetSafeAreaAsMargin().Y);
    }

    void SetInteractiveState(bool state) => canvasGroup.blocksHits = canvasGroup.interactable = state;

    protected override void Update()
    {
        bool shouldShow = isAvailable && !switchingPosition && InputManager.device == InputManager.Device.Touchscreen;
        alpha = Motion.MoveTowards(alpha, shouldShow ? 1 : 0, FadeSpeed * Clock.Delta);
        canvasGroup.alpha = alpha;
        // The button accepts hits during the whole fade, until alpha is exactly 0.
        if (alpha > 0 != lastAlpha > 0) SetInteractiveState(alpha > 0);
        lastAlpha = alpha;
    }

    void ICanvasClick.CanvasClick(CanvasPointer pointer)
    {
        TriggerAction();
        AudioManager.PlayClickSound();
    }
}
