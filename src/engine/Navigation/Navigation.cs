using System.Numerics;

namespace Engine;

/// <summary>Finds walkable points and paths, and moves the agents.</summary>
public static class Navigation
{
    public const int AllAreas = -1;

    static readonly List<NavMesh> meshes = [];
    static readonly List<NavObstacle> obstacles = [];
    static readonly List<NavLink> links = [];
    static readonly List<NavAgent> agents = [];
    static readonly PathSearch search = new();
    static NavGraph graph;
    static long builtTransforms, lastTransforms;

    /// <summary>Incremented whenever the navigation mesh is rebuilt.</summary>
    internal static int Version { get; private set; }
    internal static IReadOnlyList<NavAgent> Agents => agents;

    internal static NavGraph Graph
    {
        get
        {
            if (graph != null) return graph;
            Version++;
            builtTransforms = lastTransforms = SumTransformVersions();
            return graph = new NavGraph(meshes, obstacles, links);
        }
    }

    /// <summary>Finds the nearest walkable point in space, within a distance.</summary>
    public static bool FindNearest(Vector3 point, out NavHit hit, float distance, int mask = AllAreas)
    {
        hit = default;
        int cell = Graph.FindNearestCell(point, distance, mask, out var nearest);
        if (cell < 0) return false;
        hit = new NavHit { IsHit = true, Point = nearest, Normal = Axis.Up, Distance = Vector3.Distance(point, nearest) };
        return true;
    }

    /// <summary>Follows a straight line across the navigation mesh. Returns true if an edge is in the way.</summary>
    public static bool Raycast(Vector3 from, Vector3 to, out NavHit hit, int mask = AllAreas)
    {
        hit = default;
        int cell = Graph.FindNearestCell(from, MaxGroundDistance, mask, out var start);
        if (cell < 0) return false;
        hit.IsHit = !Graph.Raycast(ref cell, NavGraph.Flatten(start), NavGraph.Flatten(to), mask, out var point, out var normal);
        hit.Point = Graph.Cells[cell].GetPoint(point);
        hit.Normal = new Vector3(normal.X, 0, normal.Y);
        hit.Distance = Vector3.Distance(from, hit.Point);
        return hit.IsHit;
    }

    public static bool FindClosestEdge(Vector3 point, out NavHit hit, int mask = AllAreas)
    {
        hit = default;
        if (!Graph.FindClosestEdge(point, mask, out var nearest, out var normal)) return false;
        hit = new NavHit { IsHit = true, Point = nearest, Normal = new Vector3(normal.X, 0, normal.Y), Distance = Vector3.Distance(point, nearest) };
        return true;
    }

    /// <summary>Finds a path to a point, or to the nearest point that can be reached. Returns false if one of its ends is too far from the allowed areas.</summary>
    public static bool FindPath(Vector3 from, Vector3 to, NavPath path, int mask = AllAreas)
    {
        path.Clear();
        int startCell = Graph.FindNearestCell(from, MaxGroundDistance, mask, out var startPoint), endCell = Graph.FindNearestCell(to, MaxGroundDistance, mask, out var endPoint);
        if (startCell < 0 || endCell < 0) return false;
        search.Find(Graph, startCell, startPoint, endCell, endPoint, mask, path);
        return true;
    }

    /// <summary>In metres.</summary>
    internal const float MaxGroundDistance = 2;

    internal static void FindPath(int startCell, Vector3 startPoint, int endCell, Vector3 endPoint, int mask, NavPath path) => search.Find(Graph, startCell, startPoint, endCell, endPoint, mask, path);

    internal static void Add(NavMesh mesh) => Change(meshes.Add, mesh);
    internal static void Remove(NavMesh mesh) => Change(m => meshes.Remove(m), mesh);
    internal static void Add(NavObstacle obstacle) => Change(obstacles.Add, obstacle);
    internal static void Remove(NavObstacle obstacle) => Change(o => obstacles.Remove(o), obstacle);
    internal static void Add(NavLink link) => Change(links.Add, link);
    internal static void Remove(NavLink link) => Change(l => links.Remove(l), link);
    internal static void Add(NavAgent agent) => agents.Add(agent);
    internal static void Remove(NavAgent agent) => agents.Remove(agent);

    static void Change<T>(Action<T> change, T item)
    {
        change(item);
        graph = null;
    }

    /// <summary>Moves all agents by one frame.</summary>
    internal static void Step(float seconds)
    {
        if (agents.Count == 0) return;
        RebuildAfterMovement();
        if (seconds > 0) Crowd.Step(agents, seconds);
    }

    /// <summary>Rebuilds the navigation mesh after meshes or obstacles have moved, but not before they are at rest: that would take time in every frame.</summary>
    static void RebuildAfterMovement()
    {
        long currentTransforms = SumTransformVersions();
        if (currentTransforms == lastTransforms && currentTransforms != builtTransforms) graph = null;
        lastTransforms = currentTransforms;
    }

    static long SumTransformVersions()
    {
        long sum = 0;
        foreach (var mesh in meshes) sum = sum * 31 + mesh.node.TransformVersion;
        foreach (var obstacle in obstacles) sum = sum * 31 + obstacle.node.TransformVersion;
        return sum;
    }
}
