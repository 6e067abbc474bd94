namespace Clv;

/// <summary>Drives the shuttle towards the position that the stick points at. When the stick is released, or needed for a dialog option, the shuttle rolls to a stop.</summary>
public class DistilleryShuttleGamepad : VexelBehavior
{
    const float SmoothTime = 0.25f, StickScale = 1.2f;
    /// <summary>Above this speed, in metres per second, the shuttle rolls disproportionately far.</summary>
    const float LongRollSpeed = 4;

    public DistilleryShuttleGamepadMarker marker;
    public bool stickActive;
    /// <summary>The position that the stick points at, smoothed and as it is, and the velocity of the smoothed one.</summary>
    public Vector3 stick, stickTarget, stickVelocity;
    public StickMode originalStickMode = StickMode.ScreenMarker;
    bool hasStick;

    static DistilleryShuttle Shuttle => DistilleryShuttle.main;

    protected override void Start()
    {
        EventManager.AddEventListener("mount-shuttle", AcquireStick);
        DistilleryShuttle.AddDismountListener(RestoreStick);
    }

    void AcquireStick()
    {
        if (!Stick.main.Exists() || hasStick) return;
        hasStick = true;
        originalStickMode = Stick.main.mode;
        Stick.main.mode = StickMode.ScreenGeneric;
        Stick.main.scaleFactor = StickScale;
    }

    void RestoreStick()
    {
        stickActive = false;
        if (!Stick.main.Exists() || !hasStick) return;
        hasStick = false;
        Stick.main.scaleFactor = 1;
        Stick.main.mode = originalStickMode;
    }

    protected override void Update()
    {
        if (!Shuttle.drivable || !Stick.inUse || !Stick.main.Exists()) return;
        bool isSteering = Stick.main.state is StickState.Start or StickState.Move && DialogManager.main.OrNull()?.IsAwaitingChoice != true;
        if (isSteering) Steer();
        else if (stickActive) StopSteering();
        if (!stickActive) return;
        stick = Maths.DampedSpring(stick, stickTarget, ref stickVelocity, SmoothTime);
        marker.SetReference(stick, 0.5f);
        DistilleryWaypoint.Clear();
        Shuttle.SetTarget(stick);
    }

    void Steer()
    {
        stickTarget = Stick.main.position;
        if (!stickActive) (stick, stickVelocity) = (stickTarget, default);
        marker.hidden = false;
        stickActive = true;
    }

    void StopSteering()
    {
        marker.hidden = true;
        stickActive = false;
        stickTarget = stick;
        stickVelocity = default;
        RollOut();
    }

    void RollOut()
    {
        float rollDistance = Shuttle.speed;
        var corners = Shuttle.agent.Corners;
        var direction = corners.Count > 1 ? (corners[1] - Shuttle.node.Position).Normalized() : Shuttle.node.Forward;
        if (rollDistance > LongRollSpeed) rollDistance *= 1 + Math.Clamp((rollDistance - LongRollSpeed) / (Shuttle.maxSpeed - LongRollSpeed), 0, 1);
        Shuttle.SetTarget(Shuttle.node.Position + direction * rollDistance);
    }
}
