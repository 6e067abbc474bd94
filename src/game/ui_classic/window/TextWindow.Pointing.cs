namespace Clv;

// The triangle comes out on the side on which somebody is. Where it would miss him there is none.
public partial class TextWindow
{
    const float arrowSpeed = 8, turnSpeed = 12;

    /// <summary>Whoever says what is being typed. It points at him, and otherwise at whom it follows.</summary>
    public SkinnedMesh speaker;
    /// <summary>It points at speakers, though it follows nobody.</summary>
    public bool pointsAtSpeakers;

    SkinnedMesh pointedAt;
    /// <summary>From the plate's middle to the tip, and how far that still has to turn to who speaks now.</summary>
    Vector2 tip, turning;
    /// <summary>How far it is out below, to the left, above and to the right.</summary>
    Vector4 tips = default;

    /// <summary>Of a window that is kept in the middle.</summary>
    bool Leans => (locking & Locking.Horizontal) != 0;

    /// <summary>All in pixels.</summary>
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
