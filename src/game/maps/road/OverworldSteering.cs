namespace Clv;

/// <summary>The stick points across country, and the truck takes the road that leads there best, also one that only begins a little further on.</summary>
public class OverworldSteering : VexelBehavior
{
    /// <summary>So far ahead one has a road in mind: two seconds.</summary>
    const float Ahead = 3;
    /// <summary>The cosine between a road and where one points; below this it is not meant.</summary>
    const float Meant = 0.25f;

    /// <summary>Straight pieces of all roads, in both directions, and which corners come after each.</summary>
    (Vector2 from, Vector2 to)[] pieces;
    ILookup<Vector2, Vector2> corners;
    Vector2 truck, push;
    float reach;

    protected override void Start()
    {
        var lines = Stage.All<OverworldCourse>().Where(road => road.drivable).Select(road => road.Line);
        pieces = [.. lines.SelectMany(line => line.Zip(line.Skip(1))).SelectMany(piece => new[] { piece, (piece.Second, piece.First) })];
        corners = pieces.ToLookup(piece => piece.from, piece => piece.to);
        Marker.main.OnTargetSet = target => Stick.inUse && Stick.main is { moving: true } stick ? Follow(stick) ?? target : target;
    }

    static Vector2 Flat(Vector3 place) => new(place.X, place.Z);

    Vector3? Follow(Stick stick)
    {
        truck = Flat(Marker.main.followerPosition);
        push = Flat(stick.direction).Unit();
        reach = stick.offset.Length();
        var (from, to) = pieces.MinBy(piece => GeometryUtils.DistanceToLineSegment(piece.from, piece.to, truck));
        var (fits, goal) = Better(Follow(truck, from, to), Follow(truck, to, from));
        return fits < Meant ? null : new Vector3(goal.X, 0, goal.Y);
    }

    /// <summary>The best way over a corner, away from another: how well it leads where one points, and the place on it that the stick reaches.</summary>
    (float fits, Vector2 goal) Follow(Vector2 at, Vector2 corner, Vector2 behind, float driven = 0, Vector2? goal = null)
    {
        float there = driven + Vector2.Distance(at, corner);
        if (there >= reach) goal ??= Motion.Towards(at, corner, reach - driven);
        var onward = corners[corner].Where(next => next != behind).ToList();
        if (there < Ahead && onward.Count > 0) return onward.Select(next => Follow(corner, next, corner, there, goal)).Aggregate(Better);
        var end = Motion.Towards(at, corner, Ahead - driven);
        return (Vector2.Dot((end - truck).Unit(), push), goal ?? end);
    }

    static (float fits, Vector2 goal) Better((float fits, Vector2 goal) one, (float fits, Vector2 goal) other) => other.fits > one.fits ? other : one;
}
