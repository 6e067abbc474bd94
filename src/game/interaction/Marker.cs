namespace Clv;

/// <summary>The destination of the player character. Code that takes control of the player character locks the marker.</summary>
public partial class Marker : VexelBehavior
{
    /// <summary>A follower stops within the distance that it covers in this time, in seconds.</summary>
    const float CoastDuration = 0.25f;
    /// <summary>Maximum distance to a navigation area at which the follower counts as inside it, in metres.</summary>
    const float GroundTolerance = 0.1f;

    [Singleton] public static Marker main;

    /// <summary>If set, the follower is the current agent of this component.</summary>
    public CharacterAgent characterAgent;
    /// <summary>The agent that walks to the marker. Setting it, such as to a vehicle, replaces the character.</summary>
    public NavAgent follower
    {
        get => followerAgent;
        set => (followerAgent, characterAgent) = (value, null);
    }
    /// <summary>Minimum distance for the landing effect, in metres.</summary>
    public float displayMinimumDistance = 3;
    /// <summary>Minimum distance to which a press or tap can send the follower, in metres.</summary>
    public float moveMinimumDistance = 0.5f;
    public float sampleDistance = 10;
    public bool allowAgentOverlap;
    /// <summary>Space to leave between the follower and other characters, in metres. Negative for the default.</summary>
    public float agentSpacing = -1;
    /// <summary>Clears the follower's path on arrival, and when the marker is lifted or stopped.</summary>
    public bool doNavmeshJitterFix;
    public Vector3 target;
    /// <summary>Lets a location change the targets.</summary>
    public Func<Vector3, Vector3> OnTargetSet;
    public bool isMoving;
    public bool moveIssued;
    /// <summary><see cref="Stick.MarkerId"/> if the stick has moved the marker directly, 0 for the pointer and all other code.</summary>
    public int id;
    public Vector3 stopDirection;

    /// <summary>Speed that the follower can reach, in metres per second. For vehicles, this includes the speed setting of the agent, because it may not have moved yet.</summary>
    public float followerMaxSpeed => platform.Exists() ? platform.clampedSpeed : lastMaxSpeed = Maths.Max(lastMaxSpeed, FollowerSpeed, follower.speed);
    public Vector3 followerPosition => follower.node.Position;
    public Vector3 followerForward => IsOnSlope ? slope.surfaceForward : follower.node.Forward;
    public Vector3 followerUp => IsOnSlope ? slope.surfaceUp : follower.node.Up;
    public Vector3 followerRight => IsOnSlope ? slope.surfaceRight : follower.node.Right;
    public float remainingDistance => follower.Exists() ? NavMeshUtils.GetRemainingDistance(follower) : 0;

    bool IsOnSlope => slope.Exists() && slope.onSlope;
    float FollowerSpeed => NavMeshUtils.GetVelocity(follower).Length();
    /// <summary>Navigation areas to which the follower can be sent.</summary>
    int SearchMask => locked ? follower.areaMask : follower.areaMask & ~mask;

    protected override void Start() => UpdateFollower();

    protected override void OnDestroyed()
    {
        if (main == this) main = null;
    }

    public void Lift(bool force = false, int id = 0)
    {
        if (locked && !force) return;
        this.id = id;
        // The character need not complete a turn or return to an earlier position first, unless a completion action is waiting.
        if ((unlocked || force) && manager.Exists() && !manager.IsAwaited) manager.ClearMove();
        Clear();
        if (myCollider != null) myCollider.enabled = false;
        stopDirection = default;
        EventManager.TriggerEventSafely("marker-lifted");
    }

    public void Clear()
    {
        isMoving = moveIssued = false;
        if (follower.Exists() && doNavmeshJitterFix) follower.ClearPath();
    }

    public void Move(Vector3 position, bool force = false, bool noMinimum = false, int id = 0)
    {
        if (!follower.Exists() || !follower.IsActiveAndEnabled || locked && !force) return;
        // Positions outside the navigation mesh lead to its edge.
        if (Navigation.FindNearest(position, out var hit, sampleDistance, SearchMask) || Navigation.FindNearest(position, out hit, float.PositiveInfinity, SearchMask))
            position = hit.Point;
        if (!force && !noMinimum && Vector3.Distance(followerPosition, position) <= moveMinimumDistance) return;
        if (OnTargetSet != null) position = OnTargetSet(position);
        target = position;
        if (!follower.IsActiveAndEnabled) return;
        if (!allowAgentOverlap && ActorManager.main.Exists()) target = ActorManager.main.UncrowdedDestination(follower, target, agentSpacing);
        follower.destination = target;
        moveIssued = true;
        this.id = id;
    }

    public void Drop(bool silent = false, bool force = false, int id = 0)
    {
        this.id = id;
        if (!follower.Exists() || locked && !force) return;
        if (myCollider != null) myCollider.enabled = true;
        float coastDistance = FollowerSpeed * CoastDuration;
        if (Navigation.FindNearest(target, out var hit, sampleDistance, SearchMask) && Vector3.Distance(hit.Point, followerPosition) < coastDistance)
        {
            if (stopDirection == default) stopDirection = followerForward;
            Move(followerPosition + stopDirection * coastDistance, force, true, id);
        }
        var destination = follower.destination;
        bool hasMoved = Vector3.Distance(node.Position, destination) >= 0.1f;
        if (hasMoved) Face(GeometryUtils.Orthogonal(followerPosition - destination, followerUp));
        node.Position = destination;
        if (hasMoved && !silent && Vector3.Distance(destination, followerPosition) > displayMinimumDistance) Display();
        stopDirection = default;
        EventManager.TriggerEventSafely("marker-dropped");
    }

    public void Drop(Vector3 position, bool silent = false, bool force = false)
    {
        Lift(force);
        Move(position, force);
        Drop(silent, force);
    }

    /// <summary>Stops the follower, at once or after its stopping distance.</summary>
    public void Stop(bool immediately, Vector3 direction = default, int id = 0)
    {
        Clear();
        if (!follower.Exists() || !follower.IsActiveAndEnabled) return;
        if (!immediately)
        {
            stopDirection = direction == default ? followerForward : direction;
            Move(followerPosition + stopDirection * FollowerSpeed * CoastDuration, true, true, id);
            Drop(true, true, id);
            return;
        }
        follower.ClearPath();
        follower.enabled = false;
        follower.enabled = true;
        Face(followerForward);
        node.Position = follower.destination;
        if (myCollider != null) myCollider.enabled = true;
        stopDirection = default;
    }

    public void Stop(Vector3 direction, int id = 0) => Stop(false, direction, id);

    public void Warp(Vector3 position)
    {
        target = OnTargetSet?.Invoke(position) ?? position;
        follower.Warp(position);
        Clear();
    }

    public void Warp(Node transform)
    {
        Warp(transform.Position);
        follower.node.Rotation = transform.Rotation;
    }

    public void MoveToFollower() => node.Position = target = followerPosition;

    // ---- landing effect

    public void Display()
    {
        Quiots.Instantiate();
        if (!Quiots.main.Exists()) return;
        Quiots.main.Place(node.Position, followerPosition);
        Quiots.main.Display();
    }

    /// <summary>Displays the landing effect at a given position. For the shuttle, and for platforms, where characters are not visible at their position on the navigation mesh.</summary>
    public void DisplayManual(Vector3 sourcePosition, Vector3 targetPosition)
    {
        var flat = ((sourcePosition - targetPosition) with { Y = 0 }).Normalized();
        if (flat == default || Vector3.Distance(sourcePosition, targetPosition) <= displayMinimumDistance) return;
        Face(flat);
        node.Position = targetPosition;
        Display();
    }

    void Face(Vector3 direction)
    {
        if (direction != default) node.Forward = direction;
    }
}
