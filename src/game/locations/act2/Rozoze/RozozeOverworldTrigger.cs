namespace Clv;

/// <summary>The ground of the county. Sends Rozoze to where the player points.</summary>
public class RozozeOverworldTrigger : VexelBehavior
{
    const float StickSmoothTime = 0.2f;

    [Singleton] public static RozozeOverworldTrigger main;

    public Node target;
    public RozozeOverworldBird bird;
    public RozozeOverworldMarker marker;
    /// <summary>Largest distance from this node to which she can be sent, along x and z. Zero means no limit.</summary>
    public Vector2 extents;
    /// <summary>Ignores all input during an action.</summary>
    public bool suppress;
    /// <summary>Whether the pointer has been over the ground since the last physics step.</summary>
    public bool havePointer;
    public Vector3 gamepadPoint, gamepadPointTarget, gamepadPointVelocity;
    bool isHiddenForOneFrame;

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
        gamepadPoint = Maths.DampedSpring(gamepadPoint, gamepadPointTarget, ref gamepadPointVelocity, StickSmoothTime);
        MoveTarget(gamepadPoint);
    }

    public void SetTarget(Vector3 position, bool hitTarget)
    {
        MoveTarget(position);
        marker.hidden = false;
        if (Stick.inUse) ResetStick(position);
        bird.atCenter = false;
        bird.hitTarget = hitTarget;
    }

    void MoveTarget(Vector3 position) => marker.node.Position = target.Position = position;

    void ResetStick(Vector3 position)
    {
        gamepadPoint = gamepadPointTarget = position;
        gamepadPointVelocity = default;
    }

    /// <summary>Limits a position to the area in <see cref="extents"/>.</summary>
    Vector3 ClampToExtents(Vector3 point)
    {
        if (extents == default) return point;
        var centre = node.Position;
        return point with { X = Math.Clamp(point.X, centre.X - extents.X, centre.X + extents.X), Z = Math.Clamp(point.Z, centre.Z - extents.Y, centre.Z + extents.Y) };
    }

    Vector3 PointerPosition => ClampToExtents(Pointer.GetWorldPoint());

    // ---- pointer

    /// <summary>The camera only turns towards a new target while the marker is hidden. A tap ends at once, so the marker is hidden for one frame.</summary>
    void OnTap()
    {
        if (suppress) return;
        marker.hidden = isHiddenForOneFrame = true;
        MoveTarget(PointerPosition);
        bird.HitTarget();
    }

    protected override void LateUpdate()
    {
        if (!isHiddenForOneFrame) return;
        marker.hidden = isHiddenForOneFrame = false;
    }

    void OnPointerOver() => havePointer = true;

    void OnPointerPress()
    {
        if (suppress) return;
        marker.hidden = true;
        target.Position = PointerPosition;
        if (!Pointer.discrete) return;
        havePointer = true;
        bird.HitTarget();
    }

    void OnPointerDrag()
    {
        if (suppress || !havePointer) return;
        target.Position = PointerPosition;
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
    Vector3 StickPosition
    {
        get
        {
            var input = Stick.main.offsetInput;
            if (input.Y >= 0) return ClampToExtents(Stick.main.position);
            var view = Camera.Main.node;
            var direction = input.X * GeometryUtils.Orthogonal(view.Right) + input.Y * GeometryUtils.Orthogonal(view.Forward);
            return ClampToExtents(bird.node.Position with { Y = 0 } + direction.Normalized() * bird.orbitRadius);
        }
    }

    void OnStickStart()
    {
        if (suppress) return;
        HideMarker();
        ResetStick(StickPosition);
    }

    void OnStickStay()
    {
        if (suppress) return;
        HideMarker();
        gamepadPointTarget = StickPosition;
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
