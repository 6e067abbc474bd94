namespace Clv;

// The arrow appears on the side of the window that faces its target.
public partial class TextWindow
{
    const float ArrowSpeed = 8, TurnSpeed = 12;

    /// <summary>The speaker of the current line. The arrow points there, or without a visible speaker at the window's target.</summary>
    public SkinnedMesh speaker;
    /// <summary>Whether the arrow points at speakers if the window has no target.</summary>
    public bool pointsAtSpeakers;

    SkinnedMesh pointedAt;
    /// <summary>Distance of the arrow's tip from the middle of its side, in pixels, and the offset from there after a change of speakers, which fades.</summary>
    Vector2 tip, tipLag;
    /// <summary>Size of the arrow on each side, from 0 to 1: below, on the left, above and on the right.</summary>
    Vector4 arrowScales = default;

    /// <summary>Whether the window is kept in the horizontal centre of the screen.</summary>
    bool IsCentred => (locking & Locking.Horizontal) != 0;

    /// <summary>All values are in pixels.</summary>
    void UpdateArrow(in Dimensions box, Rect windowRect, Rect subject)
    {
        var previousTip = tip;
        ActorTabPlacement? side = null;
        if (speaker.Exists() && speaker.IsVisible && (IsFollowing ? arrow : pointsAtSpeakers)) side = AimAt(box, windowRect, ArrowTarget.FromCharacter(speaker));
        else if (arrow && IsFollowing) side = AimAt(box, windowRect, subject.Intersects(new Rect(0, 0, view.X, view.Y)) ? new ArrowTarget(subject, subject.Centre) : null);
        else if (arrow)
        {
            side = plc == Placement.Above ? ActorTabPlacement.Above : ActorTabPlacement.Below;
            tip.X = box.MaxTipOffset * Math.Clamp(arrowPosition, -1, 1);
        }
        _arrow = side != null;
        if (pointedAt != speaker) tipLag += previousTip - tip;
        pointedAt = speaker;
        tipLag *= MathF.Exp(-TurnSpeed * Clock.Delta);
        for (int i = 0; i < 4; i++) arrowScales[i] = Motion.MoveTowards(arrowScales[i], (int?)side == i * 90 ? 1 : 0, Clock.Delta * ArrowSpeed);
    }

    ActorTabPlacement? AimAt(in Dimensions box, Rect windowRect, ArrowTarget? target)
    {
        if (target?.FindArrow(windowRect, box.ArrowSize, IsCentred) is not { } foundArrow) return null;
        if (foundArrow.side is ActorTabPlacement.Left or ActorTabPlacement.Right) tip.Y = foundArrow.tipOffset;
        else tip.X = foundArrow.tipOffset;
        return foundArrow.side;
    }
}
