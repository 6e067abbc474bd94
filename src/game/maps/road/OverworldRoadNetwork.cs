using Engine.Shapes;

namespace Clv;

/// <summary>Builds the navigation mesh from all roads of the map. A hidden mesh has the same corners, so that others can search it for the nearest one.</summary>
[Order(-10)]
public class OverworldRoadNetwork : VexelBehavior
{
    /// <summary>Narrow, so that the truck stays on the centre line.</summary>
    const float HalfWidth = 0.08f;
    /// <summary>Distance from the centre of a crossing to the ends of its roads.</summary>
    const float Rim = 0.3f;

    /// <summary>For the centre of each crossing, the corners of the roads that end there.</summary>
    readonly Dictionary<Vector2, List<Vector2>> crossings = [];
    readonly Mesh net = new() { name = "RoadNet" };

    protected override void Create()
    {
        net.AddPart(Primitive.Triangles);
        var roads = Stage.All<OverworldCourse>().FindAll(c => c.drivable);
        foreach (var shared in roads.SelectMany(r => r.points).GroupBy(p => p).Where(g => g.Count() > 1)) crossings[shared.Key] = [];
        foreach (var road in roads) LayRoad(road.Line);
        // All these corners are at the same distance from the centre, so the outline is convex.
        foreach (var (middle, corners) in crossings) Lay([.. corners.OrderBy(c => MathF.Atan2(c.Y - middle.Y, c.X - middle.X))]);
        net.MarkChanged();
        var picture = node.GetOrAdd<Renderer>();
        picture.mesh = net;
        picture.enabled = false;
    }

    void LayRoad(Vector2[] line)
    {
        int from = 0;
        for (int i = 1; i < line.Length; i++)
        {
            if (i < line.Length - 1 && !crossings.ContainsKey(line[i])) continue;
            LayStretch(line[from..(i + 1)]);
            from = i;
        }
    }

    /// <summary>Adds a section of a road, from one crossing to the next, or to the road's end.</summary>
    void LayStretch(Vector2[] line)
    {
        var behind = crossings.GetValueOrDefault(line[0]);
        var ahead = crossings.GetValueOrDefault(line[^1]);
        if (behind != null) line = LeaveCrossing(line);
        if (ahead != null) line = [.. LeaveCrossing([.. line.Reverse()]).Reverse()];
        var (left, right) = Ribbon.Sides(line, HalfWidth);
        behind?.AddRange([left[0], right[0]]);
        ahead?.AddRange([left[^1], right[^1]]);
        for (int i = 1; i < line.Length; i++) Lay([left[i - 1], left[i], right[i], right[i - 1]]);
    }

    /// <summary>Returns the part of a line that is outside the crossing at which it begins.</summary>
    static Vector2[] LeaveCrossing(Vector2[] line)
    {
        var beyond = line.SkipWhile(p => Vector2.Distance(p, line[0]) < Rim * 1.2f).ToArray();
        return [line[0] + Vector2.Normalize(beyond[0] - line[0]) * Rim, .. beyond];
    }

    void Lay(Vector2[] outline)
    {
        var around = Array.ConvertAll(outline, p => new Vector3(p.X, 0, p.Y));
        node.Add(new NavMesh { outline = around });
        int first = net.positions.Count;
        net.positions.AddRange(around);
        for (int i = 2; i < around.Length; i++) net.parts[0].indices.AddRange([first, first + i - 1, first + i]);
    }
}
