namespace Clv;

/// <summary>What gives light also glows: lamps that a place dims.</summary>
public class GlowFromLight : VexelBehavior
{
    public Light lamp;
    /// <summary>Of the lamp, when the glow is at its full strength.</summary>
    public float intensity = 1;

    protected override void LateUpdate()
    {
        myRenderer.enabled = lamp.enabled && lamp.intensity > 0;
        myRenderer.material.Set("_Albedo", lamp.intensity / intensity);
    }
}
