using Clv;

namespace Ziruvodo.Modern;

// Turning pages, by button, tap or dragging. A dragged page can go back.
public partial class Book
{
    /// <summary>In pages per second.</summary>
    const float FlipSpeed = 5;
    const float SpineSmoothTime = 0.1f, SpineThreshold = 0.01f;
    /// <summary>If a page is released at a lower speed, the pointer's position decides whether it turns or goes back. In half screen heights per second.</summary>
    const float MinFlingSpeed = 0.01f;

    public int pendingFolioIndex;
    public bool havePendingFolioIndex;
    public bool isFlipInProgress, isFlipCommitted;
    /// <summary>1 if the right page turns over to the left, -1 for the opposite direction.</summary>
    public int flipDirection;
    public float flipProgressCurrent, flipProgressTarget;
    public int pointerFlipDirection;
    public bool pointerStartedOverDocument;
    /// <summary>Offset that centres the visible part of the book: -1 and 1 for the covers, 0 for open pages. In half page widths.</summary>
    public float spineOffset, spineOffsetTarget, spineOffsetVelocity;
    public bool doUpdateSpineOffset;

    /// <summary>Reading direction: 1 from left to right, -1 from right to left.</summary>
    static int ForwardDirection => LocManager.main.isRightToLeftLanguage ? -1 : 1;

    /// <summary>Turns to a folio. If a page is already moving, that movement ends first.</summary>
    public void FlipToFolioIndex(int target)
    {
        havePendingFolioIndex = isFlipInProgress;
        pendingFolioIndex = target;
        if (!isFlipInProgress && target != folioCurrent.index) BeginFlip(target, target > folioCurrent.index ? ForwardDirection : -ForwardDirection);
        FlipCommit();
    }

    public void FlipStart(int direction)
    {
        if (!isFlipInProgress) BeginFlip(folioCurrent.index + direction * ForwardDirection, direction);
    }

    void BeginFlip(int folioIndex, int direction)
    {
        isFlipInProgress = true;
        isFlipCommitted = false;
        flipDirection = direction;
        flipProgressCurrent = flipProgressTarget = 0;
        SetFolioIndex(folioUpcoming, folioIndex);
        SetFolioState(folioUpcoming, true);
        BendPages();
    }

    public void FlipProgress(float progress)
    {
        if (isFlipInProgress) flipProgressTarget = progress;
    }

    public void FlipCommit()
    {
        if (!isFlipInProgress || isFlipCommitted) return;
        isFlipCommitted = true;
        flipProgressTarget = 1;
        SetSpineOffset(folioUpcoming, false);
        SetProgress(folioUpcoming);
        sounds.PlayFlipSound();
        if (folioUpcoming.isCover) ExitInspection();
    }

    public void FlipRevert(bool silent)
    {
        if (!isFlipInProgress || isFlipCommitted) return;
        isFlipCommitted = true;
        flipProgressTarget = 0;
        SetProgress(folioCurrent);
        if (!silent) sounds.PlayFlipSound();
    }

    void FlipUpdate()
    {
        if (isFlipInProgress)
        {
            // Turns end at once when the viewer has faded out.
            float step = viewer.isVisible ? FlipSpeed * Clock.Delta : 1;
            flipProgressCurrent = Motion.MoveTowards(flipProgressCurrent, flipProgressTarget, step);
            if (isFlipCommitted && flipProgressCurrent == flipProgressTarget) EndFlip();
            else BendPages();
        }
        else if (havePendingFolioIndex) FlipToFolioIndex(pendingFolioIndex);
    }

    /// <summary>Bends the outgoing and the incoming page as the two sides of one leaf. Covers stay flat.</summary>
    void BendPages()
    {
        bool isStiff = folioCurrent.isCover || folioCurrent.isBack || folioUpcoming.isCover || folioUpcoming.isBack;
        float turnedFraction = flipDirection > 0 ? flipProgressCurrent : 1 - flipProgressCurrent;
        folioCurrent.Turn(flipDirection > 0, turnedFraction, flipDirection, isStiff);
        folioUpcoming.Turn(flipDirection < 0, turnedFraction, flipDirection, isStiff);
    }

    void EndFlip()
    {
        isFlipInProgress = false;
        bool isTurned = flipProgressCurrent == 1;
        if (isTurned) (folioCurrent, folioUpcoming) = (folioUpcoming, folioCurrent);
        folioCurrent.Flatten();
        folioUpcoming.Flatten();
        SetFolioState(folioUpcoming, false);
        if (isTurned) ShowFolioSubtitle(folioCurrent);
    }

    // ---- spine

    void SetSpineOffset(BookFolio folio, bool immediate)
    {
        spineOffsetTarget = folio.isCover ? -ForwardDirection : folio.isBack ? ForwardDirection : 0;
        doUpdateSpineOffset = !immediate && MathF.Abs(spineOffsetTarget - spineOffset) > SpineThreshold;
        if (!doUpdateSpineOffset) ApplySpineOffset(spineOffsetTarget);
    }

    void ApplySpineOffset(float offset)
    {
        spineOffset = offset;
        spineTransform.LocalPosition = spineTransform.LocalPosition with { X = offset * width / 2 };
        UpdateProgressRenderers();
    }

    void SpineUpdate()
    {
        if (!doUpdateSpineOffset) return;
        float offset = Maths.DampedSpring(spineOffset, spineOffsetTarget, ref spineOffsetVelocity, SpineSmoothTime);
        doUpdateSpineOffset = MathF.Abs(spineOffsetVelocity) >= SpineThreshold;
        ApplySpineOffset(doUpdateSpineOffset ? offset : spineOffsetTarget);
    }

    // ---- input

    public override void PointerPress()
    {
        var point = GetLocalPointerPosition();
        pointerStartedOverDocument = IsLocalPointInDocument(point);
        if (isFlipInProgress || !tapDeflect.wasStartedThisFrame || !pointerStartedOverDocument) return;
        pointerFlipDirection = folioCurrent.isCover ? ForwardDirection : folioCurrent.isBack ? -ForwardDirection : point.X >= 0 ? 1 : -1;
        FlipStart(pointerFlipDirection);
        sounds.PlayPageTapSound();
    }

    public override void PointerUpdate()
    {
        if (viewer.isExamining) FlipRevert(true);
        if (!isFlipInProgress || isFlipCommitted || !tapDeflect.isHolding || !pointerStartedOverDocument) return;
        float offsetFromSpine = (GetLocalPointerPosition().X - spineTransform.LocalPosition.X) / (width + documentPadding);
        FlipProgress(Math.Clamp(offsetFromSpine * -flipDirection * 0.5f + 0.5f, 0, 1));
        sounds.flipFeedbackVolume = MathF.Abs(tapDeflect.deflectVelocity.X);
    }

    public override void PointerRelease()
    {
        if (viewer.isExamining)
        {
            FlipRevert(true);
            return;
        }
        if (!tapDeflect.wasEndedThisFrame) return;
        if (!pointerStartedOverDocument)
        {
            if (tapDeflect.wasTap) ExitInspection_AndBookmark();
            return;
        }
        if (!isFlipInProgress) return;
        if (ShouldCommitFlip()) FlipCommit();
        else FlipRevert(false);
        sounds.flipFeedbackVolume = 0;
    }

    public override void EndDrag()
    {
        FlipRevert(true);
        sounds.flipFeedbackVolume = 0;
    }

    /// <summary>Whether a released page completes its turn: if it was tapped or flung over, or released on the other side while it hardly moved.</summary>
    bool ShouldCommitFlip()
    {
        if (tapDeflect.wasTap) return true;
        float speed = tapDeflect.deflectVelocity.X;
        if (MathF.Abs(speed) >= MinFlingSpeed) return speed < 0 == flipDirection > 0;
        return GetLocalPointerPosition().X < spineTransform.LocalPosition.X == flipDirection > 0;
    }

    // ---- gamepad

    public override void Next() => TurnBy(1);
    public override void Previous() => TurnBy(-1);

    void TurnBy(int folios)
    {
        int nextIndex = (havePendingFolioIndex ? pendingFolioIndex : isFlipInProgress ? folioUpcoming.index : folioCurrent.index) + folios;
        if (nextIndex < 0) ExitInspection_AndBookmark();
        else if (nextIndex < folioCount) FlipToFolioIndex(nextIndex);
    }
}
