namespace Clv;

// The arrow appears on the side of the window that faces its target. If it would miss the target, there is none.
public partial class TextWindow
{
    const float arrowSpeed = 8, turnSpeed = 12;

    /// <summary>The character whose line is being typed. The arrow points there, otherwise at the target that the window follows.</summary>
    public SkinnedMesh speaker;
    /// <summary>Whether the arrow points at speakers even if the window follows nothing.</summary>
    public bool pointsAtSpeakers;

    SkinnedMesh pointedAt;
    /// <summary>From the window's centre to the arrow's tip, and how far the tip still has to move after a change of speakers.</summary>
    Vector2 tip, turning;
    /// <summary>Size of the arrow on each side, from 0 to 1: below, on the left, above and on the right.</summary>
    Vector4 tips = default;

    /// <summary>Whether the window is kept in the horizontal centre of the screen.</summary>
    bool Leans => (locking & Locking.Horizontal) != 0;

    /// <summary>All values are in pixels.</summary>
    void Point(in Dimensions box, Rect plate, Rect subject)
    {
        var before = tip;
        ActorTabPlacement? side = null;
        if (speaker.Exists() && speaker.IsVisible && (Follows ? arrow : pointsAtSpeakers)) side = Aim(box, plate, ArrowTarget.Of(speaker));
        else if (arrow && Follows) side = Aim(box, plate, subject.Intersects(new Rect(0, 0, view.X, view.Y)) ? new ArrowTarget(subject, subject.Center) : null);
        else if (arrow)
        {
            side = plc == Placement.Above ? ActorTabPlacement.Above : ActorTabPlacement.Below;
            tip.X = box.Reach * Math.Clamp(arrowPosition, -1, 1);
        }
        _arrow = side != null;
        if (pointedAt != speaker) turning += before - tip;
        pointedAt = speaker;
        turning *= MathF.Exp(-turnSpeed * Clock.Delta);
        for (int i = 0; i < 4; i++) tips[i] = Motion.MoveTowards(tips[i], (int?)side == i * 90 ? 1 : 0, Clock.Delta * arrowSpeed);
    }

    ActorTabPlacement? Aim(in Dimensions box, Rect plate, ArrowTarget? who)
    {
        if (who?.PointedAtFrom(plate, box.arrow, Leans) is not { } pointed) return null;
        if (pointed.side is ActorTabPlacement.Left or ActorTabPlacement.Right) tip.Y = pointed.at;
        else tip.X = pointed.at;
        return pointed.side;
    }
}
