namespace Clv;

/// <summary>Brightens a surface as the offices get darker.</summary>
public class BureauLightingBackground : VexelBehavior
{
    protected override void Update()
    {
        if (myRenderer.IsVisible && BureauLighting.main is { } light) myRenderer.material.Set("_Albedo", light.backgroundIntensity);
    }
}
