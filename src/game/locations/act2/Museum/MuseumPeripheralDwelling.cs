namespace Clv;

/// <summary>Parts of a house that get brighter when the houses in <see cref="nearby"/> are lit.</summary>
public class MuseumPeripheralDwelling : VexelBehavior
{
    public Node[] parts = [];
    public MuseumLowerDwelling[] nearby = [];
    public float intensityFactor, minIntensity;

    Renderer[] renderers;

    protected override void Create() => renderers = MuseumLowerDwelling.GetRenderers(parts);

    protected override void Update()
    {
        float intensity = 0;
        foreach (var dwelling in nearby) intensity += dwelling.intensity / nearby.Length;
        foreach (var renderer in renderers) renderer.material.Set("_Albedo", MathF.Max(intensity * intensityFactor, minIntensity));
    }
}
