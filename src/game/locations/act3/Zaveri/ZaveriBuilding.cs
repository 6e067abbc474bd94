/*
 * Start puts the camera at the left of its path and shows the lantern; Update then slides the
 * camera along x from -2.5 to 0 as travelTime grows. The "take-lantern" event hides the lantern
 * until Start runs again.
 */
namespace Clv;

/// <summary>A house with a lantern that the player can take.</summary>
public class ZaveriBuilding : ZaveriView
{
    const float TravelDuration = 10;

    public Node lantern;
    public float travelTime;
    bool eventsAdded;

    protected override void Start()
    {
        SimulationCamera.node.Position = new Vector3(-2.5f, 1.5f, 1.5f);
        SimulationCamera.node.Euler = new Vector3(7, CameraYaw, 0);
        SimulationCamera.fieldOfView = 40;
        SetFog(0, 4);
        Simulation.autoClearGhosting = false;
        travelTime = 0;
        lantern.IsActive = true;
        // Everything above is reset on each run of Start, but a second registration would add the
        // listener and the debug key twice.
        if (eventsAdded) return;
        eventsAdded = true;
        ZaveriSkeleton.ExpandBounds(lantern);
        EventManager.AddEventListener("take-lantern", OnTakeLantern);
        DebugManager.AddKey(Key.T, OnTakeLantern);
    }

    protected override void Update()
    {
        Advance(ref travelTime, TravelDuration);
        SimulationCamera.node.Position = new Vector3(Lerp.EaseIn(-2.5f, 0, travelTime), 1.5f, 1.5f);
    }

    public void OnTakeLantern() => lantern.IsActive = false;
}
