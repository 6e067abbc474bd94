namespace Clv;

/// <summary>A destination of the shuttle. When the player chooses it, the shuttle drives there and the passengers get off.</summary>
public class DistilleryWaypoint : VexelBehavior
{
    public static float proximity = 5;
    public static DistilleryWaypoint waypointPending;

    public bool haveShuttle;
    public Actor actor;
    /// <summary>Marks the destination on the ground while its tab is open.</summary>
    public CharacterShadow shadow;

    static DistilleryShuttle Shuttle => DistilleryShuttle.main;

    /// <summary>Cancels the chosen destination, for example because the player steers.</summary>
    public static void Clear() => waypointPending = null;

    protected override void Create()
    {
        waypointPending = null;
        actor = Get<Actor>();
    }

    protected override void Start()
    {
        shadow = node.FindDescendant("CharacterShadow")?.Get<CharacterShadow>();
        if (shadow != null) shadow.fadeSpeed = 4;
        EventManager.AddEventListener("shuttle-hard-reset", Clear);
    }

    protected override void PhysicsStep() => haveShuttle = false;

    void OnTriggerStay(Collider other) => haveShuttle |= other.node.name == "DistilleryShuttle";

    protected override void Update()
    {
        bool isNear = Vector3.Distance(Shuttle.node.Position, node.Position) < proximity;
        actor.suppress = !haveShuttle || isNear || !Shuttle.drivable || waypointPending.Exists();
        if (haveShuttle && isNear && waypointPending == this && Shuttle.idling && Shuttle.drivable)
        {
            Clear();
            EventManager.TriggerEvent("dismount-shuttle");
        }
        if (shadow == null) return;
        if (actor.tab?.GetOpenedState() == true) shadow.FadeIn();
        else shadow.FadeOut();
    }
}
