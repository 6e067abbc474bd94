namespace Clv;

/// <summary>Chooses the ground that the player can press: the road on board the shuttle and beside it, the other floors on foot, and the church once it is open.</summary>
public class DistilleryNavigation : VexelBehavior
{
    /// <summary>All layers but 2, which the pointer never hits, and 13, the ground for wheels.</summary>
    const int TappableLayerMask = -8197;

    [Singleton] public static DistilleryNavigation main;

    public MarkerTrigger groundMarkerTrigger, graveyardInteriorTrigger;
    public MarkerTrigger[] controlMarkerTriggers = [];
    public bool shuttleMounted;

    protected override void Start()
    {
        Pointer.mask = TappableLayerMask;
        EventManager.AddEventListener("mount-shuttle", OnMountShuttle);
        DistilleryShuttle.AddDismountListener(OnDismountShuttle);
        EventManager.AddEventListener("unlock-interior-trigger", () => graveyardInteriorTrigger.enabled = true);
        groundMarkerTrigger.enabled = false;
        graveyardInteriorTrigger.enabled = GameStateManager.CheckCondition("distillery-met-vidizazov", false);
    }

    public void OnMountShuttle() => SetState(true, true);

    public void OnDismountShuttle() => SetState(false, DistilleryShuttle.main.shuttleOnlyArea);

    void SetState(bool isMounted, bool isOnRoad)
    {
        shuttleMounted = isMounted;
        groundMarkerTrigger.enabled = isOnRoad;
        foreach (var trigger in controlMarkerTriggers) trigger.node.IsActive = !isOnRoad;
    }
}
