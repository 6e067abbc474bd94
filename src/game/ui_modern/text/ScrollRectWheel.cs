/*
 * Turns wheel steps into a target position and lets a damped spring carry the content there.
 * Update passes wheel movement to StartScrolling, which sets the target, and UpdateScrolling then
 * approaches it call by call until it is within SnapDistance. The length of a step is measured
 * from the text, with a fixed increment until that succeeds.
 */
namespace Clv.UI.Modern;

/// <summary>Scrolls smoothly and by whole lines when the player turns the mouse wheel over the scroll view.</summary>
public class ScrollRectWheel : Behaviour, ICanvasEnter, ICanvasExit
{
    const float Unknown = -1, SnapDistance = 1;

    public bool scrollByLineHeight = true;
    /// <summary>Distance of one wheel step; -1 until it has been measured.</summary>
    public float lineHeight = Unknown;
    public float defaultScrollIncrement = 30;
    public float overscrollFactor = 1;
    public ScrollView scrollRect;
    public bool haveFocus, isScrolling;
    public float scrollPosition, scrollTarget, scrollVelocity, overscroll;
    public float smoothingFactor = 0.1f;
    /// <summary>In steps of the mouse wheel per second.</summary>
    public float maxScrollSpeed = 1000;

    float Position
    {
        get => scrollRect.content.node.LocalPosition.Y;
        set => scrollRect.content.node.LocalPosition = new Vector3(0, value, 0);
    }

    protected override void Create()
    {
        scrollRect ??= Get<ScrollView>();
        MeasureLineHeight();
    }

    void MeasureLineHeight()
    {
        if (lineHeight == Unknown && node.GetInChildren<SdfText>() is { } text) lineHeight = TextMeshUtility.CalculateLineHeight(text, true);
    }

    void OnRectangleChanged() => MeasureLineHeight();
    void ICanvasEnter.CanvasEnter(CanvasPointer pointer) => haveFocus = true;
    void ICanvasExit.CanvasExit(CanvasPointer pointer) => haveFocus = false;

    protected override void Update()
    {
        if (!haveFocus || !scrollRect.enabled) return;
        float step = lineHeight > 0 ? lineHeight : defaultScrollIncrement;
        if (InputGlobal.scrollDelta != 0) StartScrolling(-InputGlobal.scrollDelta * step);
        if (isScrolling) UpdateScrolling(step);
    }

    /// <summary>Adds up steps in one direction. A change of direction starts from the current position.</summary>
    void StartScrolling(float distance)
    {
        overscroll = MathF.Abs(distance) * overscrollFactor * 2;
        // With position 40 and target 90, one step of 30 back gives target 10 instead of 60, so
        // the content turns at once.
        if (Maths.Sign(distance) != Maths.Sign(scrollVelocity)) scrollTarget = Position;
        scrollTarget += distance;
        scrollPosition = Position;
        isScrolling = MathF.Abs(scrollTarget - scrollPosition) > SnapDistance;
        if (!isScrolling) Position = scrollTarget;
    }

    void UpdateScrolling(float step)
    {
        float maxScroll = scrollRect.content.Size.Y - scrollRect.view.Size.Y;
        // Overshoot is allowed only while the position is inside the limit. With a limit of 300
        // and an overscroll of 60 the target may be 360, but once the position passes 300 it falls
        // back to 300.
        if (scrollPosition < maxScroll) maxScroll += overscroll;
        float minScroll = scrollPosition > 0 ? -overscroll : 0;
        // The lower limit is applied last, so content shorter than the view, with a negative
        // maxScroll, rests at 0.
        float target = MathF.Max(MathF.Min(scrollTarget, maxScroll), minScroll);
        scrollPosition = Maths.DampedSpring(scrollPosition, target, ref scrollVelocity, smoothingFactor, step * maxScrollSpeed, Clock.Delta);
        if (MathF.Abs(scrollPosition - target) <= SnapDistance)
        {
            isScrolling = false;
            // Drops what lay beyond the limits from the target, so that the next step counts from
            // the visible position.
            scrollTarget = scrollPosition = target;
        }
        Position = scrollPosition;
    }
}
