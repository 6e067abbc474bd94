using Clv;

namespace Ziruvodo.Classic;

/// <summary>A document that grows while the player inspects it, and contains an object to operate.</summary>
public class Zoomable : Ephemeron
{
    /// <summary>Maximum distance from the centre to the edges, as a fraction of the screen.</summary>
    const float greatest = 0.45f;

    public float scaleBase = 1, scaleZoomed = 2;
    public Node interactableObject;

    public float scaleGlyph, closeupCurrent, closeupTarget, closeupVelocity;
    IZiruvodoInteractable interactable;
    bool isPointerPressed, pointerStartedOver;
    /// <summary>Whether the object in the document has received this press. It then recognises taps by itself.</summary>
    bool wasFelt;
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

    public override void Layout()
    {
        scaleGlyph = viewer.glyph.Y / View.height * 2;
        Grow();
        UpdateLock();
    }

    void Grow()
    {
        var half = extentTransform.LocalPosition;
        // The document grows with the text size, but has to fit small screens.
        float largest = greatest * MathF.Min(aspect / half.X, 1 / half.Y), zoomed = MathF.Min(scaleZoomed * scaleGlyph, largest), small = MathF.Min(scaleBase * scaleGlyph, largest / 2);
        root.LocalScale = new Vector3(small + (zoomed - small) * Math.Clamp(closeupCurrent, 0, 1));
        trigger.max = GetExtent();
        trigger.min = -trigger.max;
    }

    protected override void Update()
    {
        base.Update();
        closeupCurrent = Maths.DampedSpring(closeupCurrent, closeupTarget, ref closeupVelocity, smoothing);
        if (!visible) return;
        if (!viewer.visible) OnPointerRelease();
        Grow();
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
        if (!wasFelt) Next();
    }

    // ---- input

    public override void OnPointerPress()
    {
        // With touch input, the viewer calls TouchPress instead.
        if (Touches.enabled) return;
        wasFelt = isInspected;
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
        var at = Pointer.current.position / new Vector2(Devices.Display.Width, Devices.Display.Height);
        return trigger.Intersects(new Vector3(at, 0));
    }

    public override void TouchPress()
    {
        wasFelt = pointerStartedOver = IsPointerOver();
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
