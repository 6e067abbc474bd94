namespace Clv;

/// <summary>The machine in the basement. It runs while there is power.</summary>
public class GasStationEngine : VexelBehavior
{
    public Renderer underground, undergroundEngine;
    ClipState engineState;

    protected override void Start()
    {
        engineState = myAnimation["GasStationEngineRun"];
        // With the same material, the engine flickers like the rest of the basement.
        undergroundEngine.Materials[0] = underground.material;
    }

    protected override void LateUpdate()
    {
        float power = GasStation.main.power;
        undergroundEngine.enabled = underground.enabled;
        engineState.Enabled = power > 0;
        engineState.Weight = Math.Clamp(2 * power, 0, 1);
    }
}
