using System.Numerics;

namespace Engine;

/// <summary>Finds the shortest path by A* over the visible parts of portals (Polyanya). The path is taut from the start and needs no smoothing afterwards.</summary>
sealed class PathSearch
{
    const float Epsilon = 1e-4f;
    const int Patience = 100_000;

    /// <summary>The part of a portal that is visible from a turning point, and the cell behind it.</summary>
    struct SearchNode
    {
        public Vector3 from;
        public float walked;
        public Vector2 right, left;
        /// <summary>The corners at both ends, where the path may turn. Null if the view ends before the corner.</summary>
        public Corner rightCorner, leftCorner;
        public int cell, behind, parent;
        public NavLink link;
        public bool arrived;
    }

    readonly List<SearchNode> views = [];
    readonly PriorityQueue<int, float> open = new();
    /// <summary>For each turning point, the length of the shortest path to it so far, and the turning point before it.</summary>
    readonly Dictionary<int, (float walked, Vector3 from)> shortest = [];
    /// <summary>Cells that are completely visible from a point on their own edge. Each is searched only once from there.</summary>
    readonly HashSet<(int cell, Vector3 from)> wide = [];
    readonly Queue<int> spreading = new();
    readonly List<int> spread = [];
    int[] seen = [];
    int search;
    NavGraph ground;
    Vector3 goal;
    Vector2 flatGoal;
    int goalCell, mask;

    /// <summary>Finds the path from a point in a cell to the destination, or to the nearest point that can be reached.</summary>
    public void Find(NavGraph ground, int start, Vector3 from, int end, Vector3 to, int mask, NavPath path)
    {
        this.ground = ground;
        this.mask = mask;
        path.Clear();
        path.complete = Reaches(start, end);
        if (!path.complete) (end, to) = NearestReached(to);
        goal = to;
        flatGoal = NavGraph.Flat(to);
        goalCell = end;
        // Rounding may hide all portals from a point. They are visible from the centre of the cell.
        if (Search(start, from, path) || Search(start, from, path, ground.cells[start].Middle)) return;
        path.corners.Add(from);
        path.complete = false;
    }

    bool Search(int start, Vector3 from, NavPath path, Vector3? via = null)
    {
        views.Clear();
        open.Clear();
        shortest.Clear();
        wide.Clear();
        if (via is not { } middle) Look(start, from, 0, -1);
        else
        {
            views.Add(new SearchNode { from = from, parent = -1 });
            Look(start, middle, Vector3.Distance(from, middle), 0);
        }
        while (views.Count < Patience && open.TryDequeue(out int next, out _))
        {
            if (views[next].arrived)
            {
                Trace(next, path);
                return true;
            }
            Expand(next);
        }
        return false;
    }

    bool Reaches(int start, int end)
    {
        if (seen.Length < ground.cells.Count) seen = new int[ground.cells.Count];
        search++;
        spread.Clear();
        Visit(start);
        while (spreading.TryDequeue(out int at))
        {
            if (at == end) break;
            var cell = ground.cells[at];
            foreach (var portal in cell.portals)
                if ((ground.cells[portal.To].area & mask) != 0) Visit(portal.To);
            foreach (int link in cell.links)
                if (CanCross(ground.crossings[link])) Visit(ground.crossings[link].Cell);
        }
        spreading.Clear();
        return seen[end] == search;

        void Visit(int cell)
        {
            if (seen[cell] == search) return;
            seen[cell] = search;
            spreading.Enqueue(cell);
            spread.Add(cell);
        }
    }

    bool CanCross(in NavGraph.DirectedLink crossing) => (crossing.Link.area & mask) != 0 && (ground.cells[crossing.Cell].area & mask) != 0;

    (int cell, Vector3 point) NearestReached(Vector3 to)
    {
        int nearest = spread[0];
        var point = to;
        float least = float.PositiveInfinity;
        foreach (int at in spread)
        {
            var on = ground.cells[at].ClosestPoint(to);
            float distance = Vector3.DistanceSquared(on, to);
            if (distance >= least) continue;
            least = distance;
            nearest = at;
            point = on;
        }
        return (nearest, point);
    }

    /// <summary>Starts in all directions from a point inside a cell, or from the end of a link.</summary>
    void Look(int cell, Vector3 from, float walked, int parent, NavLink link = null)
    {
        var here = new SearchNode { from = from, walked = walked, cell = cell, parent = parent, link = link };
        if (cell == goalCell) Arrive(here, from, walked, parent, link);
        foreach (var portal in ground.cells[cell].portals)
            Enter(portal, here with { right = portal.Right.flat, left = portal.Left.flat, rightCorner = portal.Right, leftCorner = portal.Left });
        foreach (int i in ground.cells[cell].links) Cross(ground.crossings[i], i, from, walked, parent, link);
    }

    /// <summary>Follows a link, and continues from its other end.</summary>
    void Cross(in NavGraph.DirectedLink crossing, int number, Vector3 from, float walked, int parent, NavLink link)
    {
        float there = walked + Vector3.Distance(from, crossing.From);
        if (!CanCross(crossing) || !IsShortest(-1 - number, there, from)) return;
        views.Add(new SearchNode { from = from, parent = parent, link = link });
        views.Add(new SearchNode { from = crossing.From, parent = views.Count - 1 });
        Look(crossing.Cell, crossing.To, there + Vector3.Distance(crossing.From, crossing.To), views.Count - 1, crossing.Link);
    }

    void Enter(in Portal portal, SearchNode view)
    {
        if ((ground.cells[portal.To].area & mask) == 0 || Vector2.DistanceSquared(view.right, view.left) < Epsilon * Epsilon) return;
        view.behind = view.cell;
        view.cell = portal.To;
        views.Add(view);
        open.Enqueue(views.Count - 1, view.walked + Heuristic(view));
    }

    /// <summary>The shortest length from the turning point through the portal to the destination, or to its mirror image if both lie on the same side.</summary>
    float Heuristic(in SearchNode view)
    {
        Vector2 from = NavGraph.Flat(view.from), along = view.left - view.right, to = flatGoal;
        float side = NavGraph.Cross(along, from - view.right), goalSide = NavGraph.Cross(along, to - view.right);
        if (MathF.Abs(side) < Epsilon * along.Length()) return Vector2.Distance(from, to);
        if (side * goalSide > 0) to -= 2 * goalSide / along.LengthSquared() * new Vector2(-along.Y, along.X);
        var way = to - from;
        if (NavGraph.Cross(view.right - from, way) < 0) return Vector2.Distance(from, view.right) + Vector2.Distance(view.right, to);
        if (NavGraph.Cross(way, view.left - from) < 0) return Vector2.Distance(from, view.left) + Vector2.Distance(view.left, to);
        return way.Length();
    }

    /// <summary>Another path of the same length adds nothing, unless it comes from the same turning point through another portal.</summary>
    bool IsShortest(int bend, float walked, Vector3 from)
    {
        if (shortest.TryGetValue(bend, out var best) && (best.from == from ? best.walked < walked - Epsilon : best.walked < walked + Epsilon)) return false;
        shortest[bend] = (walked, from);
        return true;
    }

    void Expand(int at)
    {
        var view = views[at];
        var from = NavGraph.Flat(view.from);
        Vector2 toRight = view.right - from, toLeft = view.left - from;
        if (NavGraph.Cross(toRight, toLeft) < Epsilon * Vector2.Distance(view.right, view.left))
        {
            // Nothing is visible through a portal that is seen edge-on, except from the portal itself: there, the whole cell is.
            bool rightIsNearer = toRight.LengthSquared() < toLeft.LengthSquared();
            if (Vector2.Dot(toRight, toLeft) <= 0 || (rightIsNearer ? toRight : toLeft).Length() < 2 * Epsilon)
            {
                if (wide.Add((view.cell, view.from))) Continue(view, view.from, view.walked, at, null, null);
            }
            else if ((rightIsNearer ? view.rightCorner : view.leftCorner) is { bends: true } end) Bend(view, end, at, null, null);
            return;
        }
        Continue(view, view.from, view.walked, at, toRight, toLeft);
        if (view.rightCorner is { bends: true }) Bend(view, view.rightCorner, at, null, toRight);
        if (view.leftCorner is { bends: true }) Bend(view, view.leftCorner, at, toLeft, null);
    }

    void Bend(in SearchNode view, Corner corner, int parent, Vector2? right, Vector2? left)
    {
        float walked = view.walked + Vector2.Distance(NavGraph.Flat(view.from), corner.flat);
        if (IsShortest(corner.number, walked, view.from)) Continue(view, corner.point, walked, parent, right, left, view.from);
    }

    /// <summary>Searches the cell behind a portal, between two lines of sight. Null means no limit on that side.</summary>
    void Continue(in SearchNode view, Vector3 from, float walked, int parent, Vector2? right, Vector2? left, Vector3? sight = null)
    {
        var eye = NavGraph.Flat(sight ?? from);
        if (view.cell == goalCell && Shows(flatGoal - eye, right, left)) Arrive(view, from, walked, parent, null);
        var cell = ground.cells[view.cell];
        foreach (var portal in cell.portals)
        {
            Vector2 a = portal.Right.flat, b = portal.Left.flat;
            float begin = 0, end = 1;
            if (right is { } r) Clip(a - eye, b - eye, r, 1, ref begin, ref end);
            if (left is { } l) Clip(a - eye, b - eye, l, -1, ref begin, ref end);
            if (begin >= end || portal.To == view.behind) continue;
            Enter(portal, new SearchNode
            {
                from = from, walked = walked, parent = parent, cell = view.cell,
                right = Vector2.Lerp(a, b, begin), left = Vector2.Lerp(a, b, end),
                rightCorner = begin == 0 ? portal.Right : null, leftCorner = end == 1 ? portal.Left : null,
            });
        }
        foreach (int i in cell.links)
        {
            var crossing = ground.crossings[i];
            if (Shows(NavGraph.Flat(crossing.From) - eye, right, left)) Cross(crossing, i, from, walked, parent, null);
        }
    }

    static bool Shows(Vector2 way, Vector2? right, Vector2? left) =>
        (right is not { } r || NavGraph.Cross(r, way) >= -Rounding(r, way)) && (left is not { } l || NavGraph.Cross(way, l) >= -Rounding(l, way));

    /// <summary>Tolerance that grows with distance: the line past a near corner is inexact further away.</summary>
    static float Rounding(Vector2 line, Vector2 way) => Epsilon * (line.Length() + way.Length());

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

    void Arrive(in SearchNode view, Vector3 from, float walked, int parent, NavLink link)
    {
        views.Add(view with { from = from, walked = walked, parent = parent, link = link, arrived = true });
        open.Enqueue(views.Count - 1, walked + Vector2.Distance(NavGraph.Flat(from), flatGoal));
    }

    void Trace(int at, NavPath path)
    {
        var corners = path.corners;
        corners.Add(goal);
        for (; at >= 0; at = views[at].parent)
        {
            var view = views[at];
            if (Vector3.DistanceSquared(corners[^1], view.from) > Epsilon * Epsilon) corners.Add(view.from);
            // The corners are still in reverse order: the link ends at this one and is entered at the next.
            if (view.link != null) path.links.Add((corners.Count, view.link));
        }
        corners.Reverse();
        path.links.Reverse();
        for (int i = 0; i < path.links.Count; i++) path.links[i] = (corners.Count - 1 - path.links[i].corner, path.links[i].link);
    }
}
