using System.Numerics;

namespace Engine;

/// <summary>Finds the shortest path by A* over the visible parts of portals (Polyanya). The path is taut from the start and needs no smoothing afterwards.</summary>
sealed class PathSearch
{
    /// <summary>In metres. Smaller differences are rounding errors.</summary>
    const float Epsilon = 1e-4f;
    /// <summary>A search with more nodes than this is given up.</summary>
    const int MaxNodes = 100_000;

    /// <summary>A step of the search: usually the part of a portal that is visible from a turning point, and the cell behind it.</summary>
    struct SearchNode
    {
        public Vector3 TurningPoint;
        public float PathLength;
        public Vector2 Right, Left;
        /// <summary>The corners at both ends, where the path may turn. Null if the view ends before the corner.</summary>
        public Corner RightCorner, LeftCorner;
        public int Cell, PreviousCell, Parent;
        public NavLink Link;
        public bool HasArrived;
    }

    readonly List<SearchNode> nodes = [];
    readonly PriorityQueue<int, float> open = new();
    /// <summary>By number of a corner, or -1 - index of a link: the length of the shortest path to it so far, and the turning point before it.</summary>
    readonly Dictionary<int, (float pathLength, Vector3 previousTurningPoint)> shortest = [];
    /// <summary>Cells that are completely visible from a point on their own edge. Each is searched only once from there.</summary>
    readonly HashSet<(int cell, Vector3 viewpoint)> fullyVisible = [];
    readonly Queue<int> cellsToVisit = new();
    readonly List<int> reachableCells = [];
    int[] lastVisits = [];
    int searchNumber;
    NavGraph graph;
    Vector3 destination;
    Vector2 flatDestination;
    int destinationCell, mask;

    /// <summary>Finds the path from a point in a cell to the destination, or to the nearest point that can be reached.</summary>
    public void Find(NavGraph navGraph, int startCell, Vector3 startPoint, int endCell, Vector3 endPoint, int mask, NavPath path)
    {
        this.graph = navGraph;
        this.mask = mask;
        path.Clear();
        path.IsComplete = IsReachable(startCell, endCell);
        if (!path.IsComplete) (endCell, endPoint) = FindNearestReachable(endPoint);
        destination = endPoint;
        flatDestination = NavGraph.Flatten(endPoint);
        destinationCell = endCell;
        // Rounding may hide all portals from a point. They are visible from the centre of the cell.
        if (Search(startCell, startPoint, path) || Search(startCell, startPoint, path, navGraph.Cells[startCell].Centre)) return;
        path.Corners.Add(startPoint);
        path.IsComplete = false;
    }

    bool Search(int startCell, Vector3 startPoint, NavPath path, Vector3? via = null)
    {
        nodes.Clear();
        open.Clear();
        shortest.Clear();
        fullyVisible.Clear();
        if (via is not { } viaPoint) SearchFromPoint(startCell, startPoint, 0, -1);
        else
        {
            nodes.Add(new SearchNode { TurningPoint = startPoint, Parent = -1 });
            SearchFromPoint(startCell, viaPoint, Vector3.Distance(startPoint, viaPoint), 0);
        }
        while (nodes.Count < MaxNodes && open.TryDequeue(out int next, out _))
        {
            if (nodes[next].HasArrived)
            {
                BuildPath(next, path);
                return true;
            }
            Expand(next);
        }
        return false;
    }

    bool IsReachable(int startCell, int endCell)
    {
        if (lastVisits.Length < graph.Cells.Count) lastVisits = new int[graph.Cells.Count];
        searchNumber++;
        reachableCells.Clear();
        Visit(startCell);
        while (cellsToVisit.TryDequeue(out int index))
        {
            if (index == endCell) break;
            var cell = graph.Cells[index];
            foreach (var portal in cell.Portals)
                if ((graph.Cells[portal.To].Area & mask) != 0) Visit(portal.To);
            foreach (int link in cell.Links)
                if (CanCross(graph.DirectedLinks[link])) Visit(graph.DirectedLinks[link].Cell);
        }
        cellsToVisit.Clear();
        return lastVisits[endCell] == searchNumber;

        void Visit(int cell)
        {
            if (lastVisits[cell] == searchNumber) return;
            lastVisits[cell] = searchNumber;
            cellsToVisit.Enqueue(cell);
            reachableCells.Add(cell);
        }
    }

    bool CanCross(in NavGraph.DirectedLink crossing) => (crossing.Link.area & mask) != 0 && (graph.Cells[crossing.Cell].Area & mask) != 0;

    (int cell, Vector3 point) FindNearestReachable(Vector3 target)
    {
        int nearest = reachableCells[0];
        var point = target;
        float minSquaredDistance = float.PositiveInfinity;
        foreach (int index in reachableCells)
        {
            var candidate = graph.Cells[index].ClosestPoint(target);
            float distance = Vector3.DistanceSquared(candidate, target);
            if (distance >= minSquaredDistance) continue;
            minSquaredDistance = distance;
            nearest = index;
            point = candidate;
        }
        return (nearest, point);
    }

    /// <summary>Starts in all directions from a point inside a cell, or from the end of a link.</summary>
    void SearchFromPoint(int cell, Vector3 turningPoint, float pathLength, int parent, NavLink link = null)
    {
        var node = new SearchNode { TurningPoint = turningPoint, PathLength = pathLength, Cell = cell, Parent = parent, Link = link };
        if (cell == destinationCell) AddArrival(node, turningPoint, pathLength, parent, link);
        foreach (var portal in graph.Cells[cell].Portals)
            AddNode(portal, node with { Right = portal.Right.Flat, Left = portal.Left.Flat, RightCorner = portal.Right, LeftCorner = portal.Left });
        foreach (int i in graph.Cells[cell].Links) CrossLink(graph.DirectedLinks[i], i, turningPoint, pathLength, parent, link);
    }

    /// <summary>Follows a link, and continues from its other end.</summary>
    void CrossLink(in NavGraph.DirectedLink crossing, int linkIndex, Vector3 turningPoint, float pathLength, int parent, NavLink link)
    {
        float entryDistance = pathLength + Vector3.Distance(turningPoint, crossing.From);
        if (!CanCross(crossing) || !IsShortest(-1 - linkIndex, entryDistance, turningPoint)) return;
        nodes.Add(new SearchNode { TurningPoint = turningPoint, Parent = parent, Link = link });
        nodes.Add(new SearchNode { TurningPoint = crossing.From, Parent = nodes.Count - 1 });
        SearchFromPoint(crossing.Cell, crossing.To, entryDistance + Vector3.Distance(crossing.From, crossing.To), nodes.Count - 1, crossing.Link);
    }

    void AddNode(in Portal portal, SearchNode node)
    {
        if ((graph.Cells[portal.To].Area & mask) == 0 || Vector2.DistanceSquared(node.Right, node.Left) < Epsilon * Epsilon) return;
        node.PreviousCell = node.Cell;
        node.Cell = portal.To;
        nodes.Add(node);
        open.Enqueue(nodes.Count - 1, node.PathLength + EstimateLength(node));
    }

    /// <summary>Returns the shortest length from the turning point through the portal to the destination, or to its mirror image if both lie on the same side.</summary>
    float EstimateLength(in SearchNode node)
    {
        Vector2 turningPoint = NavGraph.Flatten(node.TurningPoint), along = node.Left - node.Right, target = flatDestination;
        float side = NavGraph.Cross(along, turningPoint - node.Right), destinationSide = NavGraph.Cross(along, target - node.Right);
        if (MathF.Abs(side) < Epsilon * along.Length()) return Vector2.Distance(turningPoint, target);
        if (side * destinationSide > 0) target -= 2 * destinationSide / along.LengthSquared() * new Vector2(-along.Y, along.X);
        var direction = target - turningPoint;
        if (NavGraph.Cross(node.Right - turningPoint, direction) < 0) return Vector2.Distance(turningPoint, node.Right) + Vector2.Distance(node.Right, target);
        if (NavGraph.Cross(direction, node.Left - turningPoint) < 0) return Vector2.Distance(turningPoint, node.Left) + Vector2.Distance(node.Left, target);
        return direction.Length();
    }

    /// <summary>Another path of the same length adds nothing, unless it comes from the same turning point through another portal.</summary>
    bool IsShortest(int turningPointNumber, float pathLength, Vector3 previousTurningPoint)
    {
        if (shortest.TryGetValue(turningPointNumber, out var best) && (best.previousTurningPoint == previousTurningPoint ? best.pathLength < pathLength - Epsilon : best.pathLength < pathLength + Epsilon)) return false;
        shortest[turningPointNumber] = (pathLength, previousTurningPoint);
        return true;
    }

    void Expand(int nodeIndex)
    {
        var node = nodes[nodeIndex];
        var turningPoint = NavGraph.Flatten(node.TurningPoint);
        Vector2 toRight = node.Right - turningPoint, toLeft = node.Left - turningPoint;
        if (NavGraph.Cross(toRight, toLeft) < Epsilon * Vector2.Distance(node.Right, node.Left))
        {
            // Nothing is visible through a portal that is seen edge-on, except from the portal itself: there, the whole cell is.
            bool rightIsNearer = toRight.LengthSquared() < toLeft.LengthSquared();
            if (Vector2.Dot(toRight, toLeft) <= 0 || (rightIsNearer ? toRight : toLeft).Length() < 2 * Epsilon)
            {
                if (fullyVisible.Add((node.Cell, node.TurningPoint))) SearchCell(node, node.TurningPoint, node.PathLength, nodeIndex, null, null);
            }
            else if ((rightIsNearer ? node.RightCorner : node.LeftCorner) is { IsTurningPoint: true } end) TurnAtCorner(node, end, nodeIndex, null, null);
            return;
        }
        SearchCell(node, node.TurningPoint, node.PathLength, nodeIndex, toRight, toLeft);
        if (node.RightCorner is { IsTurningPoint: true }) TurnAtCorner(node, node.RightCorner, nodeIndex, null, toRight);
        if (node.LeftCorner is { IsTurningPoint: true }) TurnAtCorner(node, node.LeftCorner, nodeIndex, toLeft, null);
    }

    void TurnAtCorner(in SearchNode node, Corner corner, int parent, Vector2? right, Vector2? left)
    {
        float pathLength = node.PathLength + Vector2.Distance(NavGraph.Flatten(node.TurningPoint), corner.Flat);
        if (IsShortest(corner.Number, pathLength, node.TurningPoint)) SearchCell(node, corner.Point, pathLength, parent, right, left, node.TurningPoint);
    }

    /// <summary>Searches the cell behind a portal, between two lines of sight. Null means no limit on that side.</summary>
    void SearchCell(in SearchNode node, Vector3 turningPoint, float pathLength, int parent, Vector2? right, Vector2? left, Vector3? viewpoint = null)
    {
        var viewPosition = NavGraph.Flatten(viewpoint ?? turningPoint);
        if (node.Cell == destinationCell && IsInView(flatDestination - viewPosition, right, left)) AddArrival(node, turningPoint, pathLength, parent, null);
        var cell = graph.Cells[node.Cell];
        foreach (var portal in cell.Portals)
        {
            Vector2 a = portal.Right.Flat, b = portal.Left.Flat;
            float begin = 0, end = 1;
            if (right is { } r) Clip(a - viewPosition, b - viewPosition, r, 1, ref begin, ref end);
            if (left is { } l) Clip(a - viewPosition, b - viewPosition, l, -1, ref begin, ref end);
            if (begin >= end || portal.To == node.PreviousCell) continue;
            AddNode(portal, new SearchNode
            {
                TurningPoint = turningPoint, PathLength = pathLength, Parent = parent, Cell = node.Cell,
                Right = Vector2.Lerp(a, b, begin), Left = Vector2.Lerp(a, b, end),
                RightCorner = begin == 0 ? portal.Right : null, LeftCorner = end == 1 ? portal.Left : null,
            });
        }
        foreach (int i in cell.Links)
        {
            var crossing = graph.DirectedLinks[i];
            if (IsInView(NavGraph.Flatten(crossing.From) - viewPosition, right, left)) CrossLink(crossing, i, turningPoint, pathLength, parent, null);
        }
    }

    static bool IsInView(Vector2 direction, Vector2? right, Vector2? left) =>
        (right is not { } r || NavGraph.Cross(r, direction) >= -GetTolerance(r, direction)) && (left is not { } l || NavGraph.Cross(direction, l) >= -GetTolerance(l, direction));

    /// <summary>Returns a tolerance that grows with distance: the line past a near corner is inexact further away.</summary>
    static float GetTolerance(Vector2 line, Vector2 direction) => Epsilon * (line.Length() + direction.Length());

    /// <summary>Keeps the part of an edge that lies on one side of a line of sight.</summary>
    static void Clip(Vector2 a, Vector2 b, Vector2 line, int side, ref float begin, ref float end)
    {
        float sa = side * NavGraph.Cross(line, a), sb = side * NavGraph.Cross(line, b), epsilon = Epsilon * line.Length();
        // An end that lies on the line keeps its corner, where the path may turn.
        if (MathF.Abs(sa) < epsilon) sa = 0;
        if (MathF.Abs(sb) < epsilon) sb = 0;
        if (sa < 0 && sb <= 0 || sa <= 0 && sb < 0) begin = end;
        else if (sa < 0) begin = MathF.Max(begin, sa / (sa - sb));
        else if (sb < 0) end = MathF.Min(end, sa / (sa - sb));
    }

    void AddArrival(in SearchNode node, Vector3 turningPoint, float pathLength, int parent, NavLink link)
    {
        nodes.Add(node with { TurningPoint = turningPoint, PathLength = pathLength, Parent = parent, Link = link, HasArrived = true });
        open.Enqueue(nodes.Count - 1, pathLength + Vector2.Distance(NavGraph.Flatten(turningPoint), flatDestination));
    }

    void BuildPath(int nodeIndex, NavPath path)
    {
        var corners = path.Corners;
        corners.Add(destination);
        for (; nodeIndex >= 0; nodeIndex = nodes[nodeIndex].Parent)
        {
            var node = nodes[nodeIndex];
            if (Vector3.DistanceSquared(corners[^1], node.TurningPoint) > Epsilon * Epsilon) corners.Add(node.TurningPoint);
            // The corners are still in reverse order: the link ends at this corner and is entered at the next.
            if (node.Link != null) path.links.Add((corners.Count, node.Link));
        }
        corners.Reverse();
        path.links.Reverse();
        for (int i = 0; i < path.links.Count; i++) path.links[i] = (corners.Count - 1 - path.links[i].corner, path.links[i].link);
    }
}
