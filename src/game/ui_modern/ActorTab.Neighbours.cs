namespace Clv.UI.Modern;

// No tab hides what another one offers: whoever opens later stands farther from its actor, or aside as long as it still points at it.
public partial class ActorTab
{
    /// <summary>Canvas units that it would go in order not to cover another tab.</summary>
    const float forTab = 1e6f;
    const float asideSpeed = 10;

    static int openings;

    readonly SignRoom room = new() { mistaken = 0 };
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
        seat = SignRoom.Around(home + goal, ScaledSize);
        return home + aside;
    }

    Vector2 FindRoom(Vector2 home)
    {
        (room.home, room.size, room.owner, room.aim) = (home, ScaledSize, orbit.actor, orbit.actor.Center);
        room.picture = new Rect(0, 0, orbit.screen.X, orbit.screen.Y);
        room.Clear();
        foreach (var other in all)
            if (other.turn > 0 && other.turn < turn) room.Spare(other.seat, forTab);
        if (room.IsFree(home)) return home;
        room.room = Pointing(home);
        var place = room.Find();
        return room.IsFree(place) ? place : home;
    }

    /// <summary>From where it points at its actor: its pointer stands in the middle of its side.</summary>
    Rect Pointing(Vector2 home)
    {
        var half = orbit.actor.Size / 2;
        var (least, most) = (orbit.Hold(default), orbit.Hold(orbit.screen));
        return placement switch
        {
            ActorTabPlacement.Above => Rect.Between(Vector2.Max(least, home - new Vector2(half.X, 0)), Vector2.Min(most, new(home.X + half.X, most.Y))),
            ActorTabPlacement.Below => Rect.Between(Vector2.Max(least, new(home.X - half.X, least.Y)), Vector2.Min(most, home + new Vector2(half.X, 0))),
            ActorTabPlacement.Right => Rect.Between(Vector2.Max(least, home - new Vector2(0, half.Y)), Vector2.Min(most, new(most.X, home.Y + half.Y))),
            _ => Rect.Between(Vector2.Max(least, new(least.X, home.Y - half.Y)), Vector2.Min(most, home + new Vector2(0, half.Y))),
        };
    }
}
