namespace Engine;

/// <summary>Handles clicks. The tint of its target shows whether it is hovered, pressed or disabled.</summary>
public class Button : Behaviour, ICanvasEnter, ICanvasExit, ICanvasDown, ICanvasUp, ICanvasClick
{
    bool isOver, isPressed;
    Colour from, to = Colour.White;
    float gone = 1;

    public bool interactable = true;
    /// <summary>Shows the hovered tint without a pointer.</summary>
    public bool isHighlighted;
    public Colour normal = Colour.White, hovered = Colour.White, pressed = Colour.White, disabled = new(1, 1, 1, 0.5f);
    public float fadeSeconds = 0.1f;
    /// <summary>Receives the tint. If null, the first renderer of this node does.</summary>
    public Renderer target;
    public event Action Entered, Clicked;

    bool Listens => interactable && IsActiveAndEnabled && CanvasGroup.Allows(node);

    public void Click()
    {
        if (Listens) Clicked?.Invoke();
    }

    Colour Wanted => !interactable || !CanvasGroup.Allows(node) ? disabled : isPressed ? pressed : isOver || isHighlighted ? hovered : normal;

    protected internal override void OnEnabled()
    {
        target ??= Get<Renderer>();
        isOver = isPressed = false;
        to = Wanted;
        gone = 1;
        if (target.Exists()) target.tint = to;
    }

    protected internal override void OnDisabled()
    {
        if (target.Exists()) target.tint = Colour.White;
    }

    protected internal override void Update()
    {
        if (!target.Exists()) return;
        var wanted = Wanted;
        if (wanted != to)
        {
            from = target.tint;
            to = wanted;
            gone = 0;
        }
        if (gone >= 1) return;
        gone = fadeSeconds <= 0 ? 1 : MathF.Min(gone + Clock.RealDelta / fadeSeconds, 1);
        target.tint = Colour.Mix(from, to, gone);
    }

    void ICanvasEnter.CanvasEnter(CanvasPointer pointer)
    {
        isOver = true;
        if (Listens) Entered?.Invoke();
    }

    void ICanvasExit.CanvasExit(CanvasPointer pointer) => isOver = false;
    void ICanvasDown.CanvasDown(CanvasPointer pointer) => isPressed = true;
    void ICanvasUp.CanvasUp(CanvasPointer pointer) => isPressed = false;
    void ICanvasClick.CanvasClick(CanvasPointer pointer) => Click();
}
