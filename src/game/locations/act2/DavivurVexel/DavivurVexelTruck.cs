namespace Clv;

/// <summary>Ravida's truck, below the earth: its hazard lights are all the light there is.</summary>
public class DavivurVexelTruck : VexelBehavior
{
    public Node body, hazards;
    public Light hazardsLight;
    /// <summary>Blinks a second.</summary>
    public float hazardsTimeScale = 1;
    public float hazardsMultiplier;
    /// <summary>1 at each blink, and then less.</summary>
    public float hazardIntensity;

    readonly Noise1 noise1 = Waves.UpAndDown();
    Renderer hazardLights;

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
        body.LocalPosition = new Vector3(0, 0, noise1.IdlingShake(0.008f));
        hazardIntensity = Motion.Towards(hazardIntensity, 0, hazardsTimeScale * Clock.Delta);
        hazardLights.material.Set("_Albedo", Math.Clamp(2 * hazardIntensity * hazardsMultiplier, 0, 1));
        hazardsLight.intensity = 0.5f * hazardsMultiplier * hazardIntensity;
    }
}
