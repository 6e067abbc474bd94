namespace Clv;

/// <summary>Glides after a character, so that the views that hang on it do not jump. Rests while the character stays near the middle.</summary>
public class CameraActor : VexelBehavior
{
    /// <summary>Half the size and the middle of the part of the picture in which the character may walk freely, from -1 to 1.</summary>
    public Vector2 extents, offset;
    /// <summary>Metres a second, towards a hint and after the character.</summary>
    public float minSpeed = 5, maxSpeed = 5;
    public float minDistance = 0.1f;
    public float acceleration = 10;
    /// <summary>Looks so many metres ahead along the character's way.</summary>
    public float overshoot;
    public Collider targetCollider, followerCollider;
    public bool startAtInitialTransform, snapToTargetAtRest;
    public CameraActorHint hint;
    /// <summary>Where a script wants it, before all else.</summary>
    public Node hintOverride;
    /// <summary>Follows without delay.</summary>
    public bool immediate;

    public NavAgent followerAgent;
    public bool following;
    public Vector3 target, velocity, overshootPosition;

    /// <summary>Holds a picture, and doesn't go along with the character.</summary>
    public bool holdsFraming => hintOverride.Exists() || hintActive;
    bool hintActive => hint.Exists() && hint.enabled && hint.myCollider is { enabled: true };

    protected override void Start()
    {
        if (!startAtInitialTransform) node.Position = followerCollider.node.Position;
        target = overshootPosition = node.Position;
        followerAgent = followerCollider.Get<NavAgent>();
    }

    public void CascadeUpdate()
    {
        if (!enabled) return;
        bool nearHint = hintActive && Vector3.Distance(hint.node.Position, node.Position) < minDistance;
        var goal = FindGoal();
        if (immediate)
        {
            following = false;
            target = node.Position = goal;
            return;
        }

        float limit = holdsFraming ? minSpeed : maxSpeed;
        target = Motion.MoveTowards(target, goal, limit * Clock.Delta);
        if (holdsFraming && !nearHint || !WithinBounds(goal)) following = true;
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

    Vector3 FindGoal()
    {
        if (hintOverride.Exists()) return hintOverride.Position;
        if (hintActive) return hint.node.Position;
        if (overshoot <= 0) return followerCollider.node.Position;
        CalculateOvershoot();
        return overshootPosition;
    }

    /// <summary>Whether a point lies so near the middle of the picture that nobody needs to move.</summary>
    public bool WithinBounds(Vector3 p)
    {
        var seen = ViewboxUtility.WorldToUntransformedViewportPoint(p);
        var away = Vector2.Abs(new Vector2(2 * seen.X - 1, 2 * seen.Y - 1) - offset);
        return away.X < extents.X && away.Y < extents.Y;
    }

    /// <summary>Finds the place ahead on the character's way, also beyond its end.</summary>
    public void CalculateOvershoot()
    {
        if (!followerAgent.Exists() || followerAgent.node != followerCollider.node) followerAgent = followerCollider.Get<NavAgent>();
        var agent = followerAgent;
        if (agent == null || !NavMeshUtils.IsActiveAgent(agent) || agent.remainingDistance < 1e-6f) return;

        float remaining = overshoot;
        var corners = agent.corners;
        for (int i = 1; i < corners.Count; i++)
        {
            float length = Vector3.Distance(corners[i - 1], corners[i]);
            if (remaining <= length)
            {
                overshootPosition = Vector3.Lerp(corners[i - 1], corners[i], length > 0 ? remaining / length : 1);
                return;
            }
            remaining -= length;
        }
        var (from, to) = corners.Count >= 2 ? (corners[^2], corners[^1]) : (agent.node.Position, agent.steeringTarget);
        if (Vector3.Distance(from, to) < 0.01f) return;
        var direction = (to - from).Normalized();
        if (direction != Axis.Up) overshootPosition = from + direction * overshoot;
    }

    // ---- jumps, for scripts that move people

    Vector3 SnapPoint => (hintOverride.OrNull() ?? (hintActive ? hint.node : targetCollider.node)).Position;

    public void SnapToTarget() => SnapToPosition(SnapPoint);

    public void SnapToPosition(Vector3 p)
    {
        velocity = default;
        overshootPosition = node.Position = target = p;
        following = false;
    }

    /// <summary>Travels there instead.</summary>
    public void SnapTargetToDestination() => overshootPosition = target = SnapPoint;
}
