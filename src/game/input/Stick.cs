/*
 * Reads a gamepad stick on each update, smooths it and derives whether it was just pushed, is
 * held, was just released or rests. The result goes to the update method of one mode, either the
 * configured one or one chosen from what the scene contains. Messages for colliders take a
 * separate path: Dispatch queues them and PhysicsStep delivers them.
 */
namespace Clv;

public enum StickInput { Move, Look, Manual }
public enum StickState { Rest, Start, Stop, Move }
public enum StickMode { Default, WorldMarker, ScreenMarker, ScreenGeneric, Manual }

public readonly record struct StickEvent(Collider collider, string message);

/// <summary>Uses the gamepad's stick as a pointer. Depending on <see cref="mode"/>, it moves the marker ahead of the character, sends events to the objects around it, or leaves both to other code.</summary>
public partial class Stick : VexelBehavior
{
    [Singleton] public static Stick main;
    /// <summary>Whether the gamepad is the active device.</summary>
    public static bool inUse;
    /// <summary>
    /// While set, Update returns before reading the stick, so state and offsets keep their last
    /// values.
    /// </summary>
    public static bool locked;

    public StickInput input;
    public StickMode mode;
    /// <summary>Effect of vertical input if the camera looks horizontally, from 0 to 1.</summary>
    public float altitudeFactor = 0.25f;
    public float scaleFactor = 1;
    public bool correctAspect = true;
    /// <summary>Smoothing time in seconds. If 0, the input follows the stick at <see cref="maxOffsetSpeed"/>.</summary>
    public float smoothing;
    public float maxOffsetSpeed = 32;
    public Node player;
    public Func<Vector2> source;

    public StickState state;
    public Vector2 offsetInput, offsetRaw;
    /// <summary>The input after the adjustments of the current mode.</summary>
    public Vector2 offset;
    public Vector3 origin, direction, position, normal;
    public Queue<StickEvent> events = new();

    Vector2 offsetLast, offsetRawLast, smoothingVelocity;
    Collider lastCollider;

    public bool atRest => state == StickState.Rest;
    public bool started => state == StickState.Start;
    public bool stopped => state == StickState.Stop;
    public bool moving => state == StickState.Move;

    public static bool Instantiate()
    {
        if (main.Exists()) return false;
        new Node("_Stick").Add<Stick>();
        return true;
    }

    protected override void Create()
    {
        locked = inUse = false;
    }

    /// <summary>Called when another device becomes active. The character can move freely again.</summary>
    public void Clear()
    {
        // With the previous raw input cleared too, a stick that is still pushed is next reported
        // as Start, and the interrupted push gets no Stop.
        offsetInput = offsetRaw = offsetLast = offsetRawLast = smoothingVelocity = default;
        state = StickState.Rest;
        events = new Queue<StickEvent>();
        lastCollider = null;
        if (Marker.main.Exists()) RestoreFreeMovement(Marker.main.platform.OrNull());
    }

    protected override void Update()
    {
        if (!inUse || locked || !Devices.Display.IsFocused) return;
        offsetRaw = ReadInput();
        SmoothInput();
        // The raw input decides, not the smoothed one, so Stop comes at once on release even if
        // offsetInput is still gliding back. Raw X values of 0, 0.5, 0.6, 0, 0 give Rest, Start,
        // Move, Stop, Rest.
        bool isPushed = offsetRaw != default, wasPushed = offsetRawLast != default;
        state = isPushed ? wasPushed ? StickState.Move : StickState.Start : wasPushed ? StickState.Stop : StickState.Rest;
        switch (mode == StickMode.Default ? ChooseMode() : mode)
        {
            case StickMode.WorldMarker: UpdateWorldMarker(); break;
            case StickMode.ScreenMarker: UpdateScreenMarker(); break;
            case StickMode.ScreenGeneric: UpdateScreenGeneric(); break;
            default: UpdateManual(); break;
        }
        // Stored only after the mode has run, so that until then these fields hold the values of
        // the previous update.
        offsetLast = offsetInput;
        offsetRawLast = offsetRaw;
    }

    Vector2 ReadInput()
    {
        // Returning zero instead of skipping the update lets a held stick pass through Stop to
        // Rest when the game pauses.
        if (Gamepad.locked || GameStateManager.paused || InputManager.main.Exists() && InputManager.main.escaped) return default;
        return input switch
        {
            StickInput.Move => Gamepad.actions.Move.Value,
            StickInput.Look => Gamepad.actions.Look.Value,
            _ => source?.Invoke() ?? default,
        };
    }

    void SmoothInput()
    {
        if (smoothing == 0)
        {
            // At a speed of 32 and a frame of 0.02 s, a step is at most 0.64, so a push from 0 to
            // 1 takes two updates. The last step lands on the target without overshooting.
            var difference = offsetRaw - offsetInput;
            float maxStep = maxOffsetSpeed * Clock.Delta;
            offsetInput = difference.Length() <= maxStep ? offsetRaw : offsetInput + difference.Normalized() * maxStep;
            return;
        }
        offsetInput.X = Maths.DampedSpring(offsetInput.X, offsetRaw.X, ref smoothingVelocity.X, smoothing, maxOffsetSpeed, Clock.Delta);
        offsetInput.Y = Maths.DampedSpring(offsetInput.Y, offsetRaw.Y, ref smoothingVelocity.Y, smoothing, maxOffsetSpeed, Clock.Delta);
        // The spring only approaches its target. This ends the approach, so that a released stick
        // gives exactly zero.
        if (smoothingVelocity.Length() < 0.01f) offsetInput = offsetRaw;
    }

    StickMode ChooseMode()
    {
        // An active follower of the marker takes precedence over a player.
        if (Marker.main.Exists() && Marker.main.IsActiveAndEnabled && Marker.main.follower is { } follower && follower.Exists() && follower.IsActiveAndEnabled) return StickMode.WorldMarker;
        return FindPlayer() != null ? StickMode.ScreenGeneric : StickMode.Manual;
    }

    public Node FindPlayer() => player.OrNull() ?? Stage.FindTagged("PseudoPlayer") ?? Stage.FindTagged("Player") ?? Stage.FindTagged(Actor.playerTag);

    public void UpdateManual() => offset = offsetInput;

    // ---- messages, sent in the next physics step

    public void Dispatch(Collider collider, string message)
    {
        if (collider != null) events.Enqueue(new StickEvent(collider, message));
    }

    protected override void PhysicsStep()
    {
        // A collider can vanish between queueing and delivery, hence the check here. What a
        // receiver queues meanwhile is still sent in this step.
        while (events.TryDequeue(out var stickEvent))
            if (stickEvent.collider.Exists()) stickEvent.collider.Send(stickEvent.message);
    }
}
