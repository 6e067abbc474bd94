namespace Clv;

public enum DistilleryShuttleState { WalkApproaching, Walk, MountPending, MountApproaching, Mount, Riding, DismountPending, Dismount }

/// <summary>A character who gets on the shuttle, sways with it, and gets off again.</summary>
[Order(-1)]
public partial class DistilleryShuttleRider : VexelBehavior
{
    /// <summary>Animation layers, above those of normal movement.</summary>
    const int SteerLayer = 50, MountLayer = 51;
    const float MountSpeed = 0.5f, DismountSpeed = 1;
    const float GroundSearchDistance = 5;
    /// <summary>Distance to the seat, in metres, within which the character can get on.</summary>
    const float MaxMountDistance = 3;

    /// <summary>The rider's seat.</summary>
    public Node attachment;
    public DistilleryShuttleState state = DistilleryShuttleState.Walk;
    public NavAgent agent;
    public CharacterManager manager;
    public CharacterPointOfInterest poi;
    public CharacterShadow shadow;
    public ClipState mount, dismount, steerForward, steerBackward, steerLeft, steerRight;
    /// <summary>Progress of getting on or off, from 0 to 1.</summary>
    public float mountTime;
    public Vector3 mountPosition;
    public Quaternion mountRotation, dismountRotation;
    public float actionTimeout;

    protected static DistilleryShuttle Shuttle => DistilleryShuttle.main;
    public static bool AreAllWalking => Stage.FindAll<DistilleryShuttleRider>().All(r => r.state == DistilleryShuttleState.Walk);
    ClipState[] SteeringClips => [steerForward, steerBackward, steerLeft, steerRight];

    protected override void Start()
    {
        state = DistilleryShuttleState.Walk;
        manager = Get<CharacterManager>();
        agent = manager.agent;
        poi = Get<CharacterPointOfInterest>();
        shadow = node.GetInChildren<CharacterShadow>();
        SetupAnimation();
        EventManager.AddEventListener("shuttle-workaround", OnWorkaround);
        EventManager.AddEventListener("shuttle-hard-reset", HardReset);
    }

    protected override void OnEnabled() => SetupAnimation();

    /// <summary>Prepares the clips. They are not played: the updates of each state set their time.</summary>
    public virtual void SetupAnimation()
    {
        mount = PrepareClip("ShuttleMount", MountLayer, 0);
        dismount = PrepareClip("ShuttleDismount", MountLayer, 0);
        steerForward = PrepareClip("ShuttleSteerForward", SteerLayer, 0.25f);
        steerBackward = PrepareClip("ShuttleSteerBackward", SteerLayer, 0.25f);
        steerLeft = PrepareClip("ShuttleSteerLeft", SteerLayer, 0.25f);
        steerRight = PrepareClip("ShuttleSteerRight", SteerLayer, 0.25f);
        myAnimation.SyncLayer(SteerLayer);
    }

    ClipState PrepareClip(string clip, int layer, float weight)
    {
        var clipState = myAnimation[clip];
        (clipState.Layer, clipState.Enabled, clipState.Speed, clipState.Weight, clipState.Time) = (layer, false, 0, weight, 0);
        return clipState;
    }

    void SetSteeringClipsEnabled(bool areEnabled)
    {
        foreach (var clip in SteeringClips) clip.Enabled = areEnabled;
    }

    // ---- boarding

    /// <summary>Starts boarding, one second later for each passenger before this one.</summary>
    public virtual void Mount()
    {
        if (state is not (DistilleryShuttleState.Walk or DistilleryShuttleState.WalkApproaching)) return;
        // A character who has only just got off still counts as a passenger.
        bool isCounted = state == DistilleryShuttleState.WalkApproaching;
        state = DistilleryShuttleState.MountPending;
        actionTimeout = isCounted ? Shuttle.totalPassengers - 1 : Shuttle.totalPassengers;
        if (!isCounted) Shuttle.totalPassengers++;
    }

    /// <summary>Gets off, or stops boarding if the character has not started to get on yet.</summary>
    public virtual void Dismount()
    {
        switch (state)
        {
            case DistilleryShuttleState.Riding:
                actionTimeout = 0.5f * Math.Max(Shuttle.totalPassengers - Shuttle.loadedPassengers, 0);
                Shuttle.loadedPassengers = Math.Max(Shuttle.loadedPassengers - 1, 0);
                state = DistilleryShuttleState.DismountPending;
                break;
            case DistilleryShuttleState.Mount:
                mount.Enabled = false;
                actionTimeout = 0;
                state = DistilleryShuttleState.DismountPending;
                break;
            case DistilleryShuttleState.MountPending or DistilleryShuttleState.MountApproaching:
                manager.ClearMove(true);
                actionTimeout = 0;
                state = DistilleryShuttleState.WalkApproaching;
                OnDismount();
                break;
        }
    }

    /// <summary>Puts the rider into the seat at once.</summary>
    public virtual void OnWorkaround()
    {
        if (state == DistilleryShuttleState.Riding) return;
        actionTimeout = float.PositiveInfinity;
        manager.ClearMove(true);
        node.SetPositionAndRotation(attachment.Position, attachment.Rotation);
        SetSteeringClipsEnabled(true);
        shadow.FadeOut();
        agent.enabled = mount.Enabled = dismount.Enabled = false;
        if (poi.Exists()) poi.baseTransform = Shuttle.node;
        TakeSeat();
    }

    void TakeSeat()
    {
        state = DistilleryShuttleState.Riding;
        Shuttle.loadedPassengers++;
        // A late passenger counts again, although the shuttle has stopped waiting.
        Shuttle.totalPassengers = Math.Max(Shuttle.totalPassengers, Shuttle.loadedPassengers);
        OnMount();
        if (Shuttle.loadedPassengers == Shuttle.totalPassengers) EventManager.TriggerEvent("shuttle-passengers-mounted");
    }

    /// <summary>Places the rider on foot beside the shuttle.</summary>
    public virtual void HardReset()
    {
        manager.Reset();
        mountTime = 0;
        state = DistilleryShuttleState.Walk;
        actionTimeout = float.PositiveInfinity;
        SetupAnimation();
        shadow.FadeIn();
        if (poi.Exists()) poi.baseTransform = null;
        agent.enabled = false;
        var seatPosition = attachment.Position;
        node.SetPositionAndRotation(seatPosition + (seatPosition - Shuttle.node.Position).Normalized(), Rotations.LookRotation(-attachment.Forward with { Y = 0 }) ?? node.Rotation);
        agent.enabled = true;
    }

    // ---- for subclasses

    public virtual void OnMount() { }
    public virtual void OnDismount() { }
    public virtual void OnStartedMount() { }
    public virtual void OnStartedDismount() { }
}
