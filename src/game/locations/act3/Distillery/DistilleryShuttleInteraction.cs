namespace Clv;

/// <summary>Lets the characters get on and off the shuttle, and the player drive once everyone is seated.</summary>
public class DistilleryShuttleInteraction : VexelBehavior
{
    /// <summary>Seconds after which the shuttle stops waiting for passengers.</summary>
    const float BoardingTimeout = 15;

    [Singleton] public static DistilleryShuttleInteraction main;

    /// <summary>Seconds that the shuttle must have stopped for before its actions are offered on board.</summary>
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

    static DistilleryShuttle Shuttle => DistilleryShuttle.main;

    protected override void Create()
    {
        sphereCollider = Get<SphereCollider>();
    }

    protected override void Start()
    {
        actor = Get<Actor>();
        mountAction = actor.Find("Travel");
        dismountAction = actor.Find("Cancel");
        OfferActions(false);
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

    /// <summary>Offers getting off if <paramref name="isRiding"/> is set, and getting on otherwise.</summary>
    void OfferActions(bool isRiding)
    {
        // The shuttle is not available after the tour.
        mountAction.condition = isRiding ? disabledCondition : enabledCondition + "+!distillery-tour-completed";
        dismountAction.condition = isRiding ? enabledCondition : disabledCondition;
        // Some conversations are only offered on board, or only on foot.
        GameStateManager.SetGameVar("temp:riding", isRiding);
        actor.SetActions();
    }

    void OnMountShuttle()
    {
        raverav.ClearFollow();
        ravida.ClearFollow();
        actor.suppress = true;
        Marker.main.Lock();
        Marker.main.target = Shuttle.node.Position;
        Shuttle.Reset();
        foreach (var rider in Stage.FindAll<DistilleryShuttleRider>()) rider.Mount();
        mountWorkaroundCheck = true;
        mountWorkaroundTimeout = BoardingTimeout;
    }

    void OnDismountShuttle()
    {
        Shuttle.drivable = false;
        actor.suppress = true;
        mountWorkaroundCheck = false;
        foreach (var rider in Stage.FindAll<DistilleryShuttleRider>()) rider.Dismount();
        // Makes the shuttle an obstacle to walking characters again.
        Shuttle.UpdatePassengers();
        if (DistilleryShuttleRider.AreAllWalking) EventManager.TriggerEvent("shuttle-passengers-dismounted");
        // Save here rather than in the action, because at a waypoint the passengers get off without any action.
        GameStateManager.Save();
    }

    void OnPassengersMounted()
    {
        idleTimeout = 0;
        OfferActions(true);
        Shuttle.drivable = true;
    }

    void OnPassengersDismounted()
    {
        OfferActions(false);
        actor.suppress = false;
        FormParty();
    }

    void OnHardReset()
    {
        mountWorkaroundCheck = false;
        idleTimeout = 0;
        OfferActions(false);
        UnlockPlayer();
        FormParty();
    }

    void FormParty()
    {
        raverav.Follow(vidizazov);
        ravida.Follow(raverav);
    }

    void UnlockPlayer()
    {
        actor.suppress = Actor.suppressAll = false;
        Marker.main.Unlock(true);
    }

    protected override void Update()
    {
        sphereCollider.radius = radius;
        idleTimeout = Shuttle.idling ? idleTimeout + Clock.Delta : 0;
        if (Shuttle.drivable) actor.suppress = idleTimeout <= actionDelay;
        if (!mountWorkaroundCheck) return;
        mountWorkaroundTimeout = Motion.MoveTowards(mountWorkaroundTimeout, 0, Clock.Delta);
        if (mountWorkaroundTimeout > 0) return;
        mountWorkaroundCheck = false;
        if (!Shuttle.drivable) OnBoardingTimeout();
    }

    /// <summary>Stops waiting for a passenger who doesn't come. Those who are seated can get off again.</summary>
    void OnBoardingTimeout()
    {
        Shuttle.HardReset();
        EventManager.TriggerEvent("shuttle-mountWorkaround");
        idleTimeout = 0;
        OfferActions(true);
        UnlockPlayer();
    }
}
