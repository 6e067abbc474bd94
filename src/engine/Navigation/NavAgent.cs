using System.Numerics;

namespace Engine;

/// <summary>Follows a path on the navigation mesh. It moves its node itself, or only plans while its owner moves it.</summary>
public class NavAgent : Component
{
    /// <summary>In metres. Agents further away from the navigation mesh than this are not on it.</summary>
    const float GroundSearchDistance = 5;
    /// <summary>In metres. Used instead of a <see cref="stoppingDistance"/> that is smaller.</summary>
    const float ArrivalDistance = 0.005f;
    /// <summary>In metres. The agent can turn at a corner or enter a link when it is this close.</summary>
    const float CornerDistance = 0.1f;
    /// <summary>In metres. The agent no longer turns when it is this close to its destination.</summary>
    const float NoTurnDistance = 0.15f;
    /// <summary>In seconds. How often the agent checks whether its path is still good.</summary>
    const float ReplanInterval = 0.25f;
    /// <summary>In metres per second. Speed at which an agent that was placed above or below the navigation mesh approaches its height.</summary>
    const float SettlingSpeed = 4;

    public float speed = 3.5f;
    public float angularSpeed = 360;
    public float acceleration = 8;
    public float stoppingDistance;
    public float radius = 0.3f;
    public float height = 2;
    public float baseOffset;
    public int areaMask = Navigation.AllAreas;
    /// <summary>Keeps away from other agents. Those with a lower <see cref="priority"/> number go first.</summary>
    public bool avoidsOthers = true;
    public int priority = 50;
    /// <summary>If false, the agent only plans, and its owner can report its position by setting <see cref="nextPosition"/>.</summary>
    public bool movesNode = true;
    public bool turnsNode = true;
    public bool autoCrossLinks = true;

    readonly NavPath path = new();
    Vector3 requestedDestination;
    bool isLocated, hasArrived, isPathOutdated;
    int cell = -1, meshVersion, plannedMask;
    float timeSincePlanning;
    /// <summary>Offset of the node from <see cref="NodePositionOnGround"/>.</summary>
    Vector3 groundOffset;
    Vector3 lastNodePosition;
    NavLink currentLink;
    Vector3 linkEnd;

    /// <summary>Position on the navigation mesh, as seen from above.</summary>
    internal Vector2 groundPosition;
    Vector2 movementStart, lastFramePosition;
    /// <summary>For how many seconds the agent has been much slower than it wants to be: 0 to 2. Otherwise, the number decreases, half as fast.</summary>
    internal float blockedDuration;
    internal Vector2 wantedVelocity;

    // ---- destination

    /// <summary>The end of the path, or the node's position without one. Setting the same destination again keeps a path that is still valid.</summary>
    public Vector3 destination
    {
        get => HasPath ? path.Corners[^1] : node.Position;
        set => SetDestination(value);
    }

    /// <summary>Returns false if the agent is not active, if the navigation mesh is too far from it, or if the areas that it may enter are too far from the point. The previous path then stays.</summary>
    public bool SetDestination(Vector3 point)
    {
        if (!IsActiveAndEnabled || !UpdateGroundPosition()) return false;
        if (HasPath && !isPathOutdated && Vector3.DistanceSquared(point, requestedDestination) < 1e-8f && plannedMask == areaMask && !(hasArrived && HasLeftDestination())) return true;
        int end = Navigation.Graph.FindNearestCell(point, MathF.Max(Navigation.MaxGroundDistance, height), areaMask, out var endPoint);
        if (end < 0) return false;
        requestedDestination = point;
        Plan(end, endPoint);
        return true;

        bool HasLeftDestination() => Vector2.Distance(groundPosition, NavGraph.Flatten(path.Corners[^1])) > MathF.Max(stoppingDistance, ArrivalDistance) * 2;
    }

    public void ClearPath()
    {
        path.Clear();
        hasArrived = isPathOutdated = false;
        currentLink = null;
    }

    /// <summary>Places the agent on the ground nearest to a point, without a path. If the agent is not active, or the navigation mesh is too far away, places it at the point itself and returns false.</summary>
    public bool Warp(Vector3 point)
    {
        ClearPath();
        velocity = default;
        node.Position = point;
        isLocated = false;
        if (!IsActiveAndEnabled || !UpdateGroundPosition()) return false;
        groundOffset = default;
        UpdateNode();
        return true;
    }

    /// <summary>Makes the agent stop and keep its path, except on a link.</summary>
    public bool isStopped { get; set; }

    // ---- state

    public bool HasPath => path.Corners.Count > 0;
    public IReadOnlyList<Vector3> Corners => path.Corners;
    public Vector3 SteeringTarget => path.Corners.Count > 1 ? path.Corners[1] : HasPath ? path.Corners[0] : node.Position;
    public Vector3 velocity { get; set; }
    /// <summary>The velocity that the agent wants, before it evades others.</summary>
    public Vector3 DesiredVelocity { get; private set; }

    /// <summary>Length of the remaining path; exactly 0 after arrival.</summary>
    public float RemainingDistance => !IsActiveAndEnabled || hasArrived ? 0 : path.Length;

    /// <summary>Length of the remaining path. The last section is measured as seen from above when the agent has reached it: where two floors meet, the destination may lie a step higher than the agent.</summary>
    float RemainingHorizontally => path.Corners.Count == 2 ? Vector2.Distance(groundPosition, NavGraph.Flatten(path.Corners[1])) : path.Length;

    public Vector3 nextPosition
    {
        get => !IsActiveAndEnabled || !UpdateGroundPosition() ? node.Position : NodePositionOnGround;
        set
        {
            if (!IsActiveAndEnabled || !UpdateGroundPosition()) return;
            var newGroundPosition = NavGraph.Flatten(value);
            // A small change of position keeps the agent on its own floor.
            if (Vector2.Distance(groundPosition, newGroundPosition) < 1 && MathF.Abs(value.Y - NodePositionOnGround.Y) < 1) groundPosition = Navigation.Graph.Slide(ref cell, groundPosition, newGroundPosition, Navigation.AllAreas);
            else if (Navigation.Graph.FindNearestCell(value, GroundSearchDistance, Navigation.AllAreas, out var nearest) is >= 0 and var found)
            {
                cell = found;
                groundPosition = NavGraph.Flatten(nearest);
                isPathOutdated = true;
            }
            if (movesNode) UpdateNode();
            else
            {
                lastNodePosition = NodePositionOnGround;
                if (HasPath) path.Corners[0] = GroundPoint;
            }
        }
    }

    // ---- links

    public bool IsOnLink => currentLink != null;
    public NavLink Link => currentLink;

    public void CompleteLink()
    {
        if (currentLink == null) return;
        currentLink = null;
        cell = Navigation.Graph.FindNearestCell(linkEnd, GroundSearchDistance, Navigation.AllAreas, out var nearest);
        groundPosition = NavGraph.Flatten(nearest);
        groundOffset = node.Position - NodePositionOnGround;
        lastNodePosition = node.Position;
        isPathOutdated = true;
    }

    void EnterLink(NavLink link)
    {
        currentLink = link;
        linkEnd = path.Corners[1];
    }

    void CrossLink(float seconds)
    {
        if (!autoCrossLinks) return;
        var endPosition = linkEnd + Axis.Up * baseOffset;
        float step = speed * seconds, remaining = Vector3.Distance(node.Position, endPosition);
        if (movesNode) node.Position = remaining <= step ? endPosition : node.Position + (endPosition - node.Position) / remaining * step;
        if (remaining <= step || !movesNode) CompleteLink();
    }

    // ---- update

    /// <summary>Adopts what other code has changed since the last frame, and chooses the velocity for this one.</summary>
    internal void ChooseVelocity(float seconds)
    {
        wantedVelocity = default;
        DesiredVelocity = default;
        if (currentLink != null)
        {
            CrossLink(seconds);
            return;
        }
        if (!UpdateGroundPosition()) return;
        if (!HasPath || hasArrived) return;
        timeSincePlanning += seconds;
        if (isPathOutdated || plannedMask != areaMask) Replan();
        else if (timeSincePlanning > ReplanInterval)
        {
            // Keep the path while its next corner is reachable: with two paths of the same length, the agent would alternate between them.
            if (movesNode && path.Corners.Count > 1 && CanWalkStraightTo(path.Corners[1]) && !HasPassedCorner) timeSincePlanning = 0;
            else Replan();
        }
        if (!HasPath) return;
        path.Corners[0] = GroundPoint;
        while (path.Corners.Count > 2 && Vector2.Distance(groundPosition, NavGraph.Flatten(path.Corners[1])) < CornerDistance && HasPassedCorner) RemovePassedCorner();
        if (IsLinkEntrance(0) || IsLinkEntrance(1) && Vector2.Distance(groundPosition, NavGraph.Flatten(path.Corners[1])) < CornerDistance)
        {
            if (!IsLinkEntrance(0)) RemovePassedCorner();
            EnterLink(path.links[0].link);
            return;
        }
        float remaining = RemainingHorizontally;
        if (movesNode && remaining <= MathF.Max(stoppingDistance, ArrivalDistance))
        {
            Arrive();
            return;
        }
        if (isStopped || path.Corners.Count < 2) return;
        // Brake early enough to stop at the destination, or at the stopping distance before it.
        float targetSpeed = MathF.Min(speed, MathF.Sqrt(2 * acceleration * MathF.Max(remaining - stoppingDistance, 0)) + 0.05f);
        wantedVelocity = (NavGraph.Flatten(path.Corners[1]) - groundPosition).Normalized() * targetSpeed;
        DesiredVelocity = new Vector3(wantedVelocity.X, 0, wantedVelocity.Y);
    }

    internal void Move(float seconds)
    {
        if (currentLink != null || cell < 0) return;
        // Other agents may have pushed this agent back.
        bool isBlocked = wantedVelocity.Length() > 0.3f && Vector2.Distance(groundPosition, lastFramePosition) < wantedVelocity.Length() / 2 * seconds;
        lastFramePosition = groundPosition;
        if (movesNode)
        {
            movementStart = groundPosition;
            Walk(seconds);
        }
        var flatVelocity = (groundPosition - movementStart) / seconds;
        velocity = new Vector3(flatVelocity.X, 0, flatVelocity.Y);
        movementStart = groundPosition;
        blockedDuration = Math.Clamp(blockedDuration + (isBlocked ? seconds : -seconds / 2), 0, 2);
        if (movesNode) SettleOnGround(seconds);
    }

    void Walk(float seconds)
    {
        float wantedSpeed = wantedVelocity.Length(), currentSpeed = NavGraph.Flatten(velocity).Length();
        if (wantedSpeed == 0 && currentSpeed == 0) return;
        var direction = wantedSpeed > 0 ? wantedVelocity / wantedSpeed : NavGraph.Flatten(velocity) / currentSpeed;
        float remaining = HasPath && !hasArrived ? RemainingHorizontally : float.PositiveInfinity;
        if (turnsNode && wantedSpeed > 0 && remaining > NoTurnDistance)
        {
            // Agents walk in the direction that they face. They slow down until they have turned towards their path.
            var targetRotation = Rotations.LookRotation(new Vector3(direction.X, 0, direction.Y)) ?? node.Rotation;
            node.Rotation = Rotations.RotateTowards(node.Rotation, targetRotation, angularSpeed * seconds);
            var facing = NavGraph.Flatten(node.Forward).Normalized();
            wantedSpeed *= Math.Clamp(Vector2.Dot(facing, direction), 0, 1);
            direction = facing;
        }
        currentSpeed = currentSpeed < wantedSpeed ? MathF.Min(wantedSpeed, currentSpeed + acceleration * seconds) : MathF.Max(wantedSpeed, currentSpeed - 2 * acceleration * seconds);
        if (remaining <= currentSpeed * seconds && path.Corners.Count == 2) direction = (NavGraph.Flatten(path.Corners[1]) - groundPosition) / MathF.Max(currentSpeed * seconds, 1e-6f);
        groundPosition = Navigation.Graph.Slide(ref cell, groundPosition, groundPosition + direction * currentSpeed * seconds, areaMask);
    }

    /// <summary>Pushes the agent away from another one.</summary>
    internal void Push(Vector2 offset) => groundPosition = Navigation.Graph.Slide(ref cell, groundPosition, groundPosition + offset, areaMask);

    void SettleOnGround(float seconds)
    {
        if (groundOffset != default)
        {
            // The offset to the side shrinks only while the agent walks, so that a character that was placed beside the navigation mesh stays there until then.
            float remainingHeight = groundOffset.Y - Math.Clamp(groundOffset.Y, -SettlingSpeed * seconds, SettlingSpeed * seconds);
            var horizontalOffset = NavGraph.Flatten(groundOffset);
            float distance = horizontalOffset.Length(), step = NavGraph.Flatten(velocity).Length() * seconds;
            horizontalOffset = distance <= step ? default : horizontalOffset * (1 - step / distance);
            groundOffset = new Vector3(horizontalOffset.X, remainingHeight, horizontalOffset.Y);
        }
        UpdateNode();
    }

    void Arrive()
    {
        hasArrived = true;
        velocity = default;
        path.Corners[0] = path.Corners[^1];
        path.Corners.RemoveRange(1, path.Corners.Count - 1);
    }

    /// <summary>Whether the agent can walk straight to a point. Cutting a corner too early would make it scrape along the wall.</summary>
    bool CanWalkStraightTo(Vector3 corner)
    {
        int cellIndex = cell;
        return Navigation.Graph.Raycast(ref cellIndex, groundPosition, NavGraph.Flatten(corner), areaMask, out _, out _);
    }

    /// <summary>Whether the agent can skip the next corner and walk straight to the one after it.</summary>
    bool HasPassedCorner => path.Corners.Count > 2 && !IsLinkEntrance(1) && CanWalkStraightTo(path.Corners[2]);

    void RemovePassedCorner()
    {
        path.Corners.RemoveAt(1);
        for (int i = 0; i < path.links.Count; i++) path.links[i] = (path.links[i].corner - 1, path.links[i].link);
    }

    bool IsLinkEntrance(int corner) => path.links.Count > 0 && path.links[0].corner == corner && path.Corners.Count > corner + 1;

    // ---- position

    Vector3 GroundPoint => Navigation.Graph.Cells[cell].GetPoint(groundPosition);
    Vector3 NodePositionOnGround => GroundPoint + Axis.Up * baseOffset;

    /// <summary>Updates the position on the navigation mesh if necessary. Returns false if the mesh is too far away.</summary>
    bool UpdateGroundPosition()
    {
        var graph = Navigation.Graph;
        bool wasMovedByOthers = movesNode && Vector3.DistanceSquared(node.Position, lastNodePosition) > 1e-9f;
        if (isLocated && !wasMovedByOthers && meshVersion == Navigation.Version) return cell >= 0;
        if (currentLink != null) return cell >= 0;
        var searchPosition = isLocated && !wasMovedByOthers ? new Vector3(groundPosition.X, lastNodePosition.Y, groundPosition.Y) : node.Position;
        cell = graph.FindNearestCell(searchPosition - Axis.Up * baseOffset, GroundSearchDistance, Navigation.AllAreas, out var nearest);
        isLocated = true;
        meshVersion = Navigation.Version;
        lastNodePosition = node.Position;
        isPathOutdated = true;
        if (cell < 0) return false;
        groundPosition = NavGraph.Flatten(nearest);
        groundOffset = node.Position - NodePositionOnGround;
        return true;
    }

    void UpdateNode()
    {
        var position = NodePositionOnGround + groundOffset;
        if (Vector3.DistanceSquared(position, node.Position) > 1e-10f) node.Position = position;
        lastNodePosition = node.Position;
    }

    void Replan()
    {
        int end = Navigation.Graph.FindNearestCell(requestedDestination, MathF.Max(Navigation.MaxGroundDistance, height), areaMask, out var endPoint);
        if (end < 0) ClearPath();
        else Plan(end, endPoint);
    }

    void Plan(int end, Vector3 endPoint)
    {
        plannedMask = areaMask;
        timeSincePlanning = 0;
        hasArrived = isPathOutdated = false;
        Navigation.FindPath(cell, GroundPoint, end, endPoint, areaMask, path);
        if (path.Length <= MathF.Max(stoppingDistance, ArrivalDistance) && movesNode) Arrive();
    }

    protected internal override void OnActivated()
    {
        isLocated = false;
        velocity = default;
        blockedDuration = 0;
        ClearPath();
        Navigation.Add(this);
    }

    protected internal override void OnDeactivated()
    {
        ClearPath();
        velocity = DesiredVelocity = default;
        Navigation.Remove(this);
    }
}
