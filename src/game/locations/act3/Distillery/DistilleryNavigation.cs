namespace Clv;

/// <summary>Which ground takes taps: the road while one rides, the rooms while one walks, and the church once it is open.</summary>
public class DistilleryNavigation : VexelBehavior
{
    /// <summary>All but what only senses, and the wheels' own ground.</summary>
    const int Tappable = -8197;

    [Singleton] public static DistilleryNavigation main;

    public MarkerTrigger groundMarkerTrigger, graveyardInteriorTrigger;
    public MarkerTrigger[] controlMarkerTriggers = [];
    public bool shuttleMounted;

    protected override void Start()
    {
        Pointer.mask = Tappable;
        EventManager.AddEventListener("mount-shuttle", OnMountShuttle);
        DistilleryShuttle.WhenLeft(OnDismountShuttle);
        EventManager.AddEventListener("unlock-interior-trigger", () => graveyardInteriorTrigger.enabled = true);
        groundMarkerTrigger.enabled = false;
        graveyardInteriorTrigger.enabled = GameStateManager.CheckCondition("distillery-met-vidizazov", false);
    }

    public void OnMountShuttle() => Set(true, true);

    public void OnDismountShuttle() => Set(false, DistilleryShuttle.main.shuttleOnlyArea);

    void Set(bool mounted, bool onRoad)
    {
        shuttleMounted = mounted;
        groundMarkerTrigger.enabled = onRoad;
        foreach (var trigger in controlMarkerTriggers) trigger.node.Active = !onRoad;
    }
}
