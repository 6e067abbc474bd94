namespace Clv;

/// <summary>Makes a glow follow the brightness of a light, for lights that a scene dims.</summary>
public class GlowFromLight : VexelBehavior
{
    public Light lamp;
    /// <summary>Intensity of the light at which the glow has its full strength.</summary>
    public float intensity = 1;

    protected override void LateUpdate()
    {
        myRenderer.enabled = lamp.enabled && lamp.intensity > 0;
        myRenderer.material.Set("_Albedo", lamp.intensity / intensity);
    }
}
