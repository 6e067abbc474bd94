/*
 * Shows a symbol at full opacity on Pulse and lets Update fade it out again. One shared instance
 * is created on first use and stays, transparent, for later pulses.
 */
namespace Clv.UI.Modern;

/// <summary>A symbol that flashes when the zoom locks the magnified view.</summary>
public class ZoomIndicator : Behaviour
{
    static ZoomIndicator instance;
    const float pulseSpeed = 1;

    CanvasGroup canvasGroup;
    SdfText iconTextMesh;

    public static void Pulse()
    {
        // Also replaces an instance that has been destroyed in the meantime.
        if (!instance.Exists()) instance = LayerUtility.InstantiateOnLayerCanvas("ZoomIndicator", Layer.Overlay).Get<ZoomIndicator>();
        // Create has to have assigned canvasGroup by now. A pulse during a fade starts it again
        // from 1.
        instance.canvasGroup.alpha = 1;
    }

    protected override void Create()
    {
        canvasGroup = Get<CanvasGroup>();
        canvasGroup.alpha = 0;
        iconTextMesh = Find("Icon").Get<SdfText>();
        UpdateScale();
        ModernSettings.scaleUpdated += UpdateScale;
    }

    protected override void OnDestroyed() => ModernSettings.scaleUpdated -= UpdateScale;

    void UpdateScale()
    {
        iconTextMesh.size = 2 * ModernSettings.symbolFontSize;
        iconTextMesh.weight = FontStrokeUtility.GetClosestFontStroke(iconTextMesh, ModernSettings.viewportStrokeWidth).fontWeight;
    }

    /// <summary>
    /// At pulseSpeed 1 the fade takes one second.
    /// </summary>
    protected override void Update() => canvasGroup.alpha = Motion.MoveTowards(canvasGroup.alpha, 0, Clock.Delta * pulseSpeed);
}
