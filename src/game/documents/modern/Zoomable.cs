/*
 * Scales an object between a base and an enlarged size and hands inspection and pointer events to
 * the IZiruvodoInteractable found on it. Init has to run first, because it fetches that
 * interactable. Entering or leaving inspection only sets zoomTarget, and UpdateWhileVisible then
 * moves the scale towards it. A press that starts on the object can engage it until release, while
 * a tap that starts beside it ends the inspection.
 */
using Clv;

namespace Ziruvodo.Modern;

/// <summary>A document that grows while the player inspects it, and contains an object to operate.</summary>
public class Zoomable : ZiruvodoDocument, IIsolatable
{
    const float ZoomSmoothTime = 0.1f;

    public float scaleBase = 0.1f, scaleZoomed = 0.2f;
    /// <summary>Whether the enlarged object is even larger on small displays.</summary>
    public bool usePhysicalScale;
    public Node interactableObject;
    bool pointerEngaged, pointerStartedOverDocument;
    float scaleCurrent, zoomCurrent, zoomTarget, zoomVel;
    IZiruvodoInteractable interactable;

    public override void Init()
    {
        SetScale(scaleBase);
        interactable = interactableObject.Get<IZiruvodoInteractable>();
        interactable.Init();
    }

    void SetScale(float scale)
    {
        scaleCurrent = scale;
        node.LocalScale = new Vector3(scale);
    }

    /// <summary>
    /// Uses scaleBase, not the current scale, so the size stays the same during zoom.
    /// </summary>
    public override Vector2 GetDocumentSize() => new(2 * (scaleBase + documentPadding));
    /// <summary>The object counts as a circle, with a radius of 1 in its own space.</summary>
    public override bool IsPointerOverDocument() => GetLocalPointerPosition().Length() < documentPadding / scaleCurrent + 1;
    public override void StartViewing() { }
    public override void StopViewing() { }
    public override void UpdateFontWeights() { }

    public override void EnterInspection()
    {
        zoomTarget = 1;
        sounds.PlayShiftSound();
        interactable.Enter();
    }

    public override void CancelInspection() => ExitInspection();

    public override void ExitInspection()
    {
        zoomTarget = 0;
        base.ExitInspection();
        sounds.PlayShiftSound();
        interactable.Exit();
    }

    public override void UpdateWhileVisible()
    {
        zoomCurrent = Maths.DampedSpring(zoomCurrent, zoomTarget, ref zoomVel, ZoomSmoothTime);
        float zoomed = scaleZoomed * (usePhysicalScale ? ModernSettings.physicalScale : 1);
        // The clamp keeps the scale between both sizes even if the spring leaves 0 to 1. Halfway,
        // 0.1 and 0.2 give 0.15.
        SetScale(scaleBase + (zoomed - scaleBase) * Math.Clamp(zoomCurrent, 0, 1));
        interactable.UpdateWhileVisible();
        if (Layer.IsPresent(Layer.SystemUI)) EndDrag();
    }

    public override void PointerPress()
    {
        // Stored even if the press engages nothing, because PointerRelease chooses by it.
        pointerStartedOverDocument = IsPointerOverDocument();
        if (!tapDeflect.wasStartedThisFrame || !pointerStartedOverDocument) return;
        pointerEngaged = true;
        interactable.PointerPress();
    }

    public override void PointerUpdate()
    {
        if (pointerEngaged && tapDeflect.isHolding && pointerStartedOverDocument) interactable.PointerUpdate();
    }

    public override void PointerRelease()
    {
        if (pointerStartedOverDocument) EndDrag();
        else if (tapDeflect.wasTap) ExitInspection();
        pointerEngaged = false;
    }

    public override void EndDrag()
    {
        // Passes on one release per engaged press, even if system UI ended the drag before the
        // pointer was lifted.
        if (!pointerEngaged) return;
        pointerEngaged = false;
        interactable.PointerRelease();
    }

    public override void Next() => interactable.Next();
    public override void Previous() => interactable.Previous();
}
