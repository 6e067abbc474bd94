namespace Clv;

/// <summary>Grows bright while the offices grow dark.</summary>
public class BureauLightingBackground : VexelBehavior
{
    protected override void Update()
    {
        if (myRenderer.IsVisible && BureauLighting.main is { } light) myRenderer.material.Set("_Albedo", light.backgroundIntensity);
    }
}
