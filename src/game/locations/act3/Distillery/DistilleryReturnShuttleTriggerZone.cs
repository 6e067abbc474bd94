namespace Clv;

/// <summary>The shuttle's parking bay. The event "park-shuttle" brings the shuttle back slowly, and lets it ignore the edges of the navigation mesh.</summary>
public class DistilleryReturnShuttleTriggerZone : VexelBehavior
{
    const float ParkingSpeed = 4, RoadSpeed = 8;

    public static DistilleryReturnShuttleTriggerZone main;

    public Node homePosition;
    /// <summary>Blocks the end of the bay while the characters are on board, except while the shuttle parks.</summary>
    public Node homeObstacle;
    public Actor returnActor;

    static DistilleryShuttle Shuttle => DistilleryShuttle.main;

    protected override void Create() => main = this;

    protected override void Start()
    {
        homeObstacle.IsActive = false;
        EventManager.AddEventListener("park-shuttle", OnParkShuttle);
        EventManager.AddEventListener("shuttle-passengers-mounted", () => homeObstacle.IsActive = true);
        DistilleryShuttle.AddDismountListener(() => homeObstacle.IsActive = false);
    }

    void OnParkShuttle()
    {
        returnActor.suppress = true;
        homeObstacle.IsActive = false;
        Shuttle.maxSpeed = ParkingSpeed;
        Shuttle.ignoreClearance = true;
        Shuttle.SetTarget(homePosition.Position);
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.name != "DistilleryShuttle") return;
        returnActor.suppress = false;
        homeObstacle.IsActive = true;
        Shuttle.ignoreClearance = false;
        Shuttle.maxSpeed = RoadSpeed;
        Shuttle.enableHeadlights = true;
    }
}
