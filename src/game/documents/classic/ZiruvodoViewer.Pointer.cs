/*
 * Turns touches, pointer releases and gamepad input into scrolling, selection, inspection and
 * closing. While a document is inspected, touches go to it; otherwise a press starts a drag,
 * TouchUpdate moves the strip's target with the finger, and TouchRelease settles on a document.
 * The touch handlers do nothing unless the viewer is visible, so Hide releases a held press before
 * it clears that flag.
 */
using Clv;

namespace Ziruvodo.Classic;

// Mouse, touch and gamepad input.
public partial class ZiruvodoViewer
{
    /// <summary>Maximum duration of a touch beside the documents that counts as a tap, in seconds.</summary>
    const float MaxTapDuration = 0.25f;
    const float Acceleration = 10;

    /// <summary>Whether the finger has moved the strip since it came down.</summary>
    public bool dragged;
    bool press, drag;
    float pressTime, dragPointerInitial, dragPointerLast, dragOffsetInitial, dragVelocity, dragVelocityPeak;

    void TouchPress()
    {
        if (!visible) return;
        press = true;
        pressTime = 0;
        if (viewing)
        {
            current.TouchPress();
            return;
        }
        drag = true;
        dragVelocity = dragVelocityPeak = 0;
        dragOffsetInitial = offset;
        dragPointerInitial = dragPointerLast = Touches.positionPrimary.X;
    }

    void TouchUpdate()
    {
        if (!visible) return;
        if (press) pressTime += Clock.RealDelta;
        if (press && viewing) current.TouchUpdate();
        if (!drag) return;
        float x = Touches.positionPrimary.X;
        // Dragging to the left scrolls to the right: with an initial offset of 1.2, a press at 0.6
        // and the finger now at 0.4, the target is 1.4.
        target = dragOffsetInitial + dragPointerInitial - x;
        dragVelocity = Motion.MoveTowards(dragVelocity, (x - dragPointerLast) / Clock.RealDelta, Acceleration * Clock.RealDelta);
        dragVelocityPeak = MathF.Max(dragVelocityPeak, MathF.Abs(dragVelocity));
        dragPointerLast = x;
        // Set this before the finger is lifted: otherwise, the document below it would take the drag for a tap.
        dragged |= MathF.Abs(x - dragPointerInitial) > MovementThreshold;
    }

    void TouchRelease()
    {
        if (!visible) return;
        press = false;
        if (drag && !viewing && dragged)
        {
            // A finger moving left at the release has a negative velocity and gives step 1, the
            // document to the right of the centred one. A finger at rest gives 0, which selects
            // the centred one.
            int step = MathF.Abs(dragVelocity) <= MovementThreshold ? 0 : -MathF.Sign(dragVelocity);
            Select(Closest(step), false, false);
        }
        else if (drag && !viewing) target = current.node.LocalPosition.X;
        if (viewing) current.TouchRelease();
        drag = false;
        // The tap and release handlers still need to see the drag in this frame, so it is
        // forgotten only at its end.
        StartCoroutine(ResetDraggedAtEndOfFrame());
    }

    IEnumerator<Wait> ResetDraggedAtEndOfFrame()
    {
        yield return Wait.EndOfFrame;
        dragged = false;
    }

    // ---- leaving

    bool isPressOutside => Pointer.active.OrNull()?.name == "Escape" && !(viewing && current.busy);

    void OnPointerReleaseAsButton()
    {
        if (isPressOutside && !(Touches.enabled && (dragged || pressTime > MaxTapDuration))) Escape();
    }

    void OnTap()
    {
        if (isPressOutside && !dragged) Escape();
    }

    // ---- gamepad

    void OnGamepadSelect(Vector2 direction) => OnGamepadCycle(direction.X);
    void OnGamepadScroll(Vector2 direction) => OnGamepadCycle(direction.X);

    void OnGamepadCycle(float direction)
    {
        if (viewing && direction < 0) current.Prev();
        else if (viewing) current.Next();
        else if (direction < 0) Prev();
        else Next();
    }

    void OnGamepadAction()
    {
        if (viewing) current.Next();
        else Inspect();
    }

    void OnGamepadCancel() => Escape();
}
