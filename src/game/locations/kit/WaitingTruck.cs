namespace Clv;

/// <summary>A truck that waits for somebody: engine on, hazard lights blinking.</summary>
public abstract class WaitingTruck : IdlingVehicle
{
    public Node hazards;
    /// <summary>Blinks a second.</summary>
    public float hazardsTimeScale = 1;
    /// <summary>1 at each blink, and then less.</summary>
    public float hazardIntensity;
    Renderer hazardLights;

    protected virtual float Brightness => 1;

    protected override void Start()
    {
        hazardLights = hazards.Get<Renderer>();
        Run(Blink());
    }

    IEnumerator<Wait> Blink()
    {
        while (true)
        {
            hazardIntensity = 1;
            yield return Wait.Seconds(1 / hazardsTimeScale);
        }
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        hazardIntensity = Motion.Towards(hazardIntensity, 0, hazardsTimeScale * Clock.Delta);
        hazardLights.material.Set("_Albedo", Math.Clamp(2 * hazardIntensity * Brightness, 0, 1));
    }
}
