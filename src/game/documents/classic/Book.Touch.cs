using Clv;

namespace Ziruvodo.Classic;

// Turning pages by touch.
public partial class Book
{
    /// <summary>Distances and speeds are in screen widths, times in seconds.</summary>
    const float still = 0.01f, longestTap = 0.25f, acceleration = 10, tapSoundAfter = 0.1f;
    const int fewestFolios = 3;

    /// <summary>Position of the last tap on the book, from 0 to 1 in both directions.</summary>
    public Vector2 lastSelectPoint;
    public bool drag, dragged;
    bool dragTapPlayed;
    float dragTime, dragPointerInitial, dragPointerLast, dragVelocity, dragVelocityPeak;

    public override void TouchPress()
    {
        if (folios.Count < fewestFolios || !ContainsPoint(Touches.positionPrimary)) return;
        float x = Touches.positionPrimary.X;
        bool forward = current.type == BookFolioType.Cover || current.type != BookFolioType.Back && x > 0.5f;
        FlipStart(forward ? 1 : -1);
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
        dragVelocity = Motion.MoveTowards(dragVelocity, (x - dragPointerLast) / Clock.RealDelta, acceleration * Clock.RealDelta);
        dragVelocityPeak = MathF.Max(dragVelocityPeak, MathF.Abs(dragVelocity));
        dragPointerLast = x;
        dragTime += Clock.RealDelta;
        sounds.flipFeedbackVolume = MathF.Abs(dragVelocity);
        if (dragTime <= tapSoundAfter || dragTapPlayed) return;
        dragTapPlayed = true;
        sounds.PlayPageTapSound();
    }

    public override void TouchRelease()
    {
        if (!drag) return;
        drag = false;
        float x = Touches.positionPrimary.X, way = MathF.Abs(x - dragPointerInitial);
        int swipe = MathF.Abs(dragVelocity) < still ? 0 : MathF.Sign(dragVelocity);
        bool across = x > 0.5f != dragPointerInitial > 0.5f, tapped = dragTime < longestTap && way < still;
        if (swipe != state && (swipe != 0 || across || tapped)) FlipCommit();
        else FlipRevert();
        dragged = MathF.Abs(dragVelocity) > still || way > still;
        sounds.flipFeedbackVolume = 0;
        StartCoroutine(ForgetDrag());
    }

    IEnumerator<Wait> ForgetDrag()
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
        bool onward = current.type == BookFolioType.Cover || current.type != BookFolioType.Back && p.X >= 0.5f;
        if (onward) Next();
        else Prev();
    }
}
