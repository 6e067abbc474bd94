namespace Clv;

/// <summary>Shows the actors that fit the situation: on the surface, underground, on foot, on the shuttle or beside the truck.</summary>
public class DistilleryActorManager : VexelBehavior
{
    public TextAsset initialPriorities;
    public Node surface, underground, shuttle, tour, truckTour;

    protected override void Create()
    {
        Swap("start-truck-tour", truckTour, tour);
        Swap("end-truck-tour", tour, truckTour);
        Swap("shuttle-driver-mounted", shuttle, tour);
        Swap("shuttle-driver-dismounted", tour, shuttle);
        Swap("shuttle-hard-reset", tour, shuttle);
        EventManager.AddEventListener("pew-reached-bottom", () => tour.Active = underground.Active = true);
    }

    static void Swap(string occasion, Node on, Node off) => EventManager.AddEventListener(occasion, () => (on.Active, off.Active) = (true, false));

    protected override void Start()
    {
        Selectable.Prioritize(initialPriorities.text, 1, 1);
        EventManager.TriggerEvent("gamepad-actions-prioritized");
        truckTour.Active = shuttle.Active = false;
        bool below = GameStateManager.CheckCondition("distillery-met-vidizazov", false);
        underground.Active = tour.Active = below;
        surface.Active = !below;
    }
}
