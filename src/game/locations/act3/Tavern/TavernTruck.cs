namespace Clv;

/// <summary>The truck waits with its engine running, in case he changes his mind.</summary>
public class TavernTruck : VexelBehavior
{
    const float Shake = 0.008f;

    public Node body, hazards;
    /// <summary>Flashes a second.</summary>
    public float hazardsTimeScale = 1;
    public readonly Noise1 noise1 = Waves.UpAndDown();
    public float hazardIntensity;
    Renderer hazardsRenderer;

    protected override void Start()
    {
        hazardsRenderer = hazards.Get<Renderer>();
        Run(Flash());
    }

    IEnumerator<Wait> Flash()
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
        hazardsRenderer.material.Set("_Albedo", Math.Clamp(2 * hazardIntensity, 0, 1));
    }
}
