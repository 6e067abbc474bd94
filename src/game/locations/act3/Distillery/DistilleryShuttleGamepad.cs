namespace Clv;

/// <summary>Drives the shuttle towards the position that the stick points at. When the stick is released, or needed for a dialog option, the shuttle rolls to a stop.</summary>
public class DistilleryShuttleGamepad : VexelBehavior
{
    const float Smoothing = 0.25f, Reach = 1.2f;
    /// <summary>Above this speed, in metres per second, the shuttle rolls further.</summary>
    const float Brisk = 4;

    public DistilleryShuttleGamepadMarker marker;
    public bool stickActive;
    /// <summary>The position that the stick points at, smoothed and as it is.</summary>
    public Vector3 stick, stickTarget, stickVelocity;
    public StickMode originalStickMode = StickMode.ScreenMarker;
    bool steers;

    static DistilleryShuttle Cart => DistilleryShuttle.main;

    protected override void Start()
    {
        EventManager.AddEventListener("mount-shuttle", TakeStick);
        DistilleryShuttle.WhenLeft(GiveStickBack);
    }

    void TakeStick()
    {
        if (!Stick.main.Exists() || steers) return;
        steers = true;
        originalStickMode = Stick.main.mode;
        Stick.main.mode = StickMode.ScreenGeneric;
        Stick.main.scaleFactor = Reach;
    }

    void GiveStickBack()
    {
        stickActive = false;
        if (!Stick.main.Exists() || !steers) return;
        steers = false;
        Stick.main.scaleFactor = 1;
        Stick.main.mode = originalStickMode;
    }

    protected override void Update()
    {
        if (!Cart.drivable || !Stick.inUse || !Stick.main.Exists()) return;
        bool steered = Stick.main.state is StickState.Start or StickState.Move && DialogManager.main.OrNull()?.IsAwaitingChoice != true;
        if (steered) Point();
        else if (stickActive) LetGo();
        if (!stickActive) return;
        stick = Maths.DampedSpring(stick, stickTarget, ref stickVelocity, Smoothing);
        marker.SetReference(stick, 0.5f);
        DistilleryWaypoint.Clear();
        Cart.SetTarget(stick);
    }

    void Point()
    {
        stickTarget = Stick.main.position;
        if (!stickActive) (stick, stickVelocity) = (stickTarget, default);
        marker.hidden = false;
        stickActive = true;
    }

    void LetGo()
    {
        marker.hidden = true;
        stickActive = false;
        stickTarget = stick;
        stickVelocity = default;
        RollOut();
    }

    void RollOut()
    {
        float pace = Cart.speed;
        var corners = Cart.agent.corners;
        var way = corners.Count > 1 ? (corners[1] - Cart.node.Position).Normalized() : Cart.node.Forward;
        if (pace > Brisk) pace *= 1 + Math.Clamp((pace - Brisk) / (Cart.maxSpeed - Brisk), 0, 1);
        Cart.SetTarget(Cart.node.Position + way * pace);
    }
}
