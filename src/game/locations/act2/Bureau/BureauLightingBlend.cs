namespace Clv;

/// <summary>Blends between two brightnesses, one for lit and one for dark offices.</summary>
public class BureauLightingBlend : VexelBehavior
{
    public float minIntensity, maxIntensity = 1;

    protected override void LateUpdate()
    {
        if (BureauLighting.main is { } light) myRenderer.material.Set("_Albedo", Lerp.Linear(minIntensity, maxIntensity, light.blend));
    }
}
