using Engine.Shapes;

namespace Clv;

/// <summary>Builds the navigation mesh from all roads of the map. A hidden mesh has the same corners, in which <see cref="OverworldTrigger"/> finds the nearest corner.</summary>
[Order(-10)]
public class OverworldRoadNetwork : VexelBehavior
{
    /// <summary>Narrow, so that the truck stays on the centre line.</summary>
    const float HalfWidth = 0.08f;
    /// <summary>Distance from the centre of a crossing to the ends of its roads.</summary>
    const float CrossingRadius = 0.3f;

    /// <summary>For the centre of each crossing, the corners of the roads that end there.</summary>
    readonly Dictionary<Vector2, List<Vector2>> crossings = [];
    readonly Mesh mesh = new() { Name = "RoadNet" };

    protected override void Create()
    {
        mesh.AddPart(Primitive.Triangles);
        var roads = Stage.FindAll<OverworldCourse>().FindAll(c => c.drivable);
        foreach (var shared in roads.SelectMany(r => r.points).GroupBy(p => p).Where(g => g.Count() > 1)) crossings[shared.Key] = [];
        foreach (var road in roads) AddRoad(road.Line);
        // All these corners are at the same distance from the centre, so the outline is convex.
        foreach (var (centre, corners) in crossings) AddPolygon([.. corners.OrderBy(c => MathF.Atan2(c.Y - centre.Y, c.X - centre.X))]);
        mesh.MarkChanged();
        var renderer = node.GetOrAdd<Renderer>();
        renderer.mesh = mesh;
        renderer.enabled = false;
    }

    void AddRoad(Vector2[] line)
    {
        int sectionStart = 0;
        for (int i = 1; i < line.Length; i++)
        {
            if (i < line.Length - 1 && !crossings.ContainsKey(line[i])) continue;
            AddSection(line[sectionStart..(i + 1)]);
            sectionStart = i;
        }
    }

    /// <summary>Adds a section of a road, from one crossing to the next, or to the road's end.</summary>
    void AddSection(Vector2[] line)
    {
        var startCorners = crossings.GetValueOrDefault(line[0]);
        var endCorners = crossings.GetValueOrDefault(line[^1]);
        if (startCorners != null) line = TrimCrossing(line);
        if (endCorners != null) line = [.. TrimCrossing([.. line.Reverse()]).Reverse()];
        var (left, right) = Ribbon.CreateOffsetLines(line, HalfWidth);
        startCorners?.AddRange([left[0], right[0]]);
        endCorners?.AddRange([left[^1], right[^1]]);
        for (int i = 1; i < line.Length; i++) AddPolygon([left[i - 1], left[i], right[i], right[i - 1]]);
    }

    /// <summary>Returns the part of a line that is outside the crossing at which it begins.</summary>
    static Vector2[] TrimCrossing(Vector2[] line)
    {
        var remaining = line.SkipWhile(p => Vector2.Distance(p, line[0]) < CrossingRadius * 1.2f).ToArray();
        return [line[0] + Vector2.Normalize(remaining[0] - line[0]) * CrossingRadius, .. remaining];
    }

    void AddPolygon(Vector2[] outline)
    {
        var vertices = Array.ConvertAll(outline, p => new Vector3(p.X, 0, p.Y));
        node.Add(new NavMesh { outline = vertices });
        int first = mesh.Positions.Count;
        mesh.Positions.AddRange(vertices);
        for (int i = 2; i < vertices.Length; i++) mesh.Parts[0].Indices.AddRange([first, first + i - 1, first + i]);
    }
}
