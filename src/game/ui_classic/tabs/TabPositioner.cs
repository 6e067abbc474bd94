namespace Clv;

/// <summary>Finds a place for a sign: near the one that it would like, and off all that wants to be seen. In pixels of the picture.</summary>
public sealed class TabPositioner
{
    /// <summary>What is touched at all counts as covered by so much, who stands before the owner by so much, and what cannot be pointed at by so many pixels of way.</summary>
    const float touched = 0.15f, mistaken = 0.3f, pointless = 150, slack = 6;

    readonly List<(Rect rect, float worth)> spared = [];
    /// <summary>Where the sign would like its middle, how large it is, and how much of its sides has room for a pointer.</summary>
    public Vector2 home, size, sides;
    /// <summary>So many pixels are one of a small picture, in which costs are told.</summary>
    public float unit = 1;
    /// <summary>What it belongs to, and where one looks there.</summary>
    public Rect owner;
    public Vector2 aim;
    /// <summary>All there is, and what of it is open to the sign's middle.</summary>
    public Rect picture, allowed;

    public void Clear() => spared.Clear();

    /// <summary>The worth is the way, in pixels, that a sign would go in order not to cover it.</summary>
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

    /// <summary>From the sign to its owner: who stands there would be taken for him.</summary>
    public static Rect ArrowLine(Rect plate, Rect owner, ActorTabPlacement side, float tip) => side switch
    {
        ActorTabPlacement.Above => Rect.Between(new(plate.Center.X + tip - 1, owner.Top), new(plate.Center.X + tip + 1, plate.Y)),
        ActorTabPlacement.Below => Rect.Between(new(plate.Center.X + tip - 1, plate.Top), new(plate.Center.X + tip + 1, owner.Y)),
        ActorTabPlacement.Right => Rect.Between(new(owner.Right, plate.Center.Y + tip - 1), new(plate.X, plate.Center.Y + tip + 1)),
        _ => Rect.Between(new(plate.Right, plate.Center.Y + tip - 1), new(owner.X, plate.Center.Y + tip + 1)),
    };

    /// <summary>The best place is at home, or just beside something that it must not cover.</summary>
    public Vector2 Find()
    {
        var (best, least) = (home, Cost(home));
        var (xs, ys) = (new List<float> { home.X }, new List<float> { home.Y });
        foreach (var (rect, _) in spared)
        {
            // A little farther: people and boats sway.
            var beside = (rect.Size + size) / 2 + new Vector2(slack * unit);
            xs.AddRange([rect.Center.X - beside.X, rect.Center.X + beside.X]);
            ys.AddRange([rect.Center.Y - beside.Y, rect.Center.Y + beside.Y]);
        }
        // The way alone would cost too much, and in a crowd there are many.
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

    /// <summary>On which side of its owner a sign stands there, how far aside of the sign's middle the tip of its pointer is, and how much farther he is.</summary>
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
