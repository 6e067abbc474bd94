/*
 * Restarts the journey at each load and then moves the camera a little every frame. In the
 * glitched state it also raises the noise and keeps the trails.
 */
namespace Clv;

/// <summary>A road that bends slightly. The camera moves along it.</summary>
public class ZaveriRoad : ZaveriView
{
    const float TravelDuration = 20;

    public float travelTime;

    protected override void Start()
    {
        SetCamera(new Vector3(0, 1, 4), -6);
        SimulationCamera.fieldOfView = 40;
        SetFog(0, 24);
        travelTime = 0;
        if (!Simulation.glitched) return;
        ZaveriNoise.main.SetLevel(0.9f);
        // Lasts until the next load, when ZaveriSimulation.Reset turns clearing on again.
        Simulation.autoClearGhosting = false;
    }

    protected override void Update()
    {
        Advance(ref travelTime, TravelDuration);
        // Travels from z 8 at time 0 to z -4 at time 1.
        SimulationCamera.node.LocalPosition = new Vector3(0, 1, Lerp.EaseIn(8, -4, travelTime));
    }
}
