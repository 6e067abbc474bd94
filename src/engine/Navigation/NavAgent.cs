using System.Numerics;

namespace Engine;

/// <summary>Follows a path over the walkable ground: moves its node, only plans, or is moved by others.</summary>
public class NavAgent : Component
{
    /// <summary>From as far away an agent still finds its ground.</summary>
    const float SeatReach = 5;
    const float Arrival = 0.005f;
    const float CornerReach = 0.1f;
    /// <summary>This near to the end nobody turns any more.</summary>
    const float LastStep = 0.15f;
    const float PlanAgain = 0.25f;
    /// <summary>Metres a second at which a figure that was put beside or above its place settles there.</summary>
    const float Settling = 4;

    public float speed = 3.5f;
    public float angularSpeed = 360;
    public float acceleration = 8;
    public float stoppingDistance;
    public float radius = 0.3f;
    public float height = 2;
    public float baseOffset;
    public int areaMask = Navigation.AllAreas;
    /// <summary>Steps aside for others; those with a lower priority number go first.</summary>
    public bool avoidsOthers = true;
    public int priority = 50;
    /// <summary>Off: it only plans, and its owner tells it by <see cref="nextPosition"/> where it is.</summary>
    public bool movesNode = true;
    public bool turnsNode = true;
    public bool autoCrossLinks = true;

    readonly NavPath path = new();
    Vector3 wish;
    bool seated, arrived, stale;
    int cell = -1, version, plannedMask;
    float planned;
    /// <summary>What its node is away from the place on the ground.</summary>
    Vector3 aside;
    Vector3 written;
    NavLink crossing;
    Vector3 crossingTo;

    /// <summary>Where it stands on the ground, from above.</summary>
    internal Vector2 place;
    Vector2 before, stood;
    /// <summary>Seconds for which others have been in its way.</summary>
    internal float patience;
    internal Vector2 wanted;

    // ---- what it is asked for

    /// <summary>The place sought, or the nearest to it that can be reached; setting the same one again is free.</summary>
    public Vector3 destination
    {
        get => hasPath ? path.corners[^1] : node.Position;
        set => SetDestination(value);
    }

    /// <summary>False when there is no ground near the point, or none under the agent; then everything stays as it was.</summary>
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

    /// <summary>Puts it somewhere at once, without a path; false when there is no ground.</summary>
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

    /// <summary>Stands still and keeps its path.</summary>
    public bool isStopped { get; set; }

    // ---- what it tells

    public bool hasPath => path.corners.Count > 0;
    public IReadOnlyList<Vector3> corners => path.corners;
    public Vector3 steeringTarget => path.corners.Count > 1 ? path.corners[1] : hasPath ? path.corners[0] : node.Position;
    public Vector3 velocity { get; set; }
    /// <summary>What it would do if nobody were in its way.</summary>
    public Vector3 desiredVelocity { get; private set; }

    /// <summary>Length of what is left; exactly 0 on arrival.</summary>
    public float remainingDistance => !IsActiveAndEnabled || arrived ? 0 : path.Length;

    /// <summary>On the last stretch as seen from above: where two floors meet, the end may lie a step higher than one stands.</summary>
    float Left => path.corners.Count == 2 ? Vector2.Distance(place, NavGraph.Flat(path.corners[1])) : path.Length;

    public Vector3 nextPosition
    {
        get => !IsActiveAndEnabled || !Seat() ? node.Position : OnGround;
        set
        {
            if (!IsActiveAndEnabled || !Seat()) return;
            var to = NavGraph.Flat(value);
            // Near enough to be a step, it stays on its own floor.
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

    // ---- its frame

    /// <summary>Takes over what others did to it since the last frame, and what it then wants to do.</summary>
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
            // Between two ways of the same length one would change one's mind at each look.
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
        // Slow enough to come to rest exactly there.
        float pace = MathF.Min(speed, MathF.Sqrt(2 * acceleration * MathF.Max(left - stoppingDistance, 0)) + 0.05f);
        wanted = (NavGraph.Flat(path.corners[1]) - place).Normalized() * pace;
        desiredVelocity = new Vector3(wanted.X, 0, wanted.Y);
    }

    internal void Go(float seconds)
    {
        if (crossing != null || cell < 0) return;
        // Others may have pushed it back.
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
            // Feet go where the body looks: who looks elsewhere turns first.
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

    /// <summary>Pushed by somebody else's body.</summary>
    internal void GiveWay(Vector2 by) => place = Navigation.Ground.Slide(ref cell, place, place + by, areaMask);

    void Settle(float seconds)
    {
        if (aside != default)
        {
            // Sideways only on the way, so that who was put down beside the ground stays there until he walks.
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

    /// <summary>Who cuts a corner too soon scrapes along the wall.</summary>
    bool IsFree(Vector3 corner)
    {
        int at = cell;
        return Navigation.Ground.Walk(ref at, place, NavGraph.Flat(corner), areaMask, out _, out _);
    }

    /// <summary>Others may have pushed it on to where it sees what comes next.</summary>
    bool HasPassedBend => path.corners.Count > 2 && !EntersLink(1) && IsFree(path.corners[2]);

    void Pass()
    {
        path.corners.RemoveAt(1);
        for (int i = 0; i < path.links.Count; i++) path.links[i] = (path.links[i].corner - 1, path.links[i].link);
    }

    bool EntersLink(int corner) => path.links.Count > 0 && path.links[0].corner == corner && path.corners.Count > corner + 1;

    // ---- its place

    Vector3 Foot => Navigation.Ground.cells[cell].At(place);
    Vector3 OnGround => Foot + Axis.Up * baseOffset;

    /// <summary>Knows its place on the ground as it lies now; false when there is none near.</summary>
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
