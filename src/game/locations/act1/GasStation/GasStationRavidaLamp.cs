/*
 * Applies the animated intensity to light and flare in each LateUpdate, less a shared flicker.
 */
namespace Clv;

/// <summary>Light and flare of Ravida's lamp.</summary>
public class GasStationRavidaLamp : VexelBehavior
{
    [Singleton] public static GasStationRavidaLamp main;

    /// <summary>Animated by a clip.</summary>
    public float intensity;
    public Light lampLight;
    public Renderer lampFlare;
    readonly Noise1 noise = new(64);

    protected override void LateUpdate()
    {
        // With intensity 1 and a noise value of 1, the light gets 0.4 and the flare 0.9.
        float flicker = 0.1f * noise.Linear(0.1f * Clock.Time);
        lampLight.intensity = 0.5f * intensity - flicker;
        lampFlare.material.Set("_Albedo", intensity - flicker);
    }
}
