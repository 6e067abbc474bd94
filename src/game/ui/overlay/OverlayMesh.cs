/*
 * Drives a model's renderers and collider as a button. Two things write the materials: SetAlpha,
 * called through the base class's ApplyAlpha, sets their opacity, and Update blends their colour
 * from the focus and selection flags that the pointer and gamepad callbacks set. A press, tap or
 * gamepad action ends in InvokeActionHandlers. The collider and the gamepad's Selectable follow
 * interactable and availability, so a hidden button offers neither.
 */
namespace Clv.UI;

/// <summary>A 3D model that acts as a button. The overlay's own camera draws it.</summary>
public class OverlayMesh : OverlayElement, IOverlayInteractive
{
    const int Interface3DLayer = 6;
    const float BlendSpeed = 10, TapHighlightDuration = 0.25f;
    /// <summary>Properties that fade a material without a colour. The first property that the material has is used.</summary>
    static readonly string[] fadeProperties = ["_Alpha", "_Albedo"];

    public bool interactable;
    public Action actionHandlers = () => { };
    public Colour currentColor = Colour.White;
    Collider triggerCollider;
    List<Renderer> allRenderers = [];
    Vector3 baseScale = Vector3.One;
    float alpha = 1, focusTime, focusBlend, selectedBlend;
    bool isFocused, isSelected;
    /// <summary>Lets the gamepad select the button; null while it cannot.</summary>
    Selectable selectable;

    public override void Init()
    {
        LayerUtility.GetLayerCamera(Layer.Overlay);
        triggerCollider = Get<Collider>();
        // GetNormalizedSize scales from this stored value, so repeated calls do not compound.
        baseScale = node.LocalScale;
        CollectRenderers();
        UpdateCollider();
    }

    void CollectRenderers()
    {
        allRenderers = node.GetAllInChildren<Renderer>();
        foreach (var renderer in allRenderers) renderer.node.layer = Interface3DLayer;
        if (triggerCollider.Exists()) triggerCollider.node.layer = Interface3DLayer;
    }

    void UpdateCollider()
    {
        if (triggerCollider.Exists()) triggerCollider.enabled = interactable && isAvailable;
    }

    public virtual void UpdateGeometry()
    {
        // Renderers are looked up again, as the old list may no longer match the model. The group
        // is then only marked; the manager measures the new size in its Update.
        CollectRenderers();
        UpdateLayoutPartial();
    }

    public override Vector2 GetNormalizedSize()
    {
        // Must precede the measurement, since the bounds depend on the scale. Measuring therefore
        // also applies a changed font size to the model.
        node.LocalScale = baseScale * (ModernSettings.uiFontSize / ModernSettings.baseFontSize);
        // Aggregate without a seed throws on an empty sequence.
        if (allRenderers.Count == 0) return Vector2.Zero;
        var size = allRenderers.Select(renderer => renderer.Bounds).Aggregate((a, b) => a.Including(b)).Size;
        return new Vector2(size.X, size.Y);
    }

    public override void SetNormalizedPosition(Vector2 point) => node.LocalPosition = new Vector3(point, 0);

    public override void SetAlpha(float alpha)
    {
        bool changed = alpha != this.alpha;
        this.alpha = alpha;
        foreach (var renderer in allRenderers)
        {
            renderer.enabled = alpha > 0;
            // Visibility is set on each call, but materials are only written when alpha differs
            // from the last call.
            if (!changed) continue;
            foreach (var material in renderer.Materials)
                if (material.Has("_Color")) material.colour = material.colour with { A = alpha };
                else if (Array.Find(fadeProperties, material.Has) is { } value) material.Set(value, alpha);
        }
    }

    public void SetInteractiveState(bool state)
    {
        interactable = state;
        UpdateCollider();
    }

    public override void UpdateState(bool immediate)
    {
        base.UpdateState(immediate);
        // Runs after the base method, so that the collider is updated with the new availability.
        SetInteractiveState(manager.isInteractive);
    }

    protected override void Update()
    {
        // Precedes the early return, because a button that stops being interactable must still
        // give up its Selectable.
        UpdateSelectable();
        if (!interactable || alpha == 0) return;
        focusTime = Motion.MoveTowards(focusTime, 0, Clock.RealDelta);
        // At a speed of 10, a full blend takes a tenth of a second.
        focusBlend = Motion.MoveTowards(focusBlend, isFocused || focusTime > 0 ? 1 : 0, BlendSpeed * Clock.RealDelta);
        selectedBlend = Motion.MoveTowards(selectedBlend, isSelected ? 1 : 0, BlendSpeed * Clock.RealDelta);
        // Selection is mixed in last, so it covers the focus colour when both blends are 1.
        var colour = Colour.Mix(Colour.Mix(ColorTheme.primary, ColorTheme.focus, focusBlend), ColorTheme.option, selectedBlend);
        if (colour == currentColor) return;
        currentColor = colour;
        // Keeps each material's own alpha, which belongs to SetAlpha.
        foreach (var material in allRenderers.SelectMany(renderer => renderer.Materials))
            if (material.Has("_Color")) material.colour = colour with { A = material.colour.A };
    }

    public virtual void InvokeActionHandlers()
    {
        actionHandlers();
        foreach (var handler in node.GetAll<IOverlayActionHandler>()) handler.InvokeOverlayAction();
    }

    // ---- gamepad

    void UpdateSelectable()
    {
        // The gamepad can select the button only once it has fully faded in, and loses it as soon
        // as a fade-out begins.
        if (!interactable || !isAvailable || alpha < 1)
        {
            RemoveSelectable();
            return;
        }
        selectable ??= new Selectable(this, Selectable.ManualOnly, 0);
        var centre = OverlayUtility.ToViewportPoint(new Vector2(node.Position.X, node.Position.Y));
        // An empty rectangle: only the model's centre counts, not its extent.
        selectable.rect = Rect.Between(centre, centre);
    }

    void RemoveSelectable()
    {
        selectable?.Expire();
        selectable = null;
    }

    /// <summary>
    /// Update no longer runs on a disabled component, so it could not remove the Selectable itself.
    /// </summary>
    protected override void OnDisabled() => RemoveSelectable();

    public void Focus()
    {
        isFocused = true;
        Send("OnGamepadFocus");
    }

    public void Defocus()
    {
        isFocused = false;
        Send("OnGamepadDefocus");
    }

    public void Action() => InvokeActionHandlers();

    // ---- pointer

    public void OnPointerEnter()
    {
        // A pointer that enters while already pressed does not highlight the button.
        if (!Pointer.pressed) isFocused = true;
        AudioManager.PlayHoverSound();
    }

    public void OnPointerExit() => isFocused = false;

    public void OnPointerPress()
    {
        isSelected = true;
        // With a discrete pointer, focus lasts only as long as the press.
        if (Pointer.discrete) isFocused = true;
    }

    public void OnPointerRelease()
    {
        isSelected = false;
        if (Pointer.discrete) isFocused = false;
    }

    public void OnPointerReleaseAsButton()
    {
        if (Pointer.discrete) isFocused = false;
        InvokeActionHandlers();
        AudioManager.PlayClickSound();
    }

    public void OnTap()
    {
        OnPointerReleaseAsButton();
        // Set after the release has cleared the focus. From no highlight, the blend reaches 1
        // after about 0.1 seconds, holds until 0.25 and is gone at about 0.35.
        focusTime = TapHighlightDuration;
    }
}
