namespace Clv;

/// <summary>What glows also lights: hazard lights, neon signs.</summary>
public class LightFromGlow : VexelBehavior
{
    public Renderer glow;
    /// <summary>While it glows at full strength.</summary>
    public float intensity = 1;

    protected override void LateUpdate() => myLight.intensity = intensity * glow.material.GetFloat("_Albedo");
}
