namespace Clv;

/// <summary>Finds a position for a tab: near the desired position, and covering little of what should stay visible. Areas and positions are in pixels of the screen.</summary>
public sealed class TabPositioner
{
    /// <summary>An obstacle that is touched at all counts as covered by at least this fraction.</summary>
    const float MinCoveredFraction = 0.15f;
    /// <summary>Fraction of its cost that an obstacle adds if it is between tab and actor, where the arrow seems to point at it.</summary>
    const float CrossedArrowFraction = 0.3f;
    /// <summary>Cost of a position from which no arrow can point at the actor.</summary>
    const float NoArrowCost = 150;
    /// <summary>Clearance beside an obstacle, in pixels of the reference size.</summary>
    const float Clearance = 6;

    /// <summary>Areas to avoid, and the cost of covering each.</summary>
    readonly List<(Rect rect, float cost)> obstacles = [];
    /// <summary>Centre that the tab would have without obstacles.</summary>
    public Vector2 DesiredCentre;
    /// <summary>Size of the tab.</summary>
    public Vector2 Size;
    /// <summary>Length of the tab's edges along which the arrow can be.</summary>
    public Vector2 ArrowRange;
    /// <summary>Pixels of the screen for each pixel of the reference size, in which costs are given.</summary>
    public float PixelScale = 1;
    /// <summary>Area of the actor.</summary>
    public Rect ActorRect;
    /// <summary>The point that the arrow aims at.</summary>
    public Vector2 AimPoint;
    /// <summary>The whole screen.</summary>
    public Rect Screen;
    /// <summary>Allowed positions of the tab's centre.</summary>
    public Rect AllowedCentres;

    public void Clear() => obstacles.Clear();

    /// <summary>Adds an area to avoid. <paramref name="cost"/> is the distance that the tab would move so as not to cover it, in pixels of the reference size.</summary>
    public void AddObstacle(Rect rect, float cost)
    {
        var visibleRect = rect.Intersection(Screen);
        if (visibleRect.Width > 0 && visibleRect.Height > 0) obstacles.Add((visibleRect, cost));
    }

    public static Rect CreateCentredRect(Vector2 centre, Vector2 size) => Rect.Between(centre - size / 2, centre + size / 2);

    public float GetCost(Vector2 centre)
    {
        var tabRect = CreateCentredRect(centre, Size);
        float totalCost = Vector2.Distance(centre, DesiredCentre) / PixelScale;
        Rect? arrowArea = null;
        if (FindArrow(centre) is { } arrow)
        {
            arrowArea = GetArrowArea(tabRect, ActorRect, arrow.side, arrow.arrowOffset);
            totalCost += arrow.missDistance / PixelScale;
        }
        else totalCost += NoArrowCost;
        foreach (var (rect, cost) in obstacles)
        {
            if (arrowArea?.Intersects(rect) == true && !rect.Contains(AimPoint)) totalCost += cost * CrossedArrowFraction;
            var overlap = tabRect.Intersection(rect);
            float overlapArea = overlap.Width * overlap.Height;
            if (overlapArea > 0) totalCost += cost * MathF.Max(overlapArea / MathF.Min(rect.Width * rect.Height, Size.X * Size.Y), MinCoveredFraction);
        }
        return totalCost;
    }

    /// <summary>Returns the narrow area between the arrow and the actor. A character that stands there would be mistaken for the actor.</summary>
    public static Rect GetArrowArea(Rect tabRect, Rect actorRect, ActorTabPlacement side, float arrowOffset) => side switch
    {
        ActorTabPlacement.Above => Rect.Between(new(tabRect.Centre.X + arrowOffset - 1, actorRect.Top), new(tabRect.Centre.X + arrowOffset + 1, tabRect.Y)),
        ActorTabPlacement.Below => Rect.Between(new(tabRect.Centre.X + arrowOffset - 1, tabRect.Top), new(tabRect.Centre.X + arrowOffset + 1, actorRect.Y)),
        ActorTabPlacement.Right => Rect.Between(new(actorRect.Right, tabRect.Centre.Y + arrowOffset - 1), new(tabRect.X, tabRect.Centre.Y + arrowOffset + 1)),
        _ => Rect.Between(new(tabRect.Right, tabRect.Centre.Y + arrowOffset - 1), new(actorRect.X, tabRect.Centre.Y + arrowOffset + 1)),
    };

    /// <summary>Returns the best position for the tab's centre: the desired one, or one that is clear of an obstacle.</summary>
    public Vector2 FindBestCentre()
    {
        var (bestCentre, lowestCost) = (DesiredCentre, GetCost(DesiredCentre));
        var (xs, ys) = (new List<float> { DesiredCentre.X }, new List<float> { DesiredCentre.Y });
        foreach (var (rect, _) in obstacles)
        {
            var spacing = (rect.Size + Size) / 2 + new Vector2(Clearance * PixelScale);
            xs.AddRange([rect.Centre.X - spacing.X, rect.Centre.X + spacing.X]);
            ys.AddRange([rect.Centre.Y - spacing.Y, rect.Centre.Y + spacing.Y]);
        }
        // Further away, the distance alone would cost more than the desired position. Skipping these early matters in a crowd, which has many candidates.
        float maxDistance = lowestCost * PixelScale;
        xs.RemoveAll(x => MathF.Abs(x - DesiredCentre.X) >= maxDistance && x != DesiredCentre.X);
        ys.RemoveAll(y => MathF.Abs(y - DesiredCentre.Y) >= maxDistance && y != DesiredCentre.Y);
        foreach (float x in xs)
            foreach (float y in ys)
            {
                var centre = new Vector2(x, y);
                if (Vector2.Distance(centre, DesiredCentre) >= lowestCost * PixelScale || Vector2.Clamp(centre, AllowedCentres.Min, AllowedCentres.Max) != centre) continue;
                float cost = GetCost(centre);
                if (cost < lowestCost) (bestCentre, lowestCost) = (centre, cost);
            }
        return bestCentre;
    }

    /// <summary>Returns the side of the actor on which a tab at this position stands, the distance of the arrow's tip from the tab's centre, and by how much it misses the actor. Null if the tab covers the actor's centre.</summary>
    public (ActorTabPlacement side, float arrowOffset, float missDistance)? FindArrow(Vector2 centre)
    {
        var gaps = Vector2.Abs(ActorRect.Centre - centre) - Size / 2;
        if (gaps is { X: <= 0, Y: <= 0 }) return null;
        var direction = ActorRect.Centre - centre;
        var (x, y) = (AimAlongSide(AimPoint.X - centre.X, ArrowRange.X / 2, ActorRect.Width / 2), AimAlongSide(AimPoint.Y - centre.Y, ArrowRange.Y / 2, ActorRect.Height / 2));
        bool isVertical = gaps.X <= 0 || gaps.Y > 0 && x.missDistance <= y.missDistance;
        return isVertical ? (direction.Y < 0 ? ActorTabPlacement.Above : ActorTabPlacement.Below, x.arrowOffset, x.missDistance)
            : (direction.X < 0 ? ActorTabPlacement.Right : ActorTabPlacement.Left, y.arrowOffset, y.missDistance);

        static (float arrowOffset, float missDistance) AimAlongSide(float offset, float range, float halfSize) =>
            (Math.Clamp(offset, -range, range), MathF.Max(MathF.Abs(offset) - range - halfSize, 0));
    }
}
