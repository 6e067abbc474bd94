/*
 * Two timers with different durations drive the view: travelTime brings the camera from z = 10 to
 * 0, while fogTime moves the far end of the fog from 15 to 30. Start sets both to zero and
 * restarts the skeletons, so each run begins alike.
 */
namespace Clv;

/// <summary>A crystal with people inside. They become visible as the camera approaches and the fog lifts.</summary>
public class ZaveriCrystal : ZaveriView
{
    const float TravelDuration = 10, FogDuration = 20;

    public ZaveriSkeleton[] skeletons = [];
    public float travelTime, fogTime;

    protected override void Start()
    {
        SimulationCamera.node.Position = new Vector3(0, 10, 0);
        SimulationCamera.node.Euler = new Vector3(-10, CameraYaw, 0);
        SimulationCamera.fieldOfView = 40;
        SetFog(0, 15);
        travelTime = fogTime = 0;
        foreach (var skeleton in skeletons) skeleton.Restart();
    }

    protected override void Update()
    {
        Advance(ref travelTime, TravelDuration);
        Advance(ref fogTime, FogDuration);
        SimulationCamera.node.LocalPosition = new Vector3(0, 1, Lerp.EaseIn(10, 0, travelTime));
        Simulation.fogFar = Lerp.EaseInOut(15, 30, fogTime, 0.5f, 0.5f);
    }
}
