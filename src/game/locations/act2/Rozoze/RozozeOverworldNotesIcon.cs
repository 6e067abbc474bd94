namespace Clv;

/// <summary>The notebook at the edge of the screen. It lights up below the pointer, and is hidden during an action.</summary>
public class RozozeOverworldNotesIcon : VexelBehavior
{
    static readonly Colour lit = new(0, 1, 0.53f), unlit = Colour.White;

    /// <summary>Size of the area that reacts to the pointer, in fractions of the screen's height.</summary>
    public Vector2 triggerExtents = new(0.1f, 0.1f);

    protected override void Start()
    {
        EventManager.AddEventListener("actor-lock", () => enabled = false);
        EventManager.AddEventListener("actor-release", () => enabled = true);
    }

    protected override void OnEnabled() => Show(true);
    protected override void OnDisabled() => Show(false);

    void Show(bool there)
    {
        if (myRenderer != null) myRenderer.enabled = there;
        Send(there ? "OnVisible" : "OnHidden");
    }

    protected override void LateUpdate()
    {
        var place = OverlayUtility.ToViewportPoint(new Vector2(node.Position.X, node.Position.Y));
        var half = new Vector2(triggerExtents.X * View.height / View.width, triggerExtents.Y) / 2;
        var away = Vector2.Abs(Pointer.position - place);
        if (away.X <= half.X && away.Y <= half.Y && !GameStateManager.paused) Light(true);
        else if (!Gamepad.enabled) Light(false);
    }

    void OnPointerEnter() => Light(true);
    void OnPointerExit() => Light(false);
    void OnGamepadFocus() => Light(true);
    void OnGamepadDefocus() => Light(false);

    void Light(bool on) => myRenderer.material.colour = on ? lit : unlit;
}
