/*
 * Scales a document between its size on the table and its inspected size, and passes input on to
 * the object inside it. Enter and Exit only set the target of a spring; Update moves
 * closeupCurrent towards it and rescales the root and the trigger. Mouse presses arrive through
 * OnPointerPress, and Update then calls PointerUpdate while the button is held, whereas touches
 * come from the viewer through TouchPress, TouchUpdate and TouchRelease.
 */
using Clv;

namespace Ziruvodo.Classic;

/// <summary>A document that grows while the player inspects it, and contains an object to operate.</summary>
public class Zoomable : Ephemeron
{
    /// <summary>Maximum distance from the centre to the edges, as a fraction of the screen.</summary>
    const float MaxExtent = 0.45f;

    public float scaleBase = 1, scaleZoomed = 2;
    public Node interactableObject;

    public float scaleGlyph, closeupCurrent, closeupTarget, closeupVelocity;
    IZiruvodoInteractable interactable;
    bool isPointerPressed, pointerStartedOver;
    /// <summary>Whether the object in the document has received this press. It then recognises taps by itself.</summary>
    bool wasPressHandled;
    bool initialized;

    protected override void Create()
    {
        base.Create();
        interactable = interactableObject.Get<IZiruvodoInteractable>();
    }

    protected override void OnEnabled()
    {
        if (!initialized) interactable.Init();
        initialized = true;
    }

    /// <summary>
    /// The viewer reads the extent and the lock right after this call, so both have to be current
    /// by then.
    /// </summary>
    public override void Layout()
    {
        scaleGlyph = viewer.glyph.Y / View.height * 2;
        UpdateScale();
        UpdateLock();
    }

    /// <summary>
    /// With a maxScale of 0.1 and a scaleGlyph of 0.06, the default factors give 0.1 when zoomed
    /// (0.12 is too large) and 0.05 on the table, half the maximum; a closeupCurrent of 0.5 gives
    /// 0.075.
    /// </summary>
    void UpdateScale()
    {
        var halfSize = extentTransform.LocalPosition;
        // The document grows with the text size, but has to fit small screens.
        float maxScale = MaxExtent * MathF.Min(Aspect / halfSize.X, 1 / halfSize.Y), zoomedScale = MathF.Min(scaleZoomed * scaleGlyph, maxScale), smallScale = MathF.Min(scaleBase * scaleGlyph, maxScale / 2);
        root.LocalScale = new Vector3(smallScale + (zoomedScale - smallScale) * Math.Clamp(closeupCurrent, 0, 1));
        trigger.max = GetExtent();
        trigger.min = -trigger.max;
    }

    protected override void Update()
    {
        base.Update();
        closeupCurrent = Maths.DampedSpring(closeupCurrent, closeupTarget, ref closeupVelocity, SmoothTime);
        if (!visible) return;
        // A press that is still held when the viewer closes would otherwise keep reaching the
        // object.
        if (!viewer.visible) OnPointerRelease();
        UpdateScale();
        if (isPointerPressed) interactable.PointerUpdate();
        interactable.UpdateWhileVisible();
    }

    public override void Enter()
    {
        closeupTarget = 1;
        sounds.PlayShiftSound();
        interactable.Enter();
    }

    public override void Exit()
    {
        base.Exit();
        closeupTarget = 0;
        sounds.PlayShiftSound();
        interactable.Exit();
    }

    public override void Next() => interactable.Next();
    public override void Prev() => interactable.Previous();

    public override void SelectPosition(Vector2 p)
    {
        // The object reacts to its own taps: a TwoSidedSheet would otherwise turn over twice and
        // show the same side again.
        if (!wasPressHandled) Next();
    }

    // ---- input

    public override void OnPointerPress()
    {
        // With touch input, the viewer calls TouchPress instead.
        if (Touches.enabled) return;
        wasPressHandled = isInspected;
        if (!isInspected) return;
        isPointerPressed = true;
        interactable.PointerPress();
    }

    public override void OnPointerRelease()
    {
        if (!isPointerPressed) return;
        isPointerPressed = false;
        interactable.PointerRelease();
    }

    public bool IsPointerOver()
    {
        var point = Pointer.current.Position / new Vector2(Devices.Display.Width, Devices.Display.Height);
        return trigger.Intersects(new Vector3(point, 0));
    }

    public override void TouchPress()
    {
        // A touch that starts beside the document doesn't reach the object, even if the finger
        // moves onto it; one that starts over it stays with it until the release.
        wasPressHandled = pointerStartedOver = IsPointerOver();
        if (pointerStartedOver) interactable.PointerPress();
    }

    public override void TouchUpdate()
    {
        if (pointerStartedOver) interactable.PointerUpdate();
    }

    public override void TouchRelease()
    {
        if (pointerStartedOver) interactable.PointerRelease();
        pointerStartedOver = false;
    }
}
