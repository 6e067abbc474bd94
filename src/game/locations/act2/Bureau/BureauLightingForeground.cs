namespace Clv;

/// <summary>Darkens a surface with the offices.</summary>
public class BureauLightingForeground : VexelBehavior
{
    protected override void Update()
    {
        if (myRenderer.IsVisible && BureauLighting.main is { } light) myRenderer.material.Set("_Albedo", light.foregroundIntensity);
    }
}
