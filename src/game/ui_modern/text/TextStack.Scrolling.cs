/*
 * Places the elements of the stack and scrolls its content. QueueReflow collects layout requests,
 * and Reflow carries them out and can restore the place in the text. Scroll requests go through
 * ScrollToPosition to MaybeDoScroll, which either jumps to the target or sets a flag that lets
 * UpdateScrolling move the content there over several frames. The height of the content node is
 * the actual position, and scrollPosition is a working copy of it. scrollTarget may lie outside
 * the content until GetLimitedScrollTarget limits it.
 */
namespace Clv.UI.Modern;

// Scroll positions are measured from the top of the content: 0 shows its start. With anchorToBottom, content that is shorter than the view has a negative position, which places it at the bottom.
public partial class TextStack
{
    /// <summary>
    /// A spring only creeps up to its target, so a scroll counts as finished within ArrivalDistance
    /// and then snaps to it.
    /// </summary>
    const float MaxQuickRepeatDelay = 0.25f, ArrivalDistance = 0.1f;

    /// <summary>
    /// overflowScrollElement is where the current overflow scroll is heading. It is null when that
    /// scroll goes all the way.
    /// </summary>
    public TextStackElement lastScrollElement, overflowScrollElement;
    /// <summary>Whether the text is scrolling to its target by itself, or at the player's request.</summary>
    public bool isScrollingAuto, isScrollingUser;
    public bool anchorToBottom = true;
    /// <summary>
    /// A queuedReflowIndex of -1 means that no element is queued. overflowScrollPulse counts the
    /// calls in quick succession.
    /// </summary>
    public int queuedReflowIndex = -1, overflowScrollDirection, overflowScrollPulse;
    public bool queuedReflowExpandOnly, queuedReflowTrackScroll;
    public float scrollPosition, scrollTarget, scrollVelocity, lastScrollPosition;
    public double lastOverflowActionTime;

    // ---- layout

    float GetContentHeight() => elements.Count == 0 ? 0 : elements[^1].Bottom + padding.Y;

    /// <summary>
    /// With expandOnly the content never gets shorter. emptyHeight must be set before
    /// UpdateScrollRectState, which reads it, and listeners are told last so that they find the new
    /// sizes.
    /// </summary>
    public void RefreshContentHeight(bool expandOnly)
    {
        contentHeight = expandOnly ? MathF.Max(GetContentHeight(), contentHeight) : GetContentHeight();
        emptyHeight = MathF.Max(viewSize.Y - contentHeight, 0);
        UpdateScrollRectState();
        contentRect.sizeDelta = new Vector2(0, contentHeight);
        contentHeightChanged();
    }

    /// <summary>Lets the player drag the text or turn the mouse wheel, if the stack is interactive and the text fills the view and is not scrolling by itself.</summary>
    public void UpdateScrollRectState()
    {
        if (scrollRect.Exists()) scrollRect.enabled = isInteractive && emptyHeight == 0 && !isScrollingAuto;
    }

    /// <summary>Combines all requests into one reflow.</summary>
    public void QueueReflow(int index, bool expandOnly, bool trackScroll)
    {
        // The lowest index wins, because Reflow runs from there to the last element: requests for
        // 5 and then 2 leave 2.
        queuedReflowIndex = queuedReflowIndex < 0 ? index : Math.Min(queuedReflowIndex, index);
        // One request with expandOnly is enough to keep the whole combined reflow from shrinking
        // the content.
        queuedReflowExpandOnly |= expandOnly;
        queuedReflowTrackScroll |= trackScroll;
    }

    public void ForceReflow(int index, bool expandOnly, bool trackScroll)
    {
        QueueReflow(index, expandOnly, trackScroll);
        Reflow();
    }

    public void Reflow()
    {
        // Both values describe the old layout and must be read before the elements move.
        bool wasAtEnd = isScrollAtEnd;
        float scrollFraction = contentHeight == 0 ? 0 : GetScrollPosition() / contentHeight;
        // If no index is queued, all elements are placed again.
        for (int i = Math.Max(queuedReflowIndex, 0); i < elements.Count; i++) elements[i].Reflow();
        RefreshContentHeight(queuedReflowExpandOnly);
        // Keeps the end in view if it was, otherwise the same fraction of the content: position
        // 300 of 1200 becomes 400 of 1600. While elementsUpdate has entries, the scroll position
        // is left alone.
        if (queuedReflowTrackScroll && elements.Count > 0 && elementsUpdate.Count == 0)
        {
            if (wasAtEnd) ScrollToEnd(false, true);
            else ScrollToPosition(scrollFraction * contentHeight, false, true);
        }
        queuedReflowIndex = -1;
        queuedReflowExpandOnly = queuedReflowTrackScroll = false;
    }

    // ---- scrolling

    public float GetScrollPosition() => contentRect.node.LocalPosition.Y;
    public void SetScrollPosition(float position) => contentRect.node.LocalPosition = new Vector3(0, position, 0);

    public void ScrollToEnd(bool user, bool immediate)
    {
        // Negative for content shorter than the view, which GetLimitedScrollTarget deals with.
        if (elements.Count > 0) ScrollToPosition(contentHeight - viewSize.Y, user, immediate);
    }

    public void ScrollToPosition(float position, bool user, bool immediate)
    {
        scrollTarget = position;
        MaybeDoScroll(user, immediate);
    }

    /// <summary>If the text is already scrolling by itself in that direction, the offset is added to its target, otherwise to the current position.</summary>
    public void ScrollByOffset(float offset, bool byLineHeight, bool user, bool immediate)
    {
        if (byLineHeight) offset *= lineHeight;
        // A scroll by the player is not one by itself, so there the offset starts from the current
        // position even if the direction is the same.
        if (!isScrollingAuto || Maths.Sign(offset) != Maths.Sign(scrollVelocity)) scrollTarget = GetScrollPosition();
        ScrollToPosition(scrollTarget + offset, user, immediate);
    }

    public void ScrollToElement(TextStackElement element, float offset, bool user, bool immediate)
    {
        lastScrollElement = element;
        // Leaves the padding free above the element.
        ScrollToPosition(offset + element.Top - padding.Y, user, immediate);
    }

    /// <summary>Scrolling up first shows the start of an element that is cut off.</summary>
    public TextStackElement ScrollToNextElementInDirection(int direction, bool user, bool immediate)
    {
        if (elementsVisible.Count == 0) return null;
        // The last entry of elementsVisible is taken as the uppermost element.
        var top = elementsVisible[^1];
        // The padding is included because ScrollToElement leaves it free: an element that was just
        // scrolled to starts exactly there and is not cut off.
        bool isCutOff = GetScrollPosition() + padding.Y > top.Top;
        int step = !isCutOff ? direction : direction > 0 ? direction + 1 : 0;
        return ScrollToIndex(top.index + step, user, immediate);
    }

    /// <summary>
    /// Counts from the given element and not from the view, so it can advance while the content is
    /// still moving.
    /// </summary>
    public TextStackElement ScrollToNextElementInDirection(TextStackElement initialElement, int direction, bool user, bool immediate) =>
        ScrollToIndex(initialElement.index + direction, user, immediate);

    TextStackElement ScrollToIndex(int index, bool user, bool immediate)
    {
        // Steps beyond either end stay at the first or last element. The stack must not be empty,
        // since Clamp throws if its upper limit is below the lower one.
        var element = elements[Math.Clamp(index, 0, elements.Count - 1)];
        ScrollToElement(element, 0, user, immediate);
        return element;
    }

    public TextStackElement ScrollToPreviousElement(bool user, bool immediate) => ScrollToNextElementInDirection(-1, user, immediate);
    public TextStackElement ScrollToNextElement(bool user, bool immediate) => ScrollToNextElementInDirection(1, user, immediate);
    public TextStackElement ScrollToElementBefore(TextStackElement element, bool user, bool immediate) => ScrollToNextElementInDirection(element, -1, user, immediate);
    public TextStackElement ScrollToElementAfter(TextStackElement element, bool user, bool immediate) => ScrollToNextElementInDirection(element, 1, user, immediate);

    public float GetLimitedScrollTarget()
    {
        emptyHeight = MathF.Max(viewSize.Y - contentHeight, 0);
        // The lower limit is applied last, because the upper one is negative for short content. A
        // content of 1000 in a view of 300 allows 0 to 700. A content of 200 gives 0 here and,
        // with anchorToBottom, -100 in the end.
        float limitedTarget = MathF.Max(MathF.Min(scrollTarget, contentHeight - viewSize.Y), 0);
        return anchorToBottom ? limitedTarget - emptyHeight : limitedTarget;
    }

    public void MaybeDoScroll(bool user, bool immediate)
    {
        // The node can be moved without this field, so the copy is refreshed before the distance
        // is measured.
        scrollPosition = GetScrollPosition();
        float target = GetLimitedScrollTarget();
        if (immediate || MathF.Abs(target - scrollPosition) < ArrivalDistance) FinishScrolling(target);
        else if (user) isScrollingUser = true;
        else isScrollingAuto = true;
        // Has to follow the flags, since scrolling by itself locks out the player's dragging.
        UpdateScrollRectState();
    }

    /// <summary>
    /// Also replaces scrollTarget by its limited value. Callers refresh the scroll rect afterwards,
    /// because a flag it depends on is cleared here.
    /// </summary>
    void FinishScrolling(float target)
    {
        scrollTarget = scrollPosition = target;
        SetScrollPosition(target);
        isScrollingAuto = isScrollingUser = false;
    }

    void StopScrolling()
    {
        isScrollingUser = false;
        scrollVelocity = 0;
    }

    void UpdateScrolling()
    {
        if (!isScrollingAuto && !isScrollingUser || pauseForLayouting) return;
        // Limited anew each time, because the content may have changed its height during the
        // scroll.
        float target = GetLimitedScrollTarget();
        // The velocity is carried from frame to frame. Scrolling for the player may be five times
        // as fast.
        scrollPosition = Maths.DampedSpring(scrollPosition, target, ref scrollVelocity, scaledSmoothingFactor, scaledMaxSpeed * (isScrollingUser ? 5 : 1), Clock.Delta);
        if (MathF.Abs(scrollPosition - target) < ArrivalDistance)
        {
            FinishScrolling(target);
            UpdateScrollRectState();
        }
        else SetScrollPosition(scrollPosition);
    }

    // ---- edges

    /// <summary>Hides a line that the mask at the upper edge would cut.</summary>
    void HidePartialLines()
    {
        if (!overflowIndicator.Exists() || overflowIndicator.disableMask) return;
        // The edge is the lower end of the mask, measured from the top of the content.
        float maskHeight = overflowIndicator.above.rectTransformMask.Size.Y, edge = GetScrollPosition() + maskHeight, clipEdge = edge;
        // Line heights point up and Top points down, so the difference is the distance of a line
        // from the top of the content. A line counts as cut if it ends below the edge and starts
        // more than a fifth of a line height above it.
        foreach (var element in elementsVisible)
            foreach (var line in element.textMesh.Layout.Lines)
                if (element.Top - line.top < edge - lineHeight / 5 && element.Top - line.bottom > edge) clipEdge = element.Top - line.bottom;
        // Clips down to the end of the cut line. With a mask of 20, an edge at 120 and a line from
        // 110 to 130 this is 20 + 130 - 120 = 30. If no line is cut, it is just the mask height.
        viewRect.Get<Clipping>().padding.W = maskHeight + clipEdge - edge;
    }

    public void ConfigureOverflowIndicator()
    {
        if (!overflowIndicator.Exists()) return;
        // The handlers may be added only once, or each action would run several times.
        if (!overflowIndicatorInitialized)
        {
            overflowIndicatorInitialized = true;
            overflowIndicator.Init();
            overflowIndicator.alwaysMask = true;
            overflowIndicator.above.isMomentary = true;
            overflowIndicator.SetImmediateMask();
            overflowIndicator.onActionAbove += OverflowActionAbove;
            overflowIndicator.onActionBelow += OverflowActionBelow;
            overflowIndicator.below.onOverflowStarted += OverflowHideDingbat;
            overflowIndicator.below.onOverflowEnded += OverflowShowDingbat;
        }
        // Threshold and margin are set at each call, because they follow the line height and the
        // padding.
        overflowIndicator.overflowThreshold = 0.5f * lineHeight;
        overflowIndicator.SetMarginFromWindowPadding(padding);
    }

    public void OverflowActionAbove() => OverflowScroll(-1);
    public void OverflowActionBelow() => OverflowScroll(1);

    /// <summary>Scrolls to the next or previous element. A second call in quick succession scrolls all the way. At the end, scrolling down counts as a click.</summary>
    public void OverflowScroll(int direction)
    {
        // Tested before the other conditions, so the click also gets through while the stack is
        // paused or animating.
        if (direction > 0 && isScrollAtEnd)
        {
            onClickEmpty();
            return;
        }
        if (emptyHeight != 0 || isPaused || isAnimating) return;
        // A first call starts the count. While the player's scroll is running, a call in the other
        // direction is ignored.
        if (!isScrollingUser)
        {
            overflowScrollPulse = 1;
            overflowScrollDirection = direction;
            overflowScrollElement = ScrollToNextElementInDirection(direction, true, false);
            lastOverflowActionTime = Clock.Time;
        }
        else if (direction == overflowScrollDirection && overflowScrollElement != null) RepeatOverflowScroll(direction);
    }

    void RepeatOverflowScroll(int direction)
    {
        // Calls at 0 and 0.2 s make a pulse of 2 and scroll all the way. If the second comes at
        // 0.4 s and the scroll is still running, the pulse stays 1 and the target moves on by one
        // element.
        if (Clock.Time - lastOverflowActionTime < MaxQuickRepeatDelay) overflowScrollPulse++;
        lastOverflowActionTime = Clock.Time;
        if (overflowScrollPulse <= 1)
        {
            overflowScrollElement = ScrollToNextElementInDirection(overflowScrollElement, direction, true, false);
            return;
        }
        // Makes OverflowScroll ignore further repeats until this scroll is over.
        overflowScrollElement = null;
        if (direction >= 0) ScrollToEnd(true, false);
        else ScrollToPosition(0, true, false);
    }

    public void OverflowHideDingbat() => FadeDingbat(0);
    public void OverflowShowDingbat() => FadeDingbat(1);

    void FadeDingbat(float alpha)
    {
        if (emptyHeight != 0 || isPaused || isAnimating) return;
        // Only a last element that asks for it is faded, so its sign is hidden while more text
        // follows below the view.
        if (GetLastElement() is { hideOnOverflow: true } last) last.SetAlpha(alpha, true, 6);
    }

    // ---- zoom

    /// <summary>Changes the font size immediately. The text under <paramref name="point"/>, in display pixels, stays there.</summary>
    public void SetFontSizeAnchored(float fontSize, Vector2 point)
    {
        this.fontSize = LimitFontSize(fontSize);
        float pointY = viewRect.node.PointToLocal(new Vector3(Canvas.ToCanvas(point), 0)).Y;
        // FindCharacter searches only the visible elements, so they are collected first. Both must
        // happen before the rebuild, while the layout still matches what is under the point.
        CollectVisible();
        var (element, characterIndex, lineFraction) = FindCharacter(point);
        SelectFontWeight();
        foreach (var other in elements) other.Rebuild(true);
        Reflow();
        CollectFontMetrics();
        // The reflow may have been queued as expandOnly. The exact height is needed here, because
        // it limits the scroll below.
        RefreshContentHeight(false);
        float position = GetScrollPosition();
        if (element != null)
        {
            // Looked up again by character, since the new size may have moved it to another line.
            var line = element.textMesh.Layout.Lines[element.textMesh.Layout.Characters[characterIndex].line];
            // Solves for the scroll that brings the same height within the line back to pointY.
            // With pointY -100, an element at -400, a line from -40 to -20 and a fraction of 0.5,
            // the spot is at -430 and the position becomes 330.
            position = pointY - (element.node.LocalPosition.Y + line.bottom + (line.top - line.bottom) * lineFraction);
        }
        // This keeps short text at the bottom of the view.
        ScrollToPosition(position, false, true);
    }

    (TextStackElement element, int characterIndex, float lineFraction) FindCharacter(Vector2 point)
    {
        var canvasPoint = Canvas.ToCanvas(point);
        foreach (var element in elementsVisible)
        {
            if (!element.rectTransform.Contains(canvasPoint)) continue;
            int characterIndex = element.textMesh.FindNearestCharacter(point);
            if (characterIndex < 0) continue;
            var line = element.textMesh.Layout.Lines[element.textMesh.Layout.Characters[characterIndex].line];
            float height = element.node.PointToLocal(new Vector3(canvasPoint, 0)).Y;
            // The fraction is 0 at the bottom of the line and 1 at its top, so it still holds when
            // the line changes its height.
            return (element, characterIndex, (height - line.bottom) / (line.top - line.bottom));
        }
        // The element is null here, which tells the caller to keep the current position.
        return default;
    }
}
