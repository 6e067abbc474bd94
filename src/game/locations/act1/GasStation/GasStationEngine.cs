namespace Clv;

/// <summary>The machine under the station. It runs when there is power to run it.</summary>
public class GasStationEngine : VexelBehavior
{
    GasStation gasstation;
    Renderer underground, undergroundEngine;
    ClipState engineState;

    protected override void Start()
    {
        gasstation = Find("/GasStation").Get<GasStation>();
        underground = Find("/GasStation/Underground").Get<Renderer>();
        undergroundEngine = Find("/GasStation/Underground/UndergroundEngine").Get<Renderer>();
        engineState = myAnimation["GasStationEngineRun"];
        // One material, so that it flickers with the rest of the basement.
        undergroundEngine.material = underground.material;
    }

    protected override void LateUpdate()
    {
        undergroundEngine.enabled = underground.enabled;
        engineState.enabled = gasstation.power > 0;
        engineState.weight = Math.Clamp(2 * gasstation.power, 0, 1);
    }
}
