namespace Clv;

/// <summary>Drives the cart by the stick: it goes where the stick points, and rolls out when it is let go, or needed for an answer.</summary>
public class DistilleryShuttleGamepad : VexelBehavior
{
    const float Smoothing = 0.25f, Reach = 1.2f;
    /// <summary>Faster than this it rolls further.</summary>
    const float Brisk = 4;

    public DistilleryShuttleGamepadMarker marker;
    public bool stickActive;
    /// <summary>Where the stick points, softly and just now.</summary>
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
