using Clv;

namespace Ziruvodo.Classic;

// Turning pages by touch.
public partial class Book
{
    /// <summary>Distance in screen widths, or speed in screen widths per second, below which a finger counts as not moving.</summary>
    const float MovementThreshold = 0.01f;
    /// <summary>In seconds. A longer press is not a tap.</summary>
    const float MaxTapDuration = 0.25f;
    /// <summary>Maximum change of the measured speed, in screen widths per second squared.</summary>
    const float Acceleration = 10;
    /// <summary>Seconds after which a held page makes a sound.</summary>
    const float TapSoundDelay = 0.1f;
    /// <summary>The pages of a book with fewer folios cannot be dragged.</summary>
    const int MinFolios = 3;

    /// <summary>The last position passed to <see cref="SelectPosition"/>.</summary>
    public Vector2 lastSelectPoint;
    public bool drag, dragged;
    bool dragTapPlayed;
    float dragTime, dragPointerInitial, dragPointerLast, dragVelocity, dragVelocityPeak;

    public override void TouchPress()
    {
        if (folios.Count < MinFolios || !ContainsPoint(Touches.positionPrimary)) return;
        float x = Touches.positionPrimary.X;
        bool isForward = current.type == BookFolioType.Cover || current.type != BookFolioType.Back && x > 0.5f;
        FlipStart(isForward ? 1 : -1);
        drag = true;
        dragTapPlayed = false;
        dragTime = dragVelocity = dragVelocityPeak = 0;
        dragPointerInitial = dragPointerLast = x;
    }

    public override void TouchUpdate()
    {
        if (!drag) return;
        float x = Touches.positionPrimary.X;
        flipTarget = state < 0 ? x : 1 - x;
        dragVelocity = Motion.MoveTowards(dragVelocity, (x - dragPointerLast) / Clock.RealDelta, Acceleration * Clock.RealDelta);
        dragVelocityPeak = MathF.Max(dragVelocityPeak, MathF.Abs(dragVelocity));
        dragPointerLast = x;
        dragTime += Clock.RealDelta;
        sounds.flipFeedbackVolume = MathF.Abs(dragVelocity);
        if (dragTime <= TapSoundDelay || dragTapPlayed) return;
        dragTapPlayed = true;
        sounds.PlayPageTapSound();
    }

    public override void TouchRelease()
    {
        if (!drag) return;
        drag = false;
        float x = Touches.positionPrimary.X, distance = MathF.Abs(x - dragPointerInitial);
        int swipe = MathF.Abs(dragVelocity) < MovementThreshold ? 0 : MathF.Sign(dragVelocity);
        bool hasCrossedSpine = x > 0.5f != dragPointerInitial > 0.5f, isTap = dragTime < MaxTapDuration && distance < MovementThreshold;
        if (swipe != state && (swipe != 0 || hasCrossedSpine || isTap)) FlipCommit();
        else FlipRevert();
        dragged = MathF.Abs(dragVelocity) > MovementThreshold || distance > MovementThreshold;
        sounds.flipFeedbackVolume = 0;
        StartCoroutine(ResetDraggedAtEndOfFrame());
    }

    IEnumerator<Wait> ResetDraggedAtEndOfFrame()
    {
        yield return Wait.EndOfFrame;
        dragged = false;
    }

    public override void OnPointerReleaseAsButton()
    {
        if (state == 0 && !(Touches.enabled && (dragged || viewer.dragged))) base.OnPointerReleaseAsButton();
    }

    public override void OnTap()
    {
        if (state == 0 && !dragged) base.OnTap();
    }

    public override void SelectPosition(Vector2 p)
    {
        lastSelectPoint = p;
        bool isForward = current.type == BookFolioType.Cover || current.type != BookFolioType.Back && p.X >= 0.5f;
        if (isForward) Next();
        else Prev();
    }
}
