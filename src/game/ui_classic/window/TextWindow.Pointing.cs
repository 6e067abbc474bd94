using Clv.UI;

namespace Clv;

// The triangle comes out on the side on which somebody is. Where it would miss him there is none.
public partial class TextWindow
{
    const float arrowSpeed = 8, turnSpeed = 12;

    /// <summary>Whoever says what is being typed. It points at him, and otherwise at whom it follows.</summary>
    public Skin speaker;
    /// <summary>It points at speakers, though it follows nobody.</summary>
    public bool arrowToSpeakers;

    readonly SignRoom pointer = new();
    Skin pointedAt;
    /// <summary>From the plate's middle to the tip, and how far that still has to turn to who speaks now.</summary>
    Vector2 tip, turning;
    /// <summary>How far it is out below, to the left, above and to the right.</summary>
    Vector4 tips;

    /// <summary>All in pixels.</summary>
    void Point(in Box box, Rect plate, Rect subject)
    {
        var before = tip;
        ActorTabPlacement? side = null;
        if (speaker.Exists() && speaker.IsVisible && (Follows ? arrow : arrowToSpeakers))
            side = Aim(box, plate, Body(speaker), Faces.Of(speaker) is { Width: > 0 } face ? face.Center : Body(speaker).Center);
        else if (arrow && Follows) side = Aim(box, plate, subject, subject.Center);
        else if (arrow)
        {
            side = plc == Placement.Above ? ActorTabPlacement.Above : ActorTabPlacement.Below;
            tip.X = box.Reach * Math.Clamp(arrowPosition, -1, 1);
        }
        _arrow = side != null;
        if (pointedAt != speaker) turning += before - tip;
        pointedAt = speaker;
        turning *= MathF.Exp(-turnSpeed * Clock.Delta);
        for (int i = 0; i < 4; i++) tips[i] = Motion.Towards(tips[i], (int?)side == i * 90 ? 1 : 0, Clock.Delta * arrowSpeed);
    }

    static Rect Body(Skin who) => BoundsUtility.WorldBoundsToViewportRect(who.Bounds, Camera.Main).ToScreen();

    /// <summary>On which side of him the plate stands, if it can point at him from there.</summary>
    ActorTabPlacement? Aim(in Box box, Rect plate, Rect who, Vector2 face)
    {
        var way = face - plate.Center;
        bool beside = MathF.Abs(way.Y) < plate.Height / 2;
        var (side, gap) = beside
            ? way.X < 0 ? (ActorTabPlacement.Right, plate.X - who.Right) : (ActorTabPlacement.Left, who.X - plate.Right)
            : way.Y < 0 ? (ActorTabPlacement.Above, plate.Y - who.Top) : (ActorTabPlacement.Below, who.Y - plate.Top);
        if (gap < box.arrow - 1 || !who.Meets(new Rect(0, 0, view.X, view.Y))) return null;
        // A window that is kept in the middle leans to his side.
        float missed = beside || (locking & Locking.Horizontal) != 0 ? 0 : MathF.Abs(way.X) - box.Reach - who.Width / 2;
        if (missed > 2 * box.arrow + gap / 3) return null;
        float high = MathF.Max(plate.Height / 2 - 2 * box.arrow, 0), at = beside ? Math.Clamp(way.Y, -high, high) : Math.Clamp(way.X, -box.Reach, box.Reach);
        (pointer.owner, pointer.aim) = (who, face);
        if (IsSomebodyBetween(pointer.Line(plate, side, at))) return null;
        if (beside) tip.Y = at;
        else tip.X = at;
        return side;
    }

    /// <summary>He would be taken for who is meant.</summary>
    bool IsSomebodyBetween(Rect line)
    {
        foreach (var renderer in Cameras.Renderers)
            if (renderer is Skin { IsVisible: true } other && Body(other) is var body && body.Meets(line) && !body.Contains(pointer.aim)) return true;
        return false;
    }
}
