using System.Numerics;

namespace Engine;

/// <summary>The navigation mesh as it was built last: flat convex cells, connected where their edges meet.</summary>
sealed class NavGraph
{
    /// <summary>In metres. Largest gap between edges that are connected.</summary>
    const float EdgeTolerance = 0.01f;
    /// <summary>In metres. The highest step that agents take without a link.</summary>
    const float StepHeight = 0.3f;
    /// <summary>In metres. Corners that are closer together than this are the same.</summary>
    const float CornerTolerance = 0.002f;
    /// <summary>In metres. Points that are this close to an edge count as lying on it.</summary>
    const float WalkTolerance = 1e-3f;
    /// <summary>In metres. How far from a point the cells around it are searched for the next one.</summary>
    const float NeighbourDistance = 0.05f;

    /// <summary>One direction of a link, with both ends on the navigation mesh.</summary>
    public readonly record struct DirectedLink(NavLink Link, Vector3 From, Vector3 To, int Cell);

    public readonly List<Cell> Cells = [];
    public readonly List<DirectedLink> DirectedLinks = [];
    public readonly List<Corner> Corners = [];
    readonly List<int> nearbyCells = [];

    public static Vector2 Flatten(Vector3 p) => new(p.X, p.Z);
    public static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    public NavGraph(List<NavMesh> meshes, List<NavObstacle> obstacles, List<NavLink> links)
    {
        foreach (var mesh in meshes) AddMesh(mesh, obstacles);
        JoinCells();
        FindTurningPoints();
        foreach (var link in links) AddLink(link);
    }

    void AddMesh(NavMesh mesh, List<NavObstacle> obstacles)
    {
        var outline = mesh.outline.Select(mesh.node.PointToWorld).ToList();
        var pieces = outline.Count < 3 ? [] : Carving.SplitIntoConvexPieces(outline);
        if (pieces.Count == 0) Log.Warning($"{mesh}: the outline needs at least three corners that enclose an area");
        foreach (var obstacle in obstacles)
        {
            var hole = obstacle.GetHole();
            var remainingPieces = new List<List<Vector3>>();
            foreach (var piece in pieces) Carving.Subtract(piece, hole, obstacle, remainingPieces);
            pieces = remainingPieces;
        }
        foreach (var piece in pieces) Cells.Add(new Cell(piece, mesh.area));
    }

    void JoinCells()
    {
        var portals = new List<Portal>[Cells.Count];
        for (int i = 0; i < Cells.Count; i++) portals[i] = [];
        for (int i = 0; i < Cells.Count; i++)
            for (int j = i + 1; j < Cells.Count; j++)
                if (AreNear(Cells[i].Bounds, Cells[j].Bounds)) JoinPair(i, j, portals);
        for (int i = 0; i < Cells.Count; i++) Cells[i].Portals = [.. portals[i]];
    }

    static bool AreNear(in Bounds a, in Bounds b)
    {
        var gap = Vector3.Abs(a.Centre - b.Centre) - a.Extents - b.Extents;
        return gap.X < EdgeTolerance && gap.Z < EdgeTolerance && gap.Y < StepHeight;
    }

    void JoinPair(int i, int j, List<Portal>[] portals)
    {
        Cell first = Cells[i], second = Cells[j];
        for (int e = 0; e < first.Corners.Length; e++)
            for (int f = 0; f < second.Corners.Length; f++)
            {
                if (Vector2.Dot(first.Normals[e], second.Normals[f]) > -0.999f) continue;
                Vector3 a = first.Corners[e], b = first.GetNextCorner(e);
                Vector2 from = Flatten(a), along = Flatten(b) - from;
                float length = along.Length();
                along /= length;
                Vector2 c = Flatten(second.Corners[f]) - from, d = Flatten(second.GetNextCorner(f)) - from;
                if (MathF.Abs(Vector2.Dot(c, first.Normals[e])) > EdgeTolerance || MathF.Abs(Vector2.Dot(d, first.Normals[e])) > EdgeTolerance) continue;
                // The edges of neighbouring cells run in opposite directions.
                float begin = MathF.Max(0, Vector2.Dot(d, along)), end = MathF.Min(length, Vector2.Dot(c, along));
                if (end - begin < CornerTolerance) continue;
                Vector3 right = Vector3.Lerp(a, b, begin / length), left = Vector3.Lerp(a, b, end / length);
                if (MathF.Abs(right.Y - second.GetHeight(Flatten(right))) > StepHeight || MathF.Abs(left.Y - second.GetHeight(Flatten(left))) > StepHeight) continue;
                Corner r = GetOrAddCorner(right), l = GetOrAddCorner(left);
                portals[i].Add(new Portal(j, e, r, l));
                portals[j].Add(new Portal(i, f, l, r));
            }
    }

    Corner GetOrAddCorner(Vector3 point)
    {
        foreach (var corner in Corners)
            if (Vector3.DistanceSquared(corner.Point, point) < CornerTolerance * CornerTolerance) return corner;
        var added = new Corner(point, Corners.Count);
        Corners.Add(added);
        return added;
    }

    /// <summary>Finds the corners where paths can turn: only where the mesh ends or its area changes.</summary>
    void FindTurningPoints()
    {
        const int DirectionCount = 12;
        const float Radius = 0.03f;
        var cellsAround = new List<Cell>();
        foreach (var corner in Corners)
        {
            cellsAround.Clear();
            foreach (var cell in Cells)
                if (AreNear(cell.Bounds, new Bounds(corner.Point, default)) && cell.GetDistanceBeyondEdges(corner.Flat) < Radius) cellsAround.Add(cell);
            corner.IsTurningPoint = cellsAround.Exists(c => c.Area != cellsAround[0].Area);
            for (int i = 0; i < DirectionCount && !corner.IsTurningPoint; i++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.3f) / DirectionCount);
                var probe = corner.Flat + new Vector2(cos, sin) * Radius;
                corner.IsTurningPoint = !cellsAround.Exists(c => c.GetDistanceBeyondEdges(probe) < CornerTolerance);
            }
        }
    }

    void AddLink(NavLink link)
    {
        if (!link.start.Exists() || !link.end.Exists()) return;
        int start = FindNearestCell(link.start.Position, 2, Navigation.AllAreas, out var startPoint), end = FindNearestCell(link.end.Position, 2, Navigation.AllAreas, out var endPoint);
        if (start < 0 || end < 0)
        {
            Log.Warning($"{link}: one of its ends is too far from the navigation mesh");
            return;
        }
        AddDirectedLink(startPoint, endPoint, start, end);
        if (link.bothWays) AddDirectedLink(endPoint, startPoint, end, start);

        void AddDirectedLink(Vector3 a, Vector3 b, int startCell, int endCell)
        {
            Cells[startCell].Links.Add(DirectedLinks.Count);
            DirectedLinks.Add(new DirectedLink(link, a, b, endCell));
        }
    }

    /// <summary>Returns the index of the cell with the nearest point in space, or -1 if none is within the distance.</summary>
    public int FindNearestCell(Vector3 point, float distance, int mask, out Vector3 nearest)
    {
        int found = -1;
        float minSquaredDistance = distance * distance;
        nearest = point;
        for (int i = 0; i < Cells.Count; i++)
        {
            var cell = Cells[i];
            if ((cell.Area & mask) == 0 || Vector3.DistanceSquared(cell.Bounds.ClosestPoint(point), point) > minSquaredDistance) continue;
            var candidate = cell.ClosestPoint(point);
            float d = Vector3.DistanceSquared(candidate, point);
            if (d > minSquaredDistance || found >= 0 && d == minSquaredDistance) continue;
            minSquaredDistance = d;
            found = i;
            nearest = candidate;
        }
        return found;
    }

    /// <summary>Follows a straight line across the mesh. Returns false if an edge is in the way: the result is then a point on it, with the normal that points back into the cell.</summary>
    public bool Raycast(ref int cellIndex, Vector2 from, Vector2 to, int mask, out Vector2 point, out Vector2 normal)
    {
        var movement = to - from;
        float progress = 0;
        int previousCell = -1;
        point = to;
        normal = default;
        for (int steps = 0; steps < 1000; steps++)
        {
            var cell = Cells[cellIndex];
            float exit = 1;
            int edge = -1;
            for (int i = 0; i < cell.Corners.Length; i++)
            {
                var n = cell.Normals[i];
                var corner = Flatten(cell.Corners[i]);
                float speed = Vector2.Dot(movement, n);
                if (speed <= 0 || Vector2.Dot(to - corner, n) < WalkTolerance) continue;
                float time = Vector2.Dot(corner - from, n) / speed;
                if (edge >= 0 && time >= exit) continue;
                exit = time;
                edge = i;
            }
            if (edge < 0)
            {
                // Beyond a sharp corner, a point may be close to both edges and still far from the cell.
                if (cell.GetHorizontalDistance(to) < 2 * WalkTolerance) return true;
                int nextCell = FindCellAt(cellIndex, to, mask);
                if (nextCell >= 0)
                {
                    cellIndex = nextCell;
                    return true;
                }
                point = Flatten(cell.ClosestPoint(cell.GetPoint(to)));
                normal = (point - to).Normalized();
                return false;
            }
            progress = MathF.Max(progress, exit);
            point = from + movement * MathF.Min(progress, 1);
            int next = FindCellThroughPortal(cell, edge, point, previousCell, mask);
            if (next < 0) next = FindCellAt(cellIndex, point + movement.Normalized() * (2 * WalkTolerance), mask);
            if (next < 0)
            {
                // Move back onto the edge: an agent that stands slightly beyond it would be stopped again at every step.
                normal = -cell.Normals[edge];
                point += normal * MathF.Max(0, Vector2.Dot(Flatten(cell.Corners[edge]) - point, normal));
                return false;
            }
            previousCell = cellIndex;
            cellIndex = next;
            point = to;
        }
        return false;
    }

    int FindCellThroughPortal(Cell cell, int edge, Vector2 point, int previousCell, int mask)
    {
        foreach (var portal in cell.Portals)
        {
            if (portal.Edge != edge || (Cells[portal.To].Area & mask) == 0 || portal.To == previousCell) continue;
            Vector2 right = portal.Right.Flat, along = portal.Left.Flat - right;
            float length = along.Length(), position = Vector2.Dot(point - right, along) / length;
            if (position >= -WalkTolerance && position <= length + WalkTolerance) return portal.To;
        }
        return -1;
    }

    /// <summary>Searches the cells around a point for one that contains it, except the start cell, and returns its index, or -1. Rounding can make a straight line miss the portal between two cells.</summary>
    int FindCellAt(int startCell, Vector2 point, int mask)
    {
        nearbyCells.Clear();
        nearbyCells.Add(startCell);
        for (int i = 0; i < nearbyCells.Count; i++)
            foreach (var portal in Cells[nearbyCells[i]].Portals)
            {
                var next = Cells[portal.To];
                if ((next.Area & mask) == 0 || nearbyCells.Contains(portal.To) || next.GetHorizontalDistance(point) > NeighbourDistance) continue;
                if (next.GetHorizontalDistance(point) < WalkTolerance) return portal.To;
                nearbyCells.Add(portal.To);
            }
        return -1;
    }

    /// <summary>Moves towards a point and slides along the edges in between. Returns where this ends.</summary>
    public Vector2 Slide(ref int cellIndex, Vector2 from, Vector2 to, int mask)
    {
        for (int tries = 0; tries < 4; tries++)
        {
            if (Raycast(ref cellIndex, from, to, mask, out var point, out var normal)) return to;
            var remaining = to - point;
            from = point;
            to = point + remaining - normal * Vector2.Dot(remaining, normal);
        }
        return from;
    }

    /// <summary>Finds the nearest edge that agents cannot cross.</summary>
    public bool FindClosestEdge(Vector3 point, int mask, out Vector3 nearest, out Vector2 normal)
    {
        float minSquaredDistance = float.PositiveInfinity;
        var found = point;
        Vector2 inward = default;
        foreach (var cell in Cells)
        {
            if ((cell.Area & mask) == 0 || Vector3.DistanceSquared(cell.Bounds.ClosestPoint(point), point) >= minSquaredDistance) continue;
            for (int i = 0; i < cell.Corners.Length; i++)
            {
                Vector3 a = cell.Corners[i], along = cell.GetNextCorner(i) - a;
                float length = along.Length();
                along /= length;
                // If the nearest point lies in an opening of the edge, the ends of the opening count instead.
                var (before, after) = FindClosedPoints(cell, i, length, Math.Clamp(Vector3.Dot(point - a, along), 0, length), mask);
                Consider(a + along * before, cell.Normals[i]);
                Consider(a + along * after, cell.Normals[i]);
            }
        }
        nearest = found;
        normal = inward;
        return minSquaredDistance < float.PositiveInfinity;

        void Consider(Vector3 candidate, Vector2 outward)
        {
            float distance = Vector3.DistanceSquared(candidate, point);
            if (!(distance < minSquaredDistance)) return;
            minSquaredDistance = distance;
            found = candidate;
            inward = -outward;
        }
    }

    /// <summary>Returns distances along the edge: the point itself where the edge is closed, otherwise both ends of the opening around it. An end is NaN if the edge is open up to its corner.</summary>
    (float before, float after) FindClosedPoints(Cell cell, int edge, float length, float distance, int mask)
    {
        float below = distance, above = distance;
        bool isOpen = false;
        var start = Flatten(cell.Corners[edge]);
        for (bool hasGrown = true; hasGrown;)
        {
            hasGrown = false;
            foreach (var portal in cell.Portals)
            {
                if (portal.Edge != edge || (Cells[portal.To].Area & mask) == 0) continue;
                float right = Vector2.Distance(portal.Right.Flat, start), left = Vector2.Distance(portal.Left.Flat, start);
                if (right > above + EdgeTolerance || left < below - EdgeTolerance) continue;
                isOpen = true;
                hasGrown |= right < below || left > above;
                below = MathF.Min(below, right);
                above = MathF.Max(above, left);
            }
        }
        if (!isOpen) return (distance, distance);
        if (below <= EdgeTolerance) below = float.NaN;
        if (above >= length - EdgeTolerance) above = float.NaN;
        return (below, above);
    }
}
