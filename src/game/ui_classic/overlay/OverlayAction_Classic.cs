/*
 * Presents an OverlayAction as a symbol button and passes presses back to it. Create stores the
 * parent, which Init, Priority, Action and the resize callbacks read, so it has to be assigned
 * before they run. The setters for alpha and interactivity only store their values; the next
 * Update hands them to Refresh.
 */
namespace Clv.UI;

public class OverlayAction_Classic : SymbolButton, IOverlayElement, IOverlayInteractive
{
    OverlayAction overlayAction;
    float alpha;
    bool isInteractable = true, isAppearing;

    protected override float Priority => overlayAction.inputPriority;

    public static OverlayAction_Classic Create(OverlayAction parent)
    {
        var subElement = OverlayUtility_Classic.Create<OverlayAction_Classic>("OverlayAction_Classic", parent);
        subElement.overlayAction = parent;
        return subElement;
    }

    public void Init() => SetSymbol(overlayAction.symbolName);
    public Vector2 GetNormalizedSize() => new(2f * symbol_.size / View.height);
    public void SetNormalizedPosition(Vector2 point) => node.LocalPosition = OverlayUtility_Classic.ToNodePosition(point, Depth);
    /// <summary>
    /// The right side is evaluated first, so the old alpha is still there to compare: going from
    /// 0.4 to 0.6 counts as appearing, repeating 0.6 does not.
    /// </summary>
    public void SetAlpha(float alpha) => (isAppearing, this.alpha) = (alpha > this.alpha, alpha);
    public void SetInteractiveState(bool state) => isInteractable = state;

    /// <summary>The button reacts once it is fully visible.</summary>
    protected override void Update() => Refresh(alpha, isInteractable && alpha == 1, isAppearing);

    /// <summary>Larger symbols need more room in the layout.</summary>
    public void OnTextResize() => overlayAction.UpdateLayoutPartial();
    public void OnScreenResize() => overlayAction.UpdateLayoutPartial();

    public override void Action()
    {
        FlashHint();
        overlayAction.InvokeActionHandlers();
    }
}
