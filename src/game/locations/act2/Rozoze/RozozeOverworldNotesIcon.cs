namespace Clv;

/// <summary>The notebook at the edge of the screen. It lights up while the pointer or the gamepad is on it, and is hidden during an action.</summary>
public class RozozeOverworldNotesIcon : VexelBehavior
{
    static readonly Colour litColour = new(0, 1, 0.53f), unlitColour = Colour.White;

    /// <summary>Size of the area that reacts to the pointer, in fractions of the screen's height.</summary>
    public Vector2 triggerExtents = new(0.1f, 0.1f);

    protected override void Start()
    {
        EventManager.AddEventListener("actor-lock", () => enabled = false);
        EventManager.AddEventListener("actor-release", () => enabled = true);
    }

    protected override void OnEnabled() => Show(true);
    protected override void OnDisabled() => Show(false);

    void Show(bool visible)
    {
        if (myRenderer != null) myRenderer.enabled = visible;
        Send(visible ? "OnVisible" : "OnHidden");
    }

    protected override void LateUpdate()
    {
        var iconPosition = OverlayUtility.ToViewportPoint(new Vector2(node.Position.X, node.Position.Y));
        var halfSize = new Vector2(triggerExtents.X * View.height / View.width, triggerExtents.Y) / 2;
        var distance = Vector2.Abs(Pointer.position - iconPosition);
        if (distance.X <= halfSize.X && distance.Y <= halfSize.Y && !GameStateManager.paused) SetLit(true);
        else if (!Gamepad.enabled) SetLit(false);
    }

    void OnPointerEnter() => SetLit(true);
    void OnPointerExit() => SetLit(false);
    void OnGamepadFocus() => SetLit(true);
    void OnGamepadDefocus() => SetLit(false);

    void SetLit(bool isLit) => myRenderer.material.colour = isLit ? litColour : unlitColour;
}
