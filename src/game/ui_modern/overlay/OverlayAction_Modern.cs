/*
 * Draws an overlay action as a symbol that can be pressed by pointer or gamepad, and passes
 * presses on to the handlers of its OverlayAction. Start, SetAlpha and SetInteractiveState all
 * lead to RefreshInteractivity, which sets whether the canvas group takes hits and creates or
 * expires the gamepad's selectable. Init needs the parent action, so it can run only after the
 * static Create has assigned it.
 */
namespace Clv.UI;

public class OverlayAction_Modern : OverlaySubElement_Modern, IOverlayInteractive, ICanvasEnter
{
    OverlayAction overlayAction;
    SdfText textMesh;
    Button button;
    bool isInteractable = true;
    /// <summary>Lets the gamepad select the button; null while the button cannot be pressed.</summary>
    Selectable selectable;
    /// <summary>Whether <see cref="Start"/> has been called. A selectable that was created earlier would be lost when the input manager initialises the gamepad.</summary>
    bool started;

    public static OverlayAction_Modern Create(OverlayAction parent)
    {
        var subElement = Create<OverlayAction_Modern>("OverlayAction_Modern", parent);
        subElement.overlayAction = parent;
        return subElement;
    }

    protected override void Create()
    {
        base.Create();
        textMesh = Get<SdfText>();
        button = Get<Button>();
        button.Clicked += OnClicked;
    }

    protected override void Start()
    {
        started = true;
        RefreshInteractivity();
    }

    public override void Init()
    {
        textMesh.font = ModernUtility.GetSymbolFontAsset();
        textMesh.text = Symbol.lookup[overlayAction.symbolName];
    }

    public override Vector2 GetNormalizedSize()
    {
        textMesh.size = ModernSettings.symbolFontSize;
        SelectFontWeight(textMesh);
        var size = textMesh.GetPreferredSize();
        rectTransform.SetSize(size);
        // A square with the longer side, where 2 is the height of the canvas. A symbol of 30 by 40
        // on a canvas 1000 high gives 0.08 both ways.
        return new Vector2(2 * MathF.Max(size.X, size.Y) / Canvas.Height);
    }

    public override void SetAlpha(float alpha)
    {
        base.SetAlpha(alpha);
        RefreshInteractivity();
    }

    public void SetInteractiveState(bool state)
    {
        isInteractable = state;
        RefreshInteractivity();
    }

    void RefreshInteractivity()
    {
        // A partly faded button still catches the pointer, but IsReady demands full alpha, so
        // presses on it do nothing.
        canvasGroup.blocksHits = canvasGroup.interactable = isInteractable && canvasGroup.alpha > 0;
        // Keeps an existing selectable, because this runs at each change of alpha and must not
        // register the button twice.
        if (IsReady && started) selectable ??= new Selectable(this, overlayAction.inputPriority, 0);
        else RemoveSelectable();
    }

    void RemoveSelectable()
    {
        selectable?.Expire();
        selectable = null;
    }

    /// <summary>
    /// Otherwise the gamepad could still select a button that no longer exists.
    /// </summary>
    protected override void OnDestroyed() => RemoveSelectable();

    protected override void Update()
    {
        // Follows the node as a fraction of the canvas. The rectangle has no size, so it marks a
        // point.
        if (selectable != null) selectable.rect = new Rect(node.LocalPosition.X / Canvas.Width, node.LocalPosition.Y / Canvas.Height, 0, 0);
    }

    // ---- gamepad

    public void Focus() => button.isHighlighted = true;
    public void Defocus() => button.isHighlighted = false;
    public void Action() => overlayAction.InvokeActionHandlers();

    /// <summary>Whether the button can be pressed. While it fades, it cannot.</summary>
    bool IsReady => canvasGroup.alpha == 1 && canvasGroup.interactable && button.interactable;

    void ICanvasEnter.CanvasEnter(CanvasPointer pointer)
    {
        if (IsReady) AudioManager.PlayHoverSound();
    }

    void OnClicked()
    {
        if (!IsReady) return;
        overlayAction.InvokeActionHandlers();
        AudioManager.PlayClickSound();
    }
}
