namespace Clv.UI.Modern;

// No tab hides what another one offers: whoever opens later stands farther from its actor, or aside as long as it still points at it.
public partial class ActorTab
{
    const float betweenTabs = 6, asideSpeed = 10;

    static int openings;
    static readonly List<float> xs = [], ys = [];

    /// <summary>Who came first stays.</summary>
    int turn;
    Vector2 aside;
    /// <summary>Where it is, or will be in a moment.</summary>
    Rect seat;

    bool IsWanted => isOpened && !orbit.isOffscreen && !isEmpty;

    Vector2 MakeWay(Vector2 home)
    {
        if (!IsWanted) turn = 0;
        else if (turn == 0) turn = ++openings;
        var goal = turn == 0 || orbit.isCornered ? default : FindRoom(home) - home;
        aside = alpha == 0 ? goal : Vector2.Lerp(aside, goal, 1 - MathF.Exp(-asideSpeed * Clock.Delta));
        seat = Around(home + goal);
        return home + aside;
    }

    Rect Around(Vector2 centre) => Rect.Between(centre - ScaledSize / 2, centre + ScaledSize / 2);

    Vector2 FindRoom(Vector2 home)
    {
        if (IsFree(home)) return home;
        var apart = ScaledSize / 2 + new Vector2(betweenTabs);
        xs.Clear();
        ys.Clear();
        xs.Add(home.X);
        ys.Add(home.Y);
        foreach (var other in all)
        {
            if (!Precedes(other)) continue;
            xs.AddRange([other.seat.X - apart.X, other.seat.Right + apart.X]);
            ys.AddRange([other.seat.Y - apart.Y, other.seat.Top + apart.Y]);
        }
        var best = home;
        float least = float.MaxValue;
        foreach (float x in xs)
            foreach (float y in ys)
            {
                var place = new Vector2(x, y);
                float way = Vector2.Distance(place, home);
                if (way < least && PointsFrom(place - home) && orbit.Hold(place) == place && IsFree(place)) (best, least) = (place, way);
            }
        return best;
    }

    bool Precedes(ActorTab other) => other.turn > 0 && other.turn < turn;

    bool IsFree(Vector2 centre)
    {
        foreach (var other in all)
            if (Precedes(other) && other.seat.Meets(Around(centre))) return false;
        return true;
    }

    /// <summary>Its pointer stands in the middle of its side.</summary>
    bool PointsFrom(Vector2 moved) => placement switch
    {
        ActorTabPlacement.Above => moved.Y >= 0 && MathF.Abs(moved.X) <= orbit.actor.Width / 2,
        ActorTabPlacement.Below => moved.Y <= 0 && MathF.Abs(moved.X) <= orbit.actor.Width / 2,
        ActorTabPlacement.Right => moved.X >= 0 && MathF.Abs(moved.Y) <= orbit.actor.Height / 2,
        _ => moved.X <= 0 && MathF.Abs(moved.Y) <= orbit.actor.Height / 2,
    };
}
