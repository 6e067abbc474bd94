/*
 * Drives two lights and three materials from one slow noise value and the staging's darkness, in
 * each frame after Start has fetched the renderers.
 */
namespace Clv;

/// <summary>A flickering campfire. The darker the distillery, the further it shines.</summary>
public class DistilleryCampfire : VexelBehavior
{
    public Light campfireLight, campfireLightCharacters;
    public Node glow, flames, firewood;
    public readonly Noise1 glowNoise = new(32);
    Renderer glowRenderer, flamesRenderer, firewoodRenderer;

    protected override void Start() =>
        (glowRenderer, flamesRenderer, firewoodRenderer) = (glow.Get<Renderer>(), flames.Get<Renderer>(), firewood.Get<Renderer>());

    protected override void LateUpdate()
    {
        float noise = glowNoise.Cubic(Clock.Time * 0.1f), flicker = Math.Clamp(noise, 0, 1);
        float darkness = Math.Clamp(DistilleryStaging.main.darkness, 0, 1);
        campfireLight.range = 10 + 20 * darkness;
        // Darkness widens the range from 10 to 30 but halves the intensity. At darkness 0.5 and
        // full flicker, the range is 20 and the intensity 1.5.
        campfireLight.intensity = (0.8f + 0.2f * flicker) * (2 - darkness);
        campfireLightCharacters.intensity = 1.5f + 0.5f * flicker;
        glowRenderer.material.Set("_Albedo", (0.8f + 0.2f * flicker) * (0.5f + 0.5f * darkness));
        flamesRenderer.material.Set("_Albedo", 0.2f + 0.8f * darkness);
        // Uses the noise before clamping, unlike the lights and the glow.
        firewoodRenderer.material.Set("_Emit", 0.5f * noise);
    }
}
