/*
 * Switches whole groups of actors on and off: Start picks the initial groups from the saved game,
 * and the listeners registered in Create swap them as shuttle, truck tour and pew events arrive.
 */
namespace Clv;

/// <summary>Shows the actors that fit the situation: on the surface, underground, on foot, on the shuttle or during the truck tour.</summary>
public class DistilleryActorManager : VexelBehavior
{
    public TextAsset initialPriorities;
    public Node surface, underground, shuttle, tour, truckTour;

    protected override void Create()
    {
        SwapOnEvent("start-truck-tour", truckTour, tour);
        SwapOnEvent("end-truck-tour", tour, truckTour);
        SwapOnEvent("shuttle-driver-mounted", shuttle, tour);
        SwapOnEvent("shuttle-driver-dismounted", tour, shuttle);
        SwapOnEvent("shuttle-hard-reset", tour, shuttle);
        EventManager.AddEventListener("pew-reached-bottom", () => tour.IsActive = underground.IsActive = true);
    }

    /// <summary>
    /// Both states are assigned outright rather than toggled, so a repeated event gives the same
    /// result.
    /// </summary>
    static void SwapOnEvent(string eventName, Node activatedNode, Node deactivatedNode) => EventManager.AddEventListener(eventName, () => (activatedNode.IsActive, deactivatedNode.IsActive) = (true, false));

    protected override void Start()
    {
        Selectable.Prioritize(initialPriorities.Text, 1, 1);
        // Sent after the priorities from the text are applied, so that the -20 and -19 which
        // DistilleryActionPriority sets in response come last.
        EventManager.TriggerEvent("gamepad-actions-prioritized");
        truckTour.IsActive = shuttle.IsActive = false;
        bool isUnderground = GameStateManager.CheckCondition("distillery-met-vidizazov", false);
        underground.IsActive = tour.IsActive = isUnderground;
        surface.IsActive = !isUnderground;
    }
}
