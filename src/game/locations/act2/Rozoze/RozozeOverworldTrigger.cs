namespace Clv;

/// <summary>The ground of the county. Sends Rozoze to where the player points.</summary>
public class RozozeOverworldTrigger : VexelBehavior
{
    const float StickSeconds = 0.2f;

    [Singleton] public static RozozeOverworldTrigger main;

    public Node target;
    public RozozeOverworldBird bird;
    public RozozeOverworldMarker marker;
    /// <summary>Largest distance from this node to which she can be sent, along x and z. Zero means no limit.</summary>
    public Vector2 reach;
    /// <summary>Ignores all input during an action.</summary>
    public bool suppress;
    /// <summary>Whether the pointer has been over the ground since the last physics step.</summary>
    public bool havePointer;
    public Vector3 gamepadPoint, gamepadPointTarget, gamepadPointVelocity;
    bool hiddenForOneFrame;

    protected override void Start()
    {
        EventManager.AddEventListener("actor-lock", () => suppress = true);
        EventManager.AddEventListener("actor-release", () => suppress = false);
        gamepadPoint = gamepadPointTarget = target.Position;
    }

    protected override void PhysicsStep() => havePointer = false;

    protected override void Update()
    {
        if (!Stick.inUse || suppress) return;
        gamepadPoint = Maths.DampedSpring(gamepadPoint, gamepadPointTarget, ref gamepadPointVelocity, StickSeconds);
        Place(gamepadPoint);
    }

    public void SetTarget(Vector3 position, bool hitTarget)
    {
        Place(position);
        marker.hidden = false;
        if (Stick.inUse) HoldStick(position);
        bird.atCenter = false;
        bird.hitTarget = hitTarget;
    }

    void Place(Vector3 position) => marker.node.Position = target.Position = position;

    void HoldStick(Vector3 position)
    {
        gamepadPoint = gamepadPointTarget = position;
        gamepadPointVelocity = default;
    }

    /// <summary>Limits a position to the area in <see cref="reach"/>.</summary>
    Vector3 Within(Vector3 point)
    {
        if (reach == default) return point;
        var middle = node.Position;
        return point with { X = Math.Clamp(point.X, middle.X - reach.X, middle.X + reach.X), Z = Math.Clamp(point.Z, middle.Z - reach.Y, middle.Z + reach.Y) };
    }

    Vector3 Pointed => Within(Pointer.GetWorldPoint());

    // ---- pointer

    /// <summary>The camera only turns there while the marker is hidden. A tap is over at once, so hide it for one frame.</summary>
    void OnTap()
    {
        if (suppress) return;
        marker.hidden = hiddenForOneFrame = true;
        Place(Pointed);
        bird.HitTarget();
    }

    protected override void LateUpdate()
    {
        if (!hiddenForOneFrame) return;
        marker.hidden = hiddenForOneFrame = false;
    }

    void OnPointerOver() => havePointer = true;

    void OnPointerPress()
    {
        if (suppress) return;
        marker.hidden = true;
        target.Position = Pointed;
        if (!Pointer.discrete) return;
        havePointer = true;
        bird.HitTarget();
    }

    void OnPointerDrag()
    {
        if (suppress || !havePointer) return;
        target.Position = Pointed;
        bird.HitTarget();
    }

    void OnPointerRelease()
    {
        if (suppress) return;
        if (Pointer.discrete) havePointer = false;
        OnTap();
    }

    // ---- stick

    /// <summary>The screen shows only what is ahead of Rozoze. To send her back, the stick chooses a direction instead of a position.</summary>
    Vector3 Pushed
    {
        get
        {
            var push = Stick.main.offsetInput;
            if (push.Y >= 0) return Within(Stick.main.position);
            var view = Camera.Main.node;
            var way = push.X * GeometryUtils.Orthogonal(view.Right) + push.Y * GeometryUtils.Orthogonal(view.Forward);
            return Within(bird.node.Position with { Y = 0 } + way.Normalized() * bird.orbitRadius);
        }
    }

    void OnStickStart()
    {
        if (suppress) return;
        HideMarker();
        HoldStick(Pushed);
    }

    void OnStickStay()
    {
        if (suppress) return;
        HideMarker();
        gamepadPointTarget = Pushed;
        bird.HitTarget();
    }

    void OnStickStop()
    {
        if (suppress) return;
        marker.hidden = false;
        gamepadPointTarget = gamepadPoint;
        bird.HitTarget();
    }

    void HideMarker() => (marker.hidden, marker.intensity) = (true, 0);
}
