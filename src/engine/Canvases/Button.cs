/*
 * Turns pointer events into a tint and a click event. The pointer handlers record hover and press,
 * from which TargetTint picks a colour. Update compares that colour with toTint each frame and
 * starts a fade when they differ. Pointer clicks and calls to Click pass the same AcceptsInput
 * check.
 */
namespace Engine;

/// <summary>Handles presses. The tint of its target shows whether it is hovered, pressed or disabled.</summary>
public class Button : Behaviour, ICanvasEnter, ICanvasExit, ICanvasDown, ICanvasUp, ICanvasClick
{
    bool isOver, isPressed;
    Colour fromTint, toTint = Colour.White;
    float fadeProgress = 1;

    public bool interactable = true;
    /// <summary>Shows the hovered tint without a pointer.</summary>
    public bool isHighlighted;
    public Colour normal = Colour.White, hovered = Colour.White, pressed = Colour.White, disabled = new(1, 1, 1, 0.5f);
    public float fadeDuration = 0.1f;
    /// <summary>Receives the tint. If not set, the first renderer of this node does.</summary>
    public Renderer target;
    public event Action Entered, Clicked;

    bool AcceptsInput => interactable && IsActiveAndEnabled && CanvasGroup.AllowsInput(node);

    public void Click()
    {
        if (AcceptsInput) Clicked?.Invoke();
    }

    /// <summary>
    /// Disabled wins over pressed, and pressed over hovered. A press keeps its tint when the
    /// pointer slides off, until CanvasUp.
    /// </summary>
    Colour TargetTint => !interactable || !CanvasGroup.AllowsInput(node) ? disabled : isPressed ? pressed : isOver || isHighlighted ? hovered : normal;

    protected internal override void OnEnabled()
    {
        target ??= Get<Renderer>();
        isOver = isPressed = false;
        toTint = TargetTint;
        // A finished fade keeps Update from blending from a stale fromTint.
        fadeProgress = 1;
        if (target.Exists()) target.tint = toTint;
    }

    protected internal override void OnDisabled()
    {
        if (target.Exists()) target.tint = Colour.White;
    }

    protected internal override void Update()
    {
        if (!target.Exists()) return;
        var newTint = TargetTint;
        if (newTint != toTint)
        {
            // Starts from the tint on show, so interrupting a fade causes no jump.
            fromTint = target.tint;
            toTint = newTint;
            fadeProgress = 0;
        }
        if (fadeProgress >= 1) return;
        // With a duration of 0.1, a frame of 0.025 adds 0.25. Zero finishes at once and avoids the
        // division.
        fadeProgress = fadeDuration <= 0 ? 1 : MathF.Min(fadeProgress + Clock.RealDelta / fadeDuration, 1);
        target.tint = Colour.Mix(fromTint, toTint, fadeProgress);
    }

    void ICanvasEnter.CanvasEnter(CanvasPointer pointer)
    {
        // Recorded even while input is refused, so the hovered tint appears once input is allowed
        // again.
        isOver = true;
        if (AcceptsInput) Entered?.Invoke();
    }

    void ICanvasExit.CanvasExit(CanvasPointer pointer) => isOver = false;
    void ICanvasDown.CanvasDown(CanvasPointer pointer) => isPressed = true;
    void ICanvasUp.CanvasUp(CanvasPointer pointer) => isPressed = false;
    void ICanvasClick.CanvasClick(CanvasPointer pointer) => Click();
}
