namespace Clv;

/// <summary>Makes a light follow the strength of a glow.</summary>
public class LightFromGlow : VexelBehavior
{
    public Renderer glow;
    /// <summary>Intensity of the light while the glow has its full strength.</summary>
    public float intensity = 1;

    protected override void LateUpdate() => myLight.intensity = intensity * glow.material.GetFloat("_Albedo");
}
