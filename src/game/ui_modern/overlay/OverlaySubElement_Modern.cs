/*
 * Holds what overlay buttons and labels share: creation from a template on the overlay layer,
 * alpha, position and font weight. Subclasses that override Create must call the base first, since
 * it fetches the rectangle and canvas group.
 */
namespace Clv.UI;

/// <summary>Modern representation of an overlay element: text on the overlay's canvas.</summary>
public abstract class OverlaySubElement_Modern : Behaviour, IOverlayElement
{
    protected Rectangle rectTransform;
    protected CanvasGroup canvasGroup;

    protected static T Create<T>(string template, OverlayElement parent) where T : class =>
        LayerUtility.InstantiateOnLayerCanvas(template, Layer.Overlay, null, parent.name + "_Modern").Get<T>();

    protected override void Create()
    {
        rectTransform = Get<Rectangle>();
        canvasGroup = Get<CanvasGroup>();
    }

    public abstract void Init();
    public abstract Vector2 GetNormalizedSize();
    public virtual void SetAlpha(float alpha) => canvasGroup.alpha = alpha;

    public void SetNormalizedPosition(Vector2 point)
    {
        var position = OverlayUtility.ToViewportPoint(point) * Canvas.Size;
        node.LocalPosition = new Vector3(position, node.LocalPosition.Z);
    }

    /// <summary>
    /// Call this after setting the font size, because the weight is chosen by the stroke width that
    /// results on screen.
    /// </summary>
    protected static void SelectFontWeight(SdfText text) =>
        text.weight = FontStrokeUtility.GetClosestFontStroke(text, ModernSettings.viewportStrokeWidth).fontWeight;
}
