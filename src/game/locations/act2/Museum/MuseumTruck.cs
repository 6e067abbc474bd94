namespace Clv;

/// <summary>The truck waits at the entrance with its engine running and its hazard lights on.</summary>
public class MuseumTruck : VexelBehavior
{
    const float Shake = 0.01f;

    public Node body, hazards;
    /// <summary>Blinks a second.</summary>
    public float hazardsTimeScale = 1;
    public readonly Noise1 noise1 = Waves.UpAndDown();
    public float hazardIntensity;

    Renderer lights;

    protected override void Start()
    {
        lights = hazards.Get<Renderer>();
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
        lights.material.Set("_Albedo", Math.Clamp(2 * hazardIntensity, 0, 1));
    }
}
