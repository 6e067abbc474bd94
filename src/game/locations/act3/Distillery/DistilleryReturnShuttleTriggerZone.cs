namespace Clv;

/// <summary>The shuttle's parking bay. The event "park-shuttle" brings the shuttle back slowly, and lets it ignore the edges of the navigation mesh.</summary>
public class DistilleryReturnShuttleTriggerZone : VexelBehavior
{
    const float ParkingSpeed = 4, RoadSpeed = 8;

    public static DistilleryReturnShuttleTriggerZone main;

    public Node homePosition;
    /// <summary>Blocks the end of the bay while the shuttle is in use.</summary>
    public Node homeObstacle;
    public Actor returnActor;

    static DistilleryShuttle Cart => DistilleryShuttle.main;

    protected override void Create() => main = this;

    protected override void Start()
    {
        homeObstacle.Active = false;
        EventManager.AddEventListener("park-shuttle", OnParkShuttle);
        EventManager.AddEventListener("shuttle-passengers-mounted", () => homeObstacle.Active = true);
        DistilleryShuttle.WhenLeft(() => homeObstacle.Active = false);
    }

    void OnParkShuttle()
    {
        returnActor.suppress = true;
        homeObstacle.Active = false;
        Cart.maxSpeed = ParkingSpeed;
        Cart.ignoreClearance = true;
        Cart.SetTarget(homePosition.Position);
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.name != "DistilleryShuttle") return;
        returnActor.suppress = false;
        homeObstacle.Active = true;
        Cart.ignoreClearance = false;
        Cart.maxSpeed = RoadSpeed;
        Cart.enableHeadlights = true;
    }
}
