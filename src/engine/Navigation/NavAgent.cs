using System.Numerics;

namespace Engine;

/// <summary>Follows a path on the navigation mesh. It moves its node itself, or only plans while its owner moves it.</summary>
public class NavAgent : Component
{
    /// <summary>In metres. Agents further away from the navigation mesh than this are not on it.</summary>
    const float SeatReach = 5;
    /// <summary>In metres. The agent has arrived when it is this close to its destination.</summary>
    const float Arrival = 0.005f;
    /// <summary>In metres. The agent has reached a corner when it is this close to it.</summary>
    const float CornerReach = 0.1f;
    /// <summary>In metres. The agent no longer turns when it is this close to its destination.</summary>
    const float LastStep = 0.15f;
    /// <summary>In seconds. How often the agent checks whether its path is still good.</summary>
    const float PlanAgain = 0.25f;
    /// <summary>In metres per second. Speed at which an agent that was placed above or below the navigation mesh approaches its height.</summary>
    const float Settling = 4;

    public float speed = 3.5f;
    public float angularSpeed = 360;
    public float acceleration = 8;
    public float stoppingDistance;
    public float radius = 0.3f;
    public float height = 2;
    public float baseOffset;
    public int areaMask = Navigation.AllAreas;
    /// <summary>Evades other agents. Those with a lower <see cref="priority"/> number go first.</summary>
    public bool avoidsOthers = true;
    public int priority = 50;
    /// <summary>If false, the agent only plans, and its owner reports its position by setting <see cref="nextPosition"/>.</summary>
    public bool movesNode = true;
    public bool turnsNode = true;
    public bool autoCrossLinks = true;

    readonly NavPath path = new();
    Vector3 wish;
    bool seated, arrived, stale;
    int cell = -1, version, plannedMask;
    float planned;
    /// <summary>Offset of the node from its position on the navigation mesh.</summary>
    Vector3 aside;
    Vector3 written;
    NavLink crossing;
    Vector3 crossingTo;

    /// <summary>Position on the navigation mesh, as seen from above.</summary>
    internal Vector2 place;
    Vector2 before, stood;
    /// <summary>How long other agents have blocked this one: 0 to 2 seconds. Decreases while it can move.</summary>
    internal float patience;
    internal Vector2 wanted;

    // ---- destination

    /// <summary>The destination, or the nearest point to it that can be reached. Setting the same destination again costs nothing.</summary>
    public Vector3 destination
    {
        get => hasPath ? path.corners[^1] : node.Position;
        set => SetDestination(value);
    }

    /// <summary>Returns false if the navigation mesh is too far from the point or from the agent. The previous path then stays.</summary>
    public bool SetDestination(Vector3 point)
    {
        if (!IsActiveAndEnabled || !Seat()) return false;
        if (hasPath && !stale && Vector3.DistanceSquared(point, wish) < 1e-8f && plannedMask == areaMask && !(arrived && Away())) return true;
        int end = Navigation.Ground.Nearest(point, MathF.Max(Navigation.Reach, height), areaMask, out var last);
        if (end < 0) return false;
        wish = point;
        Plan(end, last);
        return true;

        bool Away() => Vector2.Distance(place, NavGraph.Flat(path.corners[^1])) > MathF.Max(stoppingDistance, Arrival) * 2;
    }

    public void ClearPath()
    {
        path.Clear();
        arrived = stale = false;
        crossing = null;
    }

    /// <summary>Places the agent at a point, without a path. Returns false if the navigation mesh is too far away.</summary>
    public bool Warp(Vector3 point)
    {
        ClearPath();
        velocity = default;
        node.Position = point;
        seated = false;
        if (!IsActiveAndEnabled || !Seat()) return false;
        aside = default;
        Write();
        return true;
    }

    /// <summary>Makes the agent stop and keep its path.</summary>
    public bool isStopped { get; set; }

    // ---- state

    public bool hasPath => path.corners.Count > 0;
    public IReadOnlyList<Vector3> corners => path.corners;
    public Vector3 steeringTarget => path.corners.Count > 1 ? path.corners[1] : hasPath ? path.corners[0] : node.Position;
    public Vector3 velocity { get; set; }
    /// <summary>The velocity that it would have without other agents.</summary>
    public Vector3 desiredVelocity { get; private set; }

    /// <summary>Length of the remaining path; exactly 0 after arrival.</summary>
    public float remainingDistance => !IsActiveAndEnabled || arrived ? 0 : path.Length;

    /// <summary>The remaining path. Its last section is measured as seen from above: where two floors meet, the destination may lie a step higher than the agent.</summary>
    float Left => path.corners.Count == 2 ? Vector2.Distance(place, NavGraph.Flat(path.corners[1])) : path.Length;

    public Vector3 nextPosition
    {
        get => !IsActiveAndEnabled || !Seat() ? node.Position : OnGround;
        set
        {
            if (!IsActiveAndEnabled || !Seat()) return;
            var to = NavGraph.Flat(value);
            // A small change of position keeps the agent on its own floor.
            if (Vector2.Distance(place, to) < 1 && MathF.Abs(value.Y - OnGround.Y) < 1) place = Navigation.Ground.Slide(ref cell, place, to, Navigation.AllAreas);
            else if (Navigation.Ground.Nearest(value, SeatReach, Navigation.AllAreas, out var on) is >= 0 and var found)
            {
                cell = found;
                place = NavGraph.Flat(on);
                stale = true;
            }
            if (movesNode) Write();
            else
            {
                written = OnGround;
                if (hasPath) path.corners[0] = Foot;
            }
        }
    }

    // ---- links

    public bool isOnLink => crossing != null;
    public NavLink link => crossing;

    public void CompleteLink()
    {
        if (crossing == null) return;
        crossing = null;
        cell = Navigation.Ground.Nearest(crossingTo, SeatReach, Navigation.AllAreas, out var on);
        place = NavGraph.Flat(on);
        aside = node.Position - OnGround;
        written = node.Position;
        stale = true;
    }

    void Enter(NavLink link)
    {
        crossing = link;
        crossingTo = path.corners[1];
    }

    void Cross(float seconds)
    {
        if (!autoCrossLinks) return;
        var to = crossingTo + Axis.Up * baseOffset;
        float step = speed * seconds, left = Vector3.Distance(node.Position, to);
        if (movesNode) node.Position = left <= step ? to : node.Position + (to - node.Position) / left * step;
        if (left <= step || !movesNode) CompleteLink();
    }

    // ---- update

    /// <summary>Adopts what other code has changed since the last frame, and chooses the velocity for this one.</summary>
    internal void Want(float seconds)
    {
        wanted = default;
        desiredVelocity = default;
        if (crossing != null)
        {
            Cross(seconds);
            return;
        }
        if (!Seat()) return;
        if (!hasPath || arrived) return;
        planned += seconds;
        if (stale || plannedMask != areaMask) PlanOn();
        else if (planned > PlanAgain)
        {
            // Keep the path while its next corner is reachable: with two paths of the same length, the agent would alternate between them.
            if (movesNode && path.corners.Count > 1 && IsFree(path.corners[1]) && !HasPassedBend) planned = 0;
            else PlanOn();
        }
        if (!hasPath) return;
        path.corners[0] = Foot;
        while (path.corners.Count > 2 && Vector2.Distance(place, NavGraph.Flat(path.corners[1])) < CornerReach && HasPassedBend) Pass();
        if (EntersLink(0) || EntersLink(1) && Vector2.Distance(place, NavGraph.Flat(path.corners[1])) < CornerReach)
        {
            if (!EntersLink(0)) Pass();
            Enter(path.links[0].link);
            return;
        }
        float left = Left;
        if (movesNode && left <= MathF.Max(stoppingDistance, Arrival))
        {
            Arrive();
            return;
        }
        if (isStopped || path.corners.Count < 2) return;
        // Brake early enough to stop exactly at the destination.
        float pace = MathF.Min(speed, MathF.Sqrt(2 * acceleration * MathF.Max(left - stoppingDistance, 0)) + 0.05f);
        wanted = (NavGraph.Flat(path.corners[1]) - place).Normalized() * pace;
        desiredVelocity = new Vector3(wanted.X, 0, wanted.Y);
    }

    internal void Go(float seconds)
    {
        if (crossing != null || cell < 0) return;
        // Other agents may have pushed this one back.
        bool held = wanted.Length() > 0.3f && Vector2.Distance(place, stood) < wanted.Length() / 2 * seconds;
        stood = place;
        if (movesNode)
        {
            before = place;
            Step(seconds);
        }
        var went = (place - before) / seconds;
        velocity = new Vector3(went.X, 0, went.Y);
        before = place;
        patience = Math.Clamp(patience + (held ? seconds : -seconds / 2), 0, 2);
        if (movesNode) Settle(seconds);
    }

    void Step(float seconds)
    {
        float pace = wanted.Length(), now = NavGraph.Flat(velocity).Length();
        if (pace == 0 && now == 0) return;
        var way = pace > 0 ? wanted / pace : NavGraph.Flat(velocity) / now;
        float left = hasPath && !arrived ? Left : float.PositiveInfinity;
        if (turnsNode && pace > 0 && left > LastStep)
        {
            // Agents walk in the direction that they face. They slow down until they have turned towards their path.
            var turn = Rotations.LookRotation(new Vector3(way.X, 0, way.Y)) ?? node.Rotation;
            node.Rotation = Rotations.RotateTowards(node.Rotation, turn, angularSpeed * seconds);
            var looks = NavGraph.Flat(node.Forward).Normalized();
            pace *= Math.Clamp(Vector2.Dot(looks, way), 0, 1);
            way = looks;
        }
        now = now < pace ? MathF.Min(pace, now + acceleration * seconds) : MathF.Max(pace, now - 2 * acceleration * seconds);
        if (left <= now * seconds && path.corners.Count == 2) way = (NavGraph.Flat(path.corners[1]) - place) / MathF.Max(now * seconds, 1e-6f);
        place = Navigation.Ground.Slide(ref cell, place, place + way * now * seconds, areaMask);
    }

    /// <summary>Moves the agent aside for another one.</summary>
    internal void GiveWay(Vector2 by) => place = Navigation.Ground.Slide(ref cell, place, place + by, areaMask);

    void Settle(float seconds)
    {
        if (aside != default)
        {
            // The offset to the side shrinks only while the agent walks, so that a character that was placed beside the navigation mesh stays there until then.
            float height = aside.Y - Math.Clamp(aside.Y, -Settling * seconds, Settling * seconds);
            var flat = NavGraph.Flat(aside);
            float away = flat.Length(), step = NavGraph.Flat(velocity).Length() * seconds;
            flat = away <= step ? default : flat * (1 - step / away);
            aside = new Vector3(flat.X, height, flat.Y);
        }
        Write();
    }

    void Arrive()
    {
        arrived = true;
        velocity = default;
        path.corners[0] = path.corners[^1];
        path.corners.RemoveRange(1, path.corners.Count - 1);
    }

    /// <summary>Whether the agent can walk straight to a point. Cutting a corner too early would make it scrape along the wall.</summary>
    bool IsFree(Vector3 corner)
    {
        int at = cell;
        return Navigation.Ground.Walk(ref at, place, NavGraph.Flat(corner), areaMask, out _, out _);
    }

    /// <summary>Whether the agent can already walk to the corner after the next. Other agents may have pushed it there.</summary>
    bool HasPassedBend => path.corners.Count > 2 && !EntersLink(1) && IsFree(path.corners[2]);

    void Pass()
    {
        path.corners.RemoveAt(1);
        for (int i = 0; i < path.links.Count; i++) path.links[i] = (path.links[i].corner - 1, path.links[i].link);
    }

    bool EntersLink(int corner) => path.links.Count > 0 && path.links[0].corner == corner && path.corners.Count > corner + 1;

    // ---- position

    Vector3 Foot => Navigation.Ground.cells[cell].At(place);
    Vector3 OnGround => Foot + Axis.Up * baseOffset;

    /// <summary>Updates the position on the navigation mesh if the node or the mesh has changed. Returns false if the mesh is too far away.</summary>
    bool Seat()
    {
        var ground = Navigation.Ground;
        bool carried = movesNode && Vector3.DistanceSquared(node.Position, written) > 1e-9f;
        if (seated && !carried && version == Navigation.Version) return cell >= 0;
        if (crossing != null) return cell >= 0;
        var from = seated && !carried ? new Vector3(place.X, written.Y, place.Y) : node.Position;
        cell = ground.Nearest(from - Axis.Up * baseOffset, SeatReach, Navigation.AllAreas, out var on);
        seated = true;
        version = Navigation.Version;
        written = node.Position;
        stale = true;
        if (cell < 0) return false;
        place = NavGraph.Flat(on);
        aside = node.Position - OnGround;
        return true;
    }

    void Write()
    {
        var at = OnGround + aside;
        if (Vector3.DistanceSquared(at, node.Position) > 1e-10f) node.Position = at;
        written = node.Position;
    }

    void PlanOn()
    {
        int end = Navigation.Ground.Nearest(wish, MathF.Max(Navigation.Reach, height), areaMask, out var last);
        if (end < 0) ClearPath();
        else Plan(end, last);
    }

    void Plan(int end, Vector3 last)
    {
        plannedMask = areaMask;
        planned = 0;
        arrived = stale = false;
        Navigation.FindPath(cell, Foot, end, last, areaMask, path);
        if (path.Length <= MathF.Max(stoppingDistance, Arrival) && movesNode) Arrive();
    }

    protected internal override void OnActivated()
    {
        seated = false;
        velocity = default;
        patience = 0;
        ClearPath();
        Navigation.Add(this);
    }

    protected internal override void OnDeactivated()
    {
        ClearPath();
        velocity = desiredVelocity = default;
        Navigation.Remove(this);
    }
}
