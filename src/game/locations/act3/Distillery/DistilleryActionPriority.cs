namespace Clv;

/// <summary>Gives skeletons and companions the lowest gamepad priority, and makes the shipping waypoint an ordinary one after the truck tour.</summary>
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
        foreach (var action in Stage.All<ActorAction>())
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
