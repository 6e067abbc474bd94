namespace Clv;

/// <summary>The camera, far outside the hall. The lower the player character is, the further away the camera is, and the steeper it looks down. On the ring, the camera moves around the hall with the player character.</summary>
public class HotmkCamera : VexelBehavior
{
    /// <summary>Height of the player character, in metres, that counts as the bottom.</summary>
    const float BottomHeight = -55;
    /// <summary>In radians per second.</summary>
    const float MaxTurnSpeed = 20;

    [Singleton] public static HotmkCamera main;

    public CharacterManager player;
    /// <summary>The pivot of the camera, a node that points at the player character without delay, and one that tilts the camera.</summary>
    public Node orbitTransform, orbitImmediateTransform, tiltTransform;
    /// <summary>Arrows for both directions around the ring, visible while the player character is on it.</summary>
    public Node orbitHintLeft, orbitHintRight;
    public float panSmoothing = 1, panMaxSpeed = 1;
    public float orbitSmoothing = 1, orbitMaxSpeed = 2;
    public float orbitFactorSmoothing = 1, orbitFactorMaxSpeed = 1;
    /// <summary>Whether the player character is on the ring.</summary>
    public bool atTop;
    /// <summary>Zoom, from 0 to 1.</summary>
    public float closeup, closeupTarget;

    /// <summary>Smoothed depth of the player character: 0 at the top, 1 at the bottom.</summary>
    public float normalizedLocation;
    public Vector3 orbitForward = Axis.Forward;
    public float orbitFactor;
    float normalizedLocationVelocity, orbitFactorVelocity, closeupVelocity;
    Vector3 orbitForwardVelocity;

    float NormalizedDepth => player.node.Position.Y / BottomHeight;
    Vector3 ViewSide => player.node.Position.Z < 0 ? -Axis.Forward : Axis.Forward;

    protected override void Start()
    {
        EventManager.AddEventListener("actor-start-conversation", OnStartConversation);
        EventManager.AddEventListener("end-conversation", OnEndConversation);
        orbitForward = Axis.Forward;
        UpdateView();
        orbitTransform.Forward = orbitForward;
    }

    public void OnStartConversation()
    {
        if (atTop && Actor.current.OrNull()?.activeAction.OrNull()?.action != "Look") closeupTarget = 1;
    }

    public void OnEndConversation() => closeupTarget = 0;

    protected override void Update()
    {
        if (!player.Exists()) return;
        normalizedLocation = Maths.DampedSpring(normalizedLocation, NormalizedDepth, ref normalizedLocationVelocity, panSmoothing, panMaxSpeed, Clock.Delta);
        orbitFactor = Maths.DampedSpring(orbitFactor, atTop ? 1 : 0, ref orbitFactorVelocity, orbitFactorSmoothing, orbitFactorMaxSpeed, Clock.Delta);
        UpdateOrbit();
        orbitImmediateTransform.LookAt(player.node.Position);
        closeup = Maths.AccelerateTowards(closeup, closeupTarget, ref closeupVelocity, 0.2f, 0.1f);
        UpdateView();
        if (orbitHintLeft.IsActive != atTop) orbitHintLeft.IsActive = orbitHintRight.IsActive = atTop;
        Actor.playerTag = atTop ? "PseudoPlayer" : "Player";
    }

    void UpdateOrbit()
    {
        var playerDirection = GetPlayerDirection();
        // In the centre of the hall, the player character has no direction: keep the current one.
        var target = playerDirection == default ? orbitForward.Normalized() : RotateTowards(ViewSide, playerDirection, orbitFactor);
        var next = RotateTowards(orbitForward, target, MathF.Min(1, MaxTurnSpeed * Rotations.ToDegrees * Clock.Delta / MathF.Max(Rotations.Angle(orbitForward, target), 0.01f)));
        orbitForward = Maths.DampedSpring(orbitForward, next, ref orbitForwardVelocity, orbitSmoothing, orbitMaxSpeed, Clock.Delta);
        orbitTransform.Forward = orbitForward;
    }

    Vector3 GetPlayerDirection() => ((player.node.Position - node.Position) with { Y = 0 }).Normalized();

    /// <summary>Returns <paramref name="from"/>, rotated around the vertical axis by a fraction of the angle to <paramref name="to"/>.</summary>
    static Vector3 RotateTowards(Vector3 from, Vector3 to, float fraction) =>
        Rotations.FromAxisAngle(Axis.Up, Rotations.SignedAngle(from, to, Axis.Up) * fraction).Rotate(from.Normalized());

    /// <summary>Updates the camera's distance, pitch and field of view for the current depth and zoom.</summary>
    void UpdateView()
    {
        float depth = Math.Clamp(normalizedLocation, 0, 1), basePitch = closeup + 4;
        if (Camera.Main is not { } camera) return;
        camera.node.LocalPosition = new Vector3(0, 0, 120 + 90 * depth);
        camera.node.LocalEuler = new Vector3(basePitch + depth * (17 - basePitch), 180, 0);
        camera.fieldOfView = Lerp.EaseInOut(10, 14, normalizedLocation, 0.5f, 0.5f) - 4 * Math.Clamp(closeup, 0, 1);
        tiltTransform.LocalEuler = new Vector3(20 + 2 * depth, 0, 0);
    }

    /// <summary>Applies the player character's direction and depth to the view without a transition.</summary>
    public void SnapToPlayer()
    {
        var playerDirection = GetPlayerDirection();
        orbitForward = atTop && playerDirection != default ? playerDirection : ViewSide;
        orbitFactor = atTop ? 1 : 0;
        normalizedLocation = NormalizedDepth;
        normalizedLocationVelocity = orbitFactorVelocity = 0;
        orbitForwardVelocity = default;
        UpdateView();
        orbitImmediateTransform.LookAt(player.node.Position);
        orbitTransform.Forward = orbitForward;
    }
}
