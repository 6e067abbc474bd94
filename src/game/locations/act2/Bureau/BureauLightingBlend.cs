namespace Clv;

/// <summary>Has one brightness in the lit house and another in the dark one.</summary>
public class BureauLightingBlend : VexelBehavior
{
    public float minIntensity, maxIntensity = 1;

    protected override void LateUpdate()
    {
        if (BureauLighting.main is { } light) myRenderer.material.Set("_Albedo", Lerp.Linear(minIntensity, maxIntensity, light.blend));
    }
}
