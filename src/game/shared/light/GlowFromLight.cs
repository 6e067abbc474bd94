namespace Clv;

/// <summary>Makes a glow follow the brightness of a light, for lights that a scene dims.</summary>
public class GlowFromLight : VexelBehavior
{
    public Light sourceLight;
    /// <summary>Intensity of the light at which the glow has its full strength.</summary>
    public float intensity = 1;

    protected override void LateUpdate()
    {
        myRenderer.enabled = sourceLight.enabled && sourceLight.intensity > 0;
        myRenderer.material.Set("_Albedo", sourceLight.intensity / intensity);
    }
}
