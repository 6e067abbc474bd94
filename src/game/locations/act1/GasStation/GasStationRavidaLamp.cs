namespace Clv;

/// <summary>The lamp itself: its light, and the flare that one sees of it.</summary>
public class GasStationRavidaLamp : VexelBehavior
{
    [Singleton] public static GasStationRavidaLamp main;

    /// <summary>A clip writes it.</summary>
    public float intensity;
    public Light lampLight;
    public Renderer lampFlare;
    readonly Noise1 noise = new(64);

    protected override void LateUpdate()
    {
        float flicker = 0.1f * noise.Linear(0.1f * Clock.Time);
        lampLight.intensity = 0.5f * intensity - flicker;
        lampFlare.material.Set("_Albedo", intensity - flicker);
    }
}
