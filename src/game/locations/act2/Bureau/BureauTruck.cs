namespace Clv;

/// <summary>Waits with the engine on and its hazard lights blinking.</summary>
public class BureauTruck : VexelBehavior
{
    public Node body, hazards;
    /// <summary>Blinks a second.</summary>
    public float hazardsTimeScale = 1;
    public float hazardIntensity;
    readonly Noise1 noise1 = Waves.UpAndDown();
    Renderer hazardLights;

    protected virtual float Shake => 0.008f;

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

    protected override void Update()
    {
        body.LocalPosition = new Vector3(0, 0, noise1.IdlingShake(Shake));
        hazardIntensity = Motion.Towards(hazardIntensity, 0, hazardsTimeScale * Clock.Delta);
        hazardLights.material.Set("_Albedo", Math.Clamp(2 * hazardIntensity, 0, 1));
    }
}

/// <summary>The same truck on rougher ground.</summary>
public class MeteorSightingTruck : BureauTruck
{
    protected override float Shake => 0.01f;
}
