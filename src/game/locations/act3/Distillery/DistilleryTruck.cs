/*
 * Shakes the body and flashes the hazard lights of a truck. A coroutine sets hazardIntensity to 1
 * at regular intervals, and LateUpdate lets it fade and writes it to the materials. Derived trucks
 * that replace LateUpdate have to call UpdateHazardLights themselves, or the intensity stays at 1.
 */
namespace Clv;

/// <summary>A vehicle that shakes with its engine, and flashes its hazard lights.</summary>
public class DistilleryTruck : VexelBehavior
{
    const float ShakeAmplitude = 0.008f;

    public Node body, hazards, hazardsGlow1, hazardsGlow2, hazardsBulbs;
    /// <summary>Flashes per second.</summary>
    public float hazardsTimeScale = 1;
    /// <summary>1 at each flash, then fading to 0.</summary>
    public float hazardIntensity;
    protected readonly Noise1 noise1 = Waves.CreateTriangle();
    Renderer[] hazardRenderers;

    protected override void Start()
    {
        hazardRenderers = GetRenderers(hazards, hazardsGlow1, hazardsGlow2, hazardsBulbs);
        StartCoroutine(Flash());
    }

    /// <summary>
    /// Takes the renderer on each node itself, without its children, and skips nodes that are not
    /// assigned.
    /// </summary>
    protected static Renderer[] GetRenderers(params Node[] nodes) => [.. nodes.Where(t => t.Exists()).Select(t => t.Get<Renderer>())];

    protected static void SetMaterialValue(Renderer[] renderers, string property, float value)
    {
        foreach (var renderer in renderers) renderer.material.Set(property, value);
    }

    IEnumerator<Wait> Flash()
    {
        while (true)
        {
            hazardIntensity = 1;
            // The time scale must not be 0, since it is the divisor. At 2, a flash starts every
            // half second.
            yield return Wait.Seconds(1 / hazardsTimeScale);
        }
    }

    protected override void LateUpdate()
    {
        body.LocalPosition = noise1.GetIdlingShake(ShakeAmplitude) * Axis.Up;
        UpdateHazardLights(1);
    }

    protected void UpdateHazardLights(float brightness)
    {
        // The fade takes as long as the interval between flashes, so the intensity reaches 0 about
        // when the next one starts.
        hazardIntensity = Motion.MoveTowards(hazardIntensity, 0, hazardsTimeScale * Clock.Delta);
        // Doubling and clamping holds full brightness for the first half of the interval and fades
        // in the second: 0.75 gives 1, and 0.25 gives 0.5.
        SetMaterialValue(hazardRenderers, "_Albedo", brightness * Math.Clamp(2 * hazardIntensity, 0, 1));
    }

    protected void SwitchOffHazardLights() => SetMaterialValue(hazardRenderers, "_Albedo", 0);
}
