namespace Clv;

/// <summary>The machine under the station. It runs when there is power to run it.</summary>
public class GasStationEngine : VexelBehavior
{
    public Renderer underground, undergroundEngine;
    ClipState engineState;

    protected override void Start()
    {
        engineState = myAnimation["GasStationEngineRun"];
        // One material, so that it flickers with the rest of the basement.
        undergroundEngine.Materials[0] = underground.material;
    }

    protected override void LateUpdate()
    {
        float power = GasStation.main.power;
        undergroundEngine.enabled = underground.enabled;
        engineState.enabled = power > 0;
        engineState.weight = Math.Clamp(2 * power, 0, 1);
    }
}
