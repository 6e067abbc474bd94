namespace Clv;

/// <summary>Lets the characters get on and off the shuttle, and the player drive once everyone is seated.</summary>
public class DistilleryShuttleInteraction : VexelBehavior
{
    /// <summary>Seconds after which the shuttle stops waiting for passengers.</summary>
    const float BoardingTime = 15;

    [Singleton] public static DistilleryShuttleInteraction main;

    /// <summary>Seconds that the shuttle must have stopped for before its actions are offered to the passengers.</summary>
    public float actionDelay = 1.5f;
    public CharacterManager vidizazov, raverav, ravida;
    public string enabledCondition = "distillery-saw-carts", disabledCondition = "nil";
    /// <summary>Distance in metres within which the shuttle offers its actions.</summary>
    public float radius = 10;
    public Actor actor;
    public ActorAction mountAction, dismountAction;
    public float idleTimeout;
    public SphereCollider sphereCollider;
    public bool mountWorkaroundCheck;
    public float mountWorkaroundTimeout;

    static DistilleryShuttle Cart => DistilleryShuttle.main;

    protected override void Create()
    {
        sphereCollider = Get<SphereCollider>();
    }

    protected override void Start()
    {
        actor = Get<Actor>();
        mountAction = actor.Find("Travel");
        dismountAction = actor.Find("Cancel");
        Offer(false);
        foreach (var (name, action) in (ReadOnlySpan<(string, Action)>)[
            ("mount-shuttle", OnMountShuttle),
            ("dismount-shuttle", OnDismountShuttle),
            ("shuttle-driver-dismounted", () => Marker.main.Unlock()),
            ("shuttle-passengers-mounted", OnPassengersMounted),
            ("shuttle-passengers-dismounted", OnPassengersDismounted),
            ("shuttle-hard-reset", OnHardReset),
            ("pre-save", DistilleryShuttleWaypoint.SaveToGameVars)])
            EventManager.AddEventListener(name, action);
    }

    /// <summary>Offers getting off if <paramref name="off"/> is set, and getting on otherwise.</summary>
    void Offer(bool off)
    {
        // The shuttle is not available after the tour.
        mountAction.condition = off ? disabledCondition : enabledCondition + "+!distillery-tour-completed";
        dismountAction.condition = off ? enabledCondition : disabledCondition;
        // Some conversations are only offered on board.
        GameStateManager.SetGameVar("temp:riding", off);
        actor.SetActions();
    }

    void OnMountShuttle()
    {
        raverav.ClearFollow();
        ravida.ClearFollow();
        actor.suppress = true;
        Marker.main.Lock();
        Marker.main.target = Cart.node.Position;
        Cart.Reset();
        foreach (var rider in Stage.All<DistilleryShuttleRider>()) rider.Mount();
        mountWorkaroundCheck = true;
        mountWorkaroundTimeout = BoardingTime;
    }

    void OnDismountShuttle()
    {
        Cart.drivable = false;
        actor.suppress = true;
        mountWorkaroundCheck = false;
        foreach (var rider in Stage.All<DistilleryShuttleRider>()) rider.Dismount();
        // Makes the shuttle an obstacle to walking characters again.
        Cart.CountPassengers();
        if (DistilleryShuttleRider.EverybodyWalks) EventManager.TriggerEvent("shuttle-passengers-dismounted");
        // Save here and not with the action: at a waypoint, the passengers get off without one.
        GameStateManager.Save();
    }

    void OnPassengersMounted()
    {
        idleTimeout = 0;
        Offer(true);
        Cart.drivable = true;
    }

    void OnPassengersDismounted()
    {
        Offer(false);
        actor.suppress = false;
        Follow();
    }

    void OnHardReset()
    {
        mountWorkaroundCheck = false;
        idleTimeout = 0;
        Offer(false);
        SetFree();
        Follow();
    }

    void Follow()
    {
        raverav.Follow(vidizazov);
        ravida.Follow(raverav);
    }

    void SetFree()
    {
        actor.suppress = Actor.suppressAll = false;
        Marker.main.Unlock(true);
    }

    protected override void Update()
    {
        sphereCollider.radius = radius;
        idleTimeout = Cart.idling ? idleTimeout + Clock.Delta : 0;
        if (Cart.drivable) actor.suppress = idleTimeout <= actionDelay;
        if (!mountWorkaroundCheck) return;
        mountWorkaroundTimeout = Motion.MoveTowards(mountWorkaroundTimeout, 0, Clock.Delta);
        if (mountWorkaroundTimeout > 0) return;
        mountWorkaroundCheck = false;
        if (!Cart.drivable) GiveUp();
    }

    /// <summary>Stops waiting for a passenger who doesn't come. Those who are seated can get off again.</summary>
    void GiveUp()
    {
        Cart.HardReset();
        EventManager.TriggerEvent("shuttle-mountWorkaround");
        idleTimeout = 0;
        Offer(true);
        SetFree();
    }
}
