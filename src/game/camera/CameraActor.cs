namespace Clv;

/// <summary>Follows a character with limited speed and acceleration, so that attached camera views do not jump. Starts moving when the character leaves the middle of the image.</summary>
public class CameraActor : VexelBehavior
{
    /// <summary>Half size of the image area that the character, or the point ahead of it, has to leave to be followed. 1 reaches the edges of the image.</summary>
    public Vector2 extents;
    /// <summary>Centre of the area of <see cref="extents"/>, from -1 to 1.</summary>
    public Vector2 offset;
    /// <summary>Maximum speed while <see cref="HoldsFraming"/> is set, in metres per second.</summary>
    public float minSpeed = 5;
    /// <summary>Maximum speed while following the character, in metres per second.</summary>
    public float maxSpeed = 5;
    public float minDistance = 0.1f;
    public float acceleration = 10;
    /// <summary>Distance to look ahead along the character's path, in metres.</summary>
    public float overshoot;
    public Collider targetCollider, followerCollider;
    public bool startAtInitialTransform, snapToTargetAtRest;
    public CameraActorHint hint;
    /// <summary>Position requested by a location. Takes precedence over hints and the character.</summary>
    public Node hintOverride;
    /// <summary>Follows without smoothing.</summary>
    public bool immediate;

    public NavAgent followerAgent;
    public bool following;
    public Vector3 target, velocity, overshootPosition;

    /// <summary>Whether a hint or a location determines the position instead of the character.</summary>
    public bool HoldsFraming => hintOverride.Exists() || isHintActive;
    bool isHintActive => hint.Exists() && hint.enabled && hint.myCollider is { enabled: true };

    protected override void Start()
    {
        if (!startAtInitialTransform) node.Position = followerCollider.node.Position;
        target = overshootPosition = node.Position;
        followerAgent = followerCollider.Get<NavAgent>();
    }

    public void CascadeUpdate()
    {
        if (!enabled) return;
        bool isNearHint = isHintActive && Vector3.Distance(hint.node.Position, node.Position) < minDistance;
        var desiredPosition = FindDesiredPosition();
        if (immediate)
        {
            following = false;
            target = node.Position = desiredPosition;
            return;
        }

        float limit = HoldsFraming ? minSpeed : maxSpeed;
        target = Motion.MoveTowards(target, desiredPosition, limit * Clock.Delta);
        if (HoldsFraming && !isNearHint || !WithinBounds(desiredPosition)) following = true;
        else if (!following)
        {
            velocity = default;
            return;
        }
        node.Position = Maths.AccelerateTowards(node.Position, target, ref velocity, acceleration, limit);
        if (Vector3.Distance(target, node.Position) >= minDistance) return;
        following = false;
        if (snapToTargetAtRest) (node.Position, velocity) = (target, default);
    }

    Vector3 FindDesiredPosition()
    {
        if (hintOverride.Exists()) return hintOverride.Position;
        if (isHintActive) return hint.node.Position;
        if (overshoot <= 0) return followerCollider.node.Position;
        CalculateOvershoot();
        return overshootPosition;
    }

    /// <summary>Whether a point is in the image area of <see cref="extents"/>.</summary>
    public bool WithinBounds(Vector3 p)
    {
        var viewportPoint = ViewboxUtility.WorldToUntransformedViewportPoint(p);
        var distanceFromCentre = Vector2.Abs(new Vector2(2 * viewportPoint.X - 1, 2 * viewportPoint.Y - 1) - offset);
        return distanceFromCentre.X < extents.X && distanceFromCentre.Y < extents.Y;
    }

    /// <summary>Finds the point <see cref="overshoot"/> metres ahead on the character's path. If the path is shorter, the point lies in the direction of its last segment.</summary>
    public void CalculateOvershoot()
    {
        if (!followerAgent.Exists() || followerAgent.node != followerCollider.node) followerAgent = followerCollider.Get<NavAgent>();
        var agent = followerAgent;
        if (agent == null || !NavMeshUtils.IsActiveAgent(agent) || agent.RemainingDistance < 1e-6f) return;

        float remaining = overshoot;
        var corners = agent.Corners;
        for (int i = 1; i < corners.Count; i++)
        {
            float segmentLength = Vector3.Distance(corners[i - 1], corners[i]);
            if (remaining <= segmentLength)
            {
                overshootPosition = Vector3.Lerp(corners[i - 1], corners[i], segmentLength > 0 ? remaining / segmentLength : 1);
                return;
            }
            remaining -= segmentLength;
        }
        var (segmentStart, segmentEnd) = corners.Count >= 2 ? (corners[^2], corners[^1]) : (agent.node.Position, agent.SteeringTarget);
        if (Vector3.Distance(segmentStart, segmentEnd) < 0.01f) return;
        var direction = (segmentEnd - segmentStart).Normalized();
        if (direction != Axis.Up) overshootPosition = segmentStart + direction * overshoot;
    }

    // ---- snapping

    Vector3 SnapPoint => (hintOverride.OrNull() ?? (isHintActive ? hint.node : targetCollider.node)).Position;

    public void SnapToTarget() => SnapToPosition(SnapPoint);

    public void SnapToPosition(Vector3 p)
    {
        velocity = default;
        overshootPosition = node.Position = target = p;
        following = false;
    }

    /// <summary>Sets the new target immediately, but lets this node move there at its own speed.</summary>
    public void SnapTargetToDestination() => overshootPosition = target = SnapPoint;
}
