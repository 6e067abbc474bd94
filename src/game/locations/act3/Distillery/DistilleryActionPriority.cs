namespace Clv;

/// <summary>Gives a low gamepad priority to conversations with workers and to asides between the visitors. After the truck tour, resets the priority of the waypoint beside the truck, and removes its tab locking.</summary>
public class DistilleryActionPriority : VexelBehavior
{
    public Actor waypointShipping;

    protected override void Create()
    {
        EventManager.AddEventListener("gamepad-actions-prioritized", OnGamepadActionsPrioritized);
        EventManager.AddEventListener("end-truck-tour", OnEndTruckTour);
    }

    static void OnGamepadActionsPrioritized()
    {
        foreach (var action in Stage.FindAll<ActorAction>())
        {
            if (action.action is not ("Skeleton" or "Companion")) continue;
            action.priority = action.action == "Skeleton" ? -20 : -19;
            action.Get<Actor>()?.UpdatePriorities();
        }
    }

    void OnEndTruckTour()
    {
        waypointShipping.locking = ActorTabLocking.None;
        waypointShipping.Find("Waypoint").priority = 0;
        waypointShipping.UpdatePriorities();
    }
}
