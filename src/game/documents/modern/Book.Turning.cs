using Clv;

namespace Ziruvodo.Modern;

// How pages turn: by themselves, or under a finger that may think better of it.
public partial class Book
{
    /// <summary>A page takes a fifth of a second.</summary>
    const float flipSpeed = 5;
    const float spineSmoothing = 0.1f, spineRest = 0.01f;
    /// <summary>Slower than this nobody flings a page.</summary>
    const float flingSpeed = 0.01f;

    public int pendingFolioIndex;
    public bool havePendingFolioIndex;
    public bool isFlipInProgress, isFlipCommitted;
    /// <summary>1 when the right page turns over to the left, -1 for the other way.</summary>
    public int flipDirection;
    public float flipProgressCurrent, flipProgressTarget;
    public int pointerFlipDirection;
    public bool pointerStartedOverDocument;
    /// <summary>Moved sideways, so that what is open of the book lies in the middle: -1 and 1 for the covers.</summary>
    public float spineOffset, spineOffsetTarget, spineOffsetVelocity;
    public bool doUpdateSpineOffset;

    /// <summary>The way in which one reads on.</summary>
    static int forward => LocManager.main.isRightToLeftLanguage ? -1 : 1;

    /// <summary>Turns to two pages. While others turn, that waits its turn.</summary>
    public void FlipToFolioIndex(int target)
    {
        havePendingFolioIndex = isFlipInProgress;
        pendingFolioIndex = target;
        if (!isFlipInProgress && target != folioCurrent.index) BeginFlip(target, target > folioCurrent.index ? forward : -forward);
        FlipCommit();
    }

    public void FlipStart(int direction)
    {
        if (!isFlipInProgress) BeginFlip(folioCurrent.index + direction * forward, direction);
    }

    void BeginFlip(int folio, int direction)
    {
        isFlipInProgress = true;
        isFlipCommitted = false;
        flipDirection = direction;
        flipProgressCurrent = flipProgressTarget = 0;
        SetFolioIndex(folioUpcoming, folio);
        SetFolioState(folioUpcoming, true);
        LayPages();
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
            // Nobody sees it turn once the book has been put away.
            float step = viewer.isVisible ? flipSpeed * Clock.Delta : 1;
            flipProgressCurrent = Motion.MoveTowards(flipProgressCurrent, flipProgressTarget, step);
            if (isFlipCommitted && flipProgressCurrent == flipProgressTarget) EndFlip();
            else LayPages();
        }
        else if (havePendingFolioIndex) FlipToFolioIndex(pendingFolioIndex);
    }

    /// <summary>What leaves and what comes are the two faces of one leaf. Covers don't bend.</summary>
    void LayPages()
    {
        bool isStiff = folioCurrent.isCover || folioCurrent.isBack || folioUpcoming.isCover || folioUpcoming.isBack;
        float turned = flipDirection > 0 ? flipProgressCurrent : 1 - flipProgressCurrent;
        folioCurrent.Turn(flipDirection > 0, turned, flipDirection, isStiff);
        folioUpcoming.Turn(flipDirection < 0, turned, flipDirection, isStiff);
    }

    void EndFlip()
    {
        isFlipInProgress = false;
        bool turned = flipProgressCurrent == 1;
        if (turned) (folioCurrent, folioUpcoming) = (folioUpcoming, folioCurrent);
        folioCurrent.Flatten();
        folioUpcoming.Flatten();
        SetFolioState(folioUpcoming, false);
        if (turned) ShowFolioSubtitle(folioCurrent);
    }

    // ---- the spine

    void SetSpineOffset(BookFolio folio, bool immediate)
    {
        spineOffsetTarget = folio.isCover ? -forward : folio.isBack ? forward : 0;
        doUpdateSpineOffset = !immediate && MathF.Abs(spineOffsetTarget - spineOffset) > spineRest;
        if (!doUpdateSpineOffset) PlaceSpine(spineOffsetTarget);
    }

    void PlaceSpine(float offset)
    {
        spineOffset = offset;
        spineTransform.LocalPosition = spineTransform.LocalPosition with { X = offset * width / 2 };
        UpdateProgressRenderers();
    }

    void SpineUpdate()
    {
        if (!doUpdateSpineOffset) return;
        float offset = Maths.DampedSpring(spineOffset, spineOffsetTarget, ref spineOffsetVelocity, spineSmoothing);
        doUpdateSpineOffset = MathF.Abs(spineOffsetVelocity) >= spineRest;
        PlaceSpine(doUpdateSpineOffset ? offset : spineOffsetTarget);
    }

    // ---- under a pointer

    public override void PointerPress()
    {
        var point = GetLocalPointerPosition();
        pointerStartedOverDocument = IsLocalPointInDocument(point);
        if (isFlipInProgress || !tapDeflect.wasStartedThisFrame || !pointerStartedOverDocument) return;
        pointerFlipDirection = folioCurrent.isCover ? forward : folioCurrent.isBack ? -forward : point.X >= 0 ? 1 : -1;
        FlipStart(pointerFlipDirection);
        sounds.PlayPageTapSound();
    }

    public override void PointerUpdate()
    {
        if (viewer.isExamining) FlipRevert(true);
        if (!isFlipInProgress || isFlipCommitted || !tapDeflect.isHolding || !pointerStartedOverDocument) return;
        float across = (GetLocalPointerPosition().X - spineTransform.LocalPosition.X) / (width + documentPadding);
        FlipProgress(Math.Clamp(across * -flipDirection * 0.5f + 0.5f, 0, 1));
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
        if (IsMeant()) FlipCommit();
        else FlipRevert(false);
        sounds.flipFeedbackVolume = 0;
    }

    public override void LetGo()
    {
        FlipRevert(true);
        sounds.flipFeedbackVolume = 0;
    }

    /// <summary>The page was tapped, flung over, or let go on the other side.</summary>
    bool IsMeant()
    {
        if (tapDeflect.wasTap) return true;
        float speed = tapDeflect.deflectVelocity.X;
        if (MathF.Abs(speed) >= flingSpeed) return speed < 0 == flipDirection > 0;
        return GetLocalPointerPosition().X < spineTransform.LocalPosition.X == flipDirection > 0;
    }

    // ---- buttons

    public override void Next() => TurnBy(1);
    public override void Previous() => TurnBy(-1);

    void TurnBy(int folios)
    {
        int next = (havePendingFolioIndex ? pendingFolioIndex : isFlipInProgress ? folioUpcoming.index : folioCurrent.index) + folios;
        if (next < 0) ExitInspection_AndBookmark();
        else if (next < folioCount) FlipToFolioIndex(next);
    }
}
