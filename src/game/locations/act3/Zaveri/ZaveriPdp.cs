/*
 * Sets up the camera and fog of the room and switches the skeletons on and off by event.
 * ZaveriSimulation.Load sends Start at each visit, so the skeletons are hidden again every time.
 */
namespace Clv;

/// <summary>A room with cabinets, in which skeletons can appear.</summary>
public class ZaveriPdp : ZaveriView
{
    public Node skeletons;
    bool started;

    protected override void Start()
    {
        SimulationCamera.node.Position = new Vector3(0, 0, 11);
        SimulationCamera.node.Euler = new Vector3(0, CameraYaw, 0);
        SetFog(0, 25);
        skeletons.IsActive = false;
        // Start runs once per load, and without this flag each visit would register the listeners
        // again.
        if (started) return;
        started = true;
        EventManager.AddEventListener("pdp-skeletons-appear", OnSkeletonsAppear);
        EventManager.AddEventListener("pdp-skeletons-disappear", OnSkeletonsDisappear);
        DebugManager.AddKey(Key.S, OnSkeletonsAppear);
    }

    public void OnSkeletonsAppear() => skeletons.IsActive = true;
    public void OnSkeletonsDisappear() => skeletons.IsActive = false;
}
