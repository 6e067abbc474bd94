namespace Clv;

/// <summary>The one place to which the player's character walks. Who takes the player in hand locks it.</summary>
public partial class Marker : VexelBehavior
{
    /// <summary>As far as a walker coasts: a quarter of a second.</summary>
    const float Coasting = 0.25f;
    /// <summary>This near to a kind of ground one stands on it.</summary>
    const float Standing = 0.1f;

    [Singleton] public static Marker main;

    /// <summary>While it is set, the follower is its current agent.</summary>
    public CharacterAgent characterAgent;
    /// <summary>Who walks to the marker. Whoever names a cart or a truck means it, and no character any more.</summary>
    public NavAgent follower
    {
        get => led;
        set => (led, characterAgent) = (value, null);
    }
    /// <summary>Nearer drops show no landing effect.</summary>
    public float displayMinimumDistance = 3;
    /// <summary>Nearer taps move nobody.</summary>
    public float moveMinimumDistance = 0.5f;
    public float sampleDistance = 10;
    public bool allowAgentOverlap;
    /// <summary>Room to keep from others; negative for the crowd's own.</summary>
    public float agentSpacing = -1;
    /// <summary>Forgets the path on arrival.</summary>
    public bool doNavmeshJitterFix;
    public Vector3 target;
    /// <summary>A location may rewrite every target.</summary>
    public Func<Vector3, Vector3> OnTargetSet;
    public bool isMoving;
    public bool moveIssued;
    /// <summary>Who moved it last: 0 the pointer, 8 the stick.</summary>
    public int id;
    public Vector3 stopDirection;

    /// <summary>Who has not moved yet can all the same.</summary>
    public float followerMaxSpeed => platform.Exists() ? platform.clampedSpeed : lastMaxSpeed = Maths.Max(lastMaxSpeed, FollowerSpeed, follower.speed);
    public Vector3 followerPosition => follower.node.Position;
    public Vector3 followerForward => OnSlope ? slope.surfaceForward : follower.node.Forward;
    public Vector3 followerUp => OnSlope ? slope.surfaceUp : follower.node.Up;
    public Vector3 followerRight => OnSlope ? slope.surfaceRight : follower.node.Right;
    public float remainingDistance => follower.Exists() ? NavMeshUtils.GetRemainingDistance(follower) : 0;

    bool OnSlope => slope.Exists() && slope.onSlope;
    float FollowerSpeed => NavMeshUtils.GetVelocity(follower).Length();
    /// <summary>Where the follower may be sent.</summary>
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
        // Whoever is free to go, or is sent, neither finishes a turn first nor walks back to where he stood, unless somebody waits for it.
        if ((unlocked || force) && manager.Exists() && !manager.isAwaited) manager.ClearMove();
        Clear();
        if (myCollider != null) myCollider.enabled = false;
        stopDirection = default;
        EventManager.TriggerEvent("marker-lifted");
    }

    public void Clear()
    {
        isMoving = moveIssued = false;
        if (follower.Exists() && doNavmeshJitterFix) follower.ClearPath();
    }

    public void Move(Vector3 position, bool force = false, bool noMinimum = false, int id = 0)
    {
        if (!follower.Exists() || !follower.IsActiveAndEnabled || locked && !force) return;
        // A tap far out leads to the edge of the ground.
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
        float coast = FollowerSpeed * Coasting;
        if (Navigation.FindNearest(target, out var hit, sampleDistance, SearchMask) && Vector3.Distance(hit.Point, followerPosition) < coast)
        {
            if (stopDirection == default) stopDirection = followerForward;
            Move(followerPosition + stopDirection * coast, force, true, id);
        }
        var destination = follower.destination;
        bool elsewhere = Vector3.Distance(node.Position, destination) >= 0.1f;
        if (elsewhere) Face(GeometryUtils.Orthogonal(followerPosition - destination, followerUp));
        node.Position = destination;
        if (elsewhere && !silent && Vector3.Distance(destination, followerPosition) > displayMinimumDistance) Display();
        stopDirection = default;
        EventManager.TriggerEvent("marker-dropped");
    }

    public void Drop(Vector3 position, bool silent = false, bool force = false)
    {
        Lift(force);
        Move(position, force);
        Drop(silent, force);
    }

    /// <summary>Lets the follower come to rest, a little ahead or at once.</summary>
    public void Stop(bool immediately, Vector3 direction = default, int id = 0)
    {
        Clear();
        if (!follower.Exists() || !follower.IsActiveAndEnabled) return;
        if (!immediately)
        {
            stopDirection = direction == default ? followerForward : direction;
            Move(followerPosition + stopDirection * FollowerSpeed * Coasting, true, true, id);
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

    // ---- the landing effect

    public void Display()
    {
        Quiots.Instantiate();
        if (!Quiots.main.Exists()) return;
        Quiots.main.Place(node.Position, followerPosition);
        Quiots.main.Display();
    }

    /// <summary>For places that are seen elsewhere than they are walked on.</summary>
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
