using System.Numerics;

namespace Engine;

/// <summary>The navigation mesh as it is now: flat convex cells, connected where their edges meet.</summary>
sealed class NavGraph
{
    /// <summary>In metres. Edges that are closer together than this are connected.</summary>
    const float Together = 0.01f;
    /// <summary>In metres. The highest step that agents take without a link.</summary>
    const float StepHeight = 0.3f;
    /// <summary>In metres. Corners that are closer together than this are the same.</summary>
    const float Epsilon = 0.002f;
    /// <summary>In metres. Points that are this close to an edge count as lying on it.</summary>
    const float Grazing = 1e-3f;
    /// <summary>In metres. How far from a point the cells around it are searched for the next one.</summary>
    const float FlatEnd = 0.05f;

    /// <summary>One direction of a link, with both ends on the navigation mesh.</summary>
    public readonly record struct DirectedLink(NavLink Link, Vector3 From, Vector3 To, int Cell);

    public readonly List<Cell> cells = [];
    public readonly List<DirectedLink> crossings = [];
    public readonly List<Corner> corners = [];
    readonly List<int> around = [];

    public static Vector2 Flat(Vector3 p) => new(p.X, p.Z);
    public static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    public NavGraph(List<NavMesh> meshes, List<NavObstacle> obstacles, List<NavLink> links)
    {
        foreach (var mesh in meshes) Lay(mesh, obstacles);
        Join();
        FindBends();
        foreach (var link in links) Span(link);
    }

    void Lay(NavMesh mesh, List<NavObstacle> obstacles)
    {
        var around = mesh.outline.Select(mesh.node.PointToWorld).ToList();
        var pieces = around.Count < 3 ? [] : Carving.ConvexPieces(around);
        if (pieces.Count == 0) Log.Warning($"{mesh}: the outline needs at least three corners that enclose an area");
        foreach (var obstacle in obstacles)
        {
            var hole = obstacle.Hole();
            var left = new List<List<Vector3>>();
            foreach (var piece in pieces) Carving.Subtract(piece, hole, obstacle, left);
            pieces = left;
        }
        foreach (var piece in pieces) cells.Add(new Cell(piece, mesh.area));
    }

    void Join()
    {
        var portals = new List<Portal>[cells.Count];
        for (int i = 0; i < cells.Count; i++) portals[i] = [];
        for (int i = 0; i < cells.Count; i++)
            for (int j = i + 1; j < cells.Count; j++)
                if (Near(cells[i].bounds, cells[j].bounds)) Join(i, j, portals);
        for (int i = 0; i < cells.Count; i++) cells[i].portals = [.. portals[i]];
    }

    static bool Near(in Bounds a, in Bounds b)
    {
        var gap = Vector3.Abs(a.Center - b.Center) - a.Extents - b.Extents;
        return gap.X < Together && gap.Z < Together && gap.Y < StepHeight;
    }

    void Join(int i, int j, List<Portal>[] portals)
    {
        Cell one = cells[i], other = cells[j];
        for (int e = 0; e < one.corners.Length; e++)
            for (int f = 0; f < other.corners.Length; f++)
            {
                if (Vector2.Dot(one.normals[e], other.normals[f]) > -0.999f) continue;
                Vector3 a = one.corners[e], b = one.Next(e);
                Vector2 from = Flat(a), along = Flat(b) - from;
                float length = along.Length();
                along /= length;
                Vector2 c = Flat(other.corners[f]) - from, d = Flat(other.Next(f)) - from;
                if (MathF.Abs(Vector2.Dot(c, one.normals[e])) > Together || MathF.Abs(Vector2.Dot(d, one.normals[e])) > Together) continue;
                // The edges of neighbouring cells run in opposite directions.
                float begin = MathF.Max(0, Vector2.Dot(d, along)), end = MathF.Min(length, Vector2.Dot(c, along));
                if (end - begin < Epsilon) continue;
                Vector3 right = Vector3.Lerp(a, b, begin / length), left = Vector3.Lerp(a, b, end / length);
                if (MathF.Abs(right.Y - other.HeightAt(Flat(right))) > StepHeight || MathF.Abs(left.Y - other.HeightAt(Flat(left))) > StepHeight) continue;
                Corner r = CornerAt(right), l = CornerAt(left);
                portals[i].Add(new Portal(j, e, r, l));
                portals[j].Add(new Portal(i, f, l, r));
            }
    }

    Corner CornerAt(Vector3 point)
    {
        foreach (var corner in corners)
            if (Vector3.DistanceSquared(corner.point, point) < Epsilon * Epsilon) return corner;
        var made = new Corner(point, corners.Count);
        corners.Add(made);
        return made;
    }

    /// <summary>Finds the corners where paths can turn: only where the mesh ends or its area changes, never in the middle of it.</summary>
    void FindBends()
    {
        const int looks = 12;
        const float near = 0.03f;
        var around = new List<Cell>();
        foreach (var corner in corners)
        {
            around.Clear();
            foreach (var cell in cells)
                if (Near(cell.bounds, new Bounds(corner.point, default)) && cell.Beyond(corner.flat) < near) around.Add(cell);
            corner.bends = around.Exists(c => c.area != around[0].area);
            for (int i = 0; i < looks && !corner.bends; i++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.3f) / looks);
                var look = corner.flat + new Vector2(cos, sin) * near;
                corner.bends = !around.Exists(c => c.Beyond(look) < Epsilon);
            }
        }
    }

    void Span(NavLink link)
    {
        if (!link.start.Exists() || !link.end.Exists()) return;
        int start = Nearest(link.start.Position, 2, Navigation.AllAreas, out var from), end = Nearest(link.end.Position, 2, Navigation.AllAreas, out var to);
        if (start < 0 || end < 0)
        {
            Log.Warning($"{link}: one of its ends is too far from the navigation mesh");
            return;
        }
        Add(from, to, start, end);
        if (link.bothWays) Add(to, from, end, start);

        void Add(Vector3 a, Vector3 b, int at, int into)
        {
            cells[at].links.Add(crossings.Count);
            crossings.Add(new DirectedLink(link, a, b, into));
        }
    }

    /// <summary>Returns the cell with the nearest point in space, or -1.</summary>
    public int Nearest(Vector3 point, float distance, int mask, out Vector3 nearest)
    {
        int found = -1;
        float least = distance * distance;
        nearest = point;
        for (int i = 0; i < cells.Count; i++)
        {
            var cell = cells[i];
            if ((cell.area & mask) == 0 || Vector3.DistanceSquared(cell.bounds.ClosestPoint(point), point) > least) continue;
            var on = cell.ClosestPoint(point);
            float d = Vector3.DistanceSquared(on, point);
            if (d > least || found >= 0 && d == least) continue;
            least = d;
            found = i;
            nearest = on;
        }
        return found;
    }

    /// <summary>Walks straight across the mesh. Returns false if an edge is in the way: the result is then a point on it, with the normal that points back into the cell.</summary>
    public bool Walk(ref int at, Vector2 from, Vector2 to, int mask, out Vector2 point, out Vector2 normal)
    {
        var way = to - from;
        float gone = 0;
        int before = -1;
        point = to;
        normal = default;
        for (int steps = 0; steps < 1000; steps++)
        {
            var cell = cells[at];
            float leaves = 1;
            int edge = -1;
            for (int i = 0; i < cell.corners.Length; i++)
            {
                var n = cell.normals[i];
                var corner = Flat(cell.corners[i]);
                float speed = Vector2.Dot(way, n);
                if (speed <= 0 || Vector2.Dot(to - corner, n) < Grazing) continue;
                float time = Vector2.Dot(corner - from, n) / speed;
                if (edge >= 0 && time >= leaves) continue;
                leaves = time;
                edge = i;
            }
            if (edge < 0)
            {
                // Beyond a sharp corner, a point may be close to both edges and still far from the cell.
                if (cell.Away(to) < 2 * Grazing) return true;
                int behind = Past(at, to, mask);
                if (behind >= 0)
                {
                    at = behind;
                    return true;
                }
                point = Flat(cell.ClosestPoint(cell.At(to)));
                normal = (point - to).Normalized();
                return false;
            }
            gone = MathF.Max(gone, leaves);
            point = from + way * MathF.Min(gone, 1);
            int next = Through(cell, edge, point, before, mask);
            if (next < 0) next = Past(at, point + way.Normalized() * (2 * Grazing), mask);
            if (next < 0)
            {
                // Move back onto the edge: an agent that stands slightly beyond it would be stopped again at every step.
                normal = -cell.normals[edge];
                point += normal * MathF.Max(0, Vector2.Dot(Flat(cell.corners[edge]) - point, normal));
                return false;
            }
            before = at;
            at = next;
            point = to;
        }
        return false;
    }

    int Through(Cell cell, int edge, Vector2 point, int before, int mask)
    {
        foreach (var portal in cell.portals)
        {
            if (portal.Edge != edge || (cells[portal.To].area & mask) == 0 || portal.To == before) continue;
            Vector2 right = portal.Right.flat, along = portal.Left.flat - right;
            float length = along.Length(), place = Vector2.Dot(point - right, along) / length;
            if (place >= -Grazing && place <= length + Grazing) return portal.To;
        }
        return -1;
    }

    /// <summary>Where cells meet in one point or line, rounding can make a straight line miss the portal between them. This finds the next cell by its position, among those around the point. Returns -1 if there is none.</summary>
    int Past(int at, Vector2 place, int mask)
    {
        around.Clear();
        around.Add(at);
        for (int i = 0; i < around.Count; i++)
            foreach (var portal in cells[around[i]].portals)
            {
                var next = cells[portal.To];
                if ((next.area & mask) == 0 || around.Contains(portal.To) || next.Away(place) > FlatEnd) continue;
                if (next.Away(place) < Grazing) return portal.To;
                around.Add(portal.To);
            }
        return -1;
    }

    /// <summary>Walks towards a point and slides along the edges in between. Returns where this ends.</summary>
    public Vector2 Slide(ref int at, Vector2 from, Vector2 to, int mask)
    {
        for (int tries = 0; tries < 4; tries++)
        {
            if (Walk(ref at, from, to, mask, out var point, out var normal)) return to;
            var rest = to - point;
            from = point;
            to = point + rest - normal * Vector2.Dot(rest, normal);
        }
        return from;
    }

    /// <summary>Finds the nearest edge that agents cannot cross.</summary>
    public bool ClosestEdge(Vector3 point, int mask, out Vector3 nearest, out Vector2 normal)
    {
        float least = float.PositiveInfinity;
        var found = point;
        Vector2 inward = default;
        foreach (var cell in cells)
        {
            if ((cell.area & mask) == 0 || Vector3.DistanceSquared(cell.bounds.ClosestPoint(point), point) >= least) continue;
            for (int i = 0; i < cell.corners.Length; i++)
            {
                Vector3 a = cell.corners[i], along = cell.Next(i) - a;
                float length = along.Length();
                along /= length;
                // If the nearest point lies in an opening of the edge, the ends of the opening count instead.
                var (before, behind) = Shut(cell, i, length, Math.Clamp(Vector3.Dot(point - a, along), 0, length), mask);
                Consider(a + along * before, cell.normals[i]);
                Consider(a + along * behind, cell.normals[i]);
            }
        }
        nearest = found;
        normal = inward;
        return least < float.PositiveInfinity;

        void Consider(Vector3 on, Vector2 outward)
        {
            float distance = Vector3.DistanceSquared(on, point);
            if (!(distance < least)) return;
            least = distance;
            found = on;
            inward = -outward;
        }
    }

    /// <summary>Returns distances along the edge: the point itself where the edge is closed, otherwise both ends of the opening around it. An end is NaN if the edge is open up to its corner.</summary>
    (float before, float behind) Shut(Cell cell, int edge, float length, float at, int mask)
    {
        float below = at, above = at;
        bool open = false;
        var start = Flat(cell.corners[edge]);
        for (bool grown = true; grown;)
        {
            grown = false;
            foreach (var portal in cell.portals)
            {
                if (portal.Edge != edge || (cells[portal.To].area & mask) == 0) continue;
                float right = Vector2.Distance(portal.Right.flat, start), left = Vector2.Distance(portal.Left.flat, start);
                if (right > above + Together || left < below - Together) continue;
                open = true;
                grown |= right < below || left > above;
                below = MathF.Min(below, right);
                above = MathF.Max(above, left);
            }
        }
        if (!open) return (at, at);
        if (below <= Together) below = float.NaN;
        if (above >= length - Together) above = float.NaN;
        return (below, above);
    }
}
