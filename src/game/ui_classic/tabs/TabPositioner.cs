namespace Clv;

/// <summary>Finds a position for a tab: near the desired one, and without covering what should stay visible. All sizes are in pixels.</summary>
public sealed class TabPositioner
{
    /// <summary>An obstacle that is touched at all counts as covered by at least this fraction.</summary>
    const float touched = 0.15f;
    /// <summary>Fraction of its cost that an obstacle adds if it is between tab and actor, where the arrow seems to point at it.</summary>
    const float mistaken = 0.3f;
    /// <summary>Cost of a position from which no arrow can point at the actor.</summary>
    const float pointless = 150;
    /// <summary>Clearance beside an obstacle, in pixels of the reference size.</summary>
    const float slack = 6;

    /// <summary>Areas to avoid, and the cost of covering each.</summary>
    readonly List<(Rect rect, float worth)> spared = [];
    /// <summary>Centre that the tab would have without obstacles.</summary>
    public Vector2 home;
    /// <summary>Size of the tab.</summary>
    public Vector2 size;
    /// <summary>Length of its edges along which the arrow can be.</summary>
    public Vector2 sides;
    /// <summary>Pixels of the screen for each pixel of the reference size, in which costs are given.</summary>
    public float unit = 1;
    /// <summary>Area of the actor.</summary>
    public Rect owner;
    /// <summary>The point that the arrow aims at.</summary>
    public Vector2 aim;
    /// <summary>The whole screen.</summary>
    public Rect picture;
    /// <summary>Where the tab's centre may be.</summary>
    public Rect allowed;

    public void Clear() => spared.Clear();

    /// <summary>Adds an area to avoid. <paramref name="worth"/> is the distance that the tab would move so as not to cover it, in pixels of the reference size.</summary>
    public void Spare(Rect rect, float worth)
    {
        var seen = rect.Intersection(picture);
        if (seen.Width > 0 && seen.Height > 0) spared.Add((seen, worth));
    }

    public static Rect Around(Vector2 centre, Vector2 size) => Rect.Between(centre - size / 2, centre + size / 2);

    public float Cost(Vector2 centre)
    {
        var plate = Around(centre, size);
        float cost = Vector2.Distance(centre, home) / unit;
        Rect? line = null;
        if (PointsFrom(centre) is { } pointing)
        {
            line = ArrowLine(plate, owner, pointing.side, pointing.tip);
            cost += pointing.missed / unit;
        }
        else cost += pointless;
        foreach (var (rect, worth) in spared)
        {
            if (line?.Intersects(rect) == true && !rect.Contains(aim)) cost += worth * mistaken;
            var both = plate.Intersection(rect);
            float covered = both.Width * both.Height;
            if (covered > 0) cost += worth * MathF.Max(covered / MathF.Min(rect.Width * rect.Height, size.X * size.Y), touched);
        }
        return cost;
    }

    /// <summary>Returns the area between tab and actor. A character that stands there would be mistaken for the actor.</summary>
    public static Rect ArrowLine(Rect plate, Rect owner, ActorTabPlacement side, float tip) => side switch
    {
        ActorTabPlacement.Above => Rect.Between(new(plate.Center.X + tip - 1, owner.Top), new(plate.Center.X + tip + 1, plate.Y)),
        ActorTabPlacement.Below => Rect.Between(new(plate.Center.X + tip - 1, plate.Top), new(plate.Center.X + tip + 1, owner.Y)),
        ActorTabPlacement.Right => Rect.Between(new(owner.Right, plate.Center.Y + tip - 1), new(plate.X, plate.Center.Y + tip + 1)),
        _ => Rect.Between(new(plate.Right, plate.Center.Y + tip - 1), new(owner.X, plate.Center.Y + tip + 1)),
    };

    /// <summary>Returns the best position for the tab's centre: the desired one, or one just beside an obstacle.</summary>
    public Vector2 Find()
    {
        var (best, least) = (home, Cost(home));
        var (xs, ys) = (new List<float> { home.X }, new List<float> { home.Y });
        foreach (var (rect, _) in spared)
        {
            // Some clearance, because characters and boats sway.
            var beside = (rect.Size + size) / 2 + new Vector2(slack * unit);
            xs.AddRange([rect.Center.X - beside.X, rect.Center.X + beside.X]);
            ys.AddRange([rect.Center.Y - beside.Y, rect.Center.Y + beside.Y]);
        }
        // Further away, the distance alone would cost more than the desired position. Skipping these early matters in a crowd, which has many candidates.
        float farthest = least * unit;
        xs.RemoveAll(x => MathF.Abs(x - home.X) >= farthest && x != home.X);
        ys.RemoveAll(y => MathF.Abs(y - home.Y) >= farthest && y != home.Y);
        foreach (float x in xs)
            foreach (float y in ys)
            {
                var centre = new Vector2(x, y);
                if (Vector2.Distance(centre, home) >= least * unit || Vector2.Clamp(centre, allowed.Min, allowed.Max) != centre) continue;
                float cost = Cost(centre);
                if (cost < least) (best, least) = (centre, cost);
            }
        return best;
    }

    /// <summary>Returns the side of the actor on which a tab at this position stands, the distance of the arrow's tip from the tab's centre, and by how much it misses the actor. Null if the tab covers the actor's centre.</summary>
    public (ActorTabPlacement side, float tip, float missed)? PointsFrom(Vector2 centre)
    {
        var apart = Vector2.Abs(owner.Center - centre) - size / 2;
        if (apart is { X: <= 0, Y: <= 0 }) return null;
        var to = owner.Center - centre;
        var (x, y) = (Aim(aim.X - centre.X, sides.X / 2, owner.Width / 2), Aim(aim.Y - centre.Y, sides.Y / 2, owner.Height / 2));
        bool upright = apart.X <= 0 || apart.Y > 0 && x.missed <= y.missed;
        return upright ? (to.Y < 0 ? ActorTabPlacement.Above : ActorTabPlacement.Below, x.tip, x.missed)
            : (to.X < 0 ? ActorTabPlacement.Right : ActorTabPlacement.Left, y.tip, y.missed);

        static (float tip, float missed) Aim(float way, float reach, float half) =>
            (Math.Clamp(way, -reach, reach), MathF.Max(MathF.Abs(way) - reach - half, 0));
    }
}
