/*
 * Drives the fire's look from smooth noise each frame: three curves move shadowLightSource, and a
 * fourth varies the glow and the light together, while the smoke turns at a steady rate.
 */
namespace Clv;

/// <summary>The fire in the hall, whose light flickers and moves.</summary>
public class HotmkFire : VexelBehavior
{
    const int SampleCount = 32;

    public float lightSourceSpeed = 0.1f, lightSourceAmplitude = 0.3f;
    public Node shadowLightSource;
    public float glowSpeed = 0.1f, glowAmplitude = 0.3f;
    public Node glow;
    public Light fireLight;
    public float fireLightAmplitude = 0.3f;
    public Node smoke;
    /// <summary>In degrees per second.</summary>
    public float smokeRotateSpeed = 6;
    readonly Noise1 noiseX = new(SampleCount), noiseY = new(SampleCount), noiseZ = new(SampleCount), noiseGlow = new(SampleCount);
    float intensity;
    Renderer glowRenderer;

    protected override void Start()
    {
        // Base for the flicker, since LateUpdate overwrites the light's own intensity.
        intensity = fireLight.intensity;
        glowRenderer = glow.Get<Renderer>();
    }

    protected override void LateUpdate()
    {
        double noiseTime = Clock.Time * lightSourceSpeed;
        shadowLightSource.LocalPosition = lightSourceAmplitude * new Vector3(noiseX.Cubic(noiseTime), noiseY.Cubic(noiseTime), noiseZ.Cubic(noiseTime));
        float flicker = noiseGlow.Cubic(Clock.Time * glowSpeed);
        // With flicker 0.5 and the default amplitudes, albedo is 0.85 and the light drops by 0.15,
        // an absolute amount rather than a share of its base.
        glowRenderer.material.Set("_Albedo", 1 - flicker * glowAmplitude);
        fireLight.intensity = intensity - flicker * fireLightAmplitude;
        smoke.Rotate(Axis.Forward, smokeRotateSpeed * Clock.Delta);
    }
}
