/*
 * Turns one brightness value, sceneLuminance, into the light and glow of the drive-in. The value
 * comes from the film's current shot or from the ChangeLuminance loop, whichever wrote last.
 * Update multiplies it by two noise curves and passes the result to the screen light, the shot's
 * renderers and the screen and projector glows. LateUpdate separately copies the headlight
 * controls into materials and announces once that both vehicles are dark.
 */
namespace Clv;

/// <summary>Lights the scene with the flickering film, and dims the headlights of the vehicles that have parked.</summary>
public class DriveinTheaterLighting : VexelBehavior
{
    const float HeadlightsOffLevel = 0.25f;

    [Singleton] public static DriveinTheaterLighting main;
    public Light screenLight;
    public Node screenGlow, projectorGlow, neonGlow, truckHeadlight, bikeHeadlight;
    /// <summary>Clips move these nodes: their height is the brightness of the headlights.</summary>
    public Node truckHeadlightControl, bikeHeadlightControl;
    public float sceneLuminance;
    public Noise1 flicker, flutter;
    public float[] luminances;
    public float screenLightIntensity;
    public bool headlightsOff;
    Renderer screenGlowRenderer, projectorGlowRenderer, truckHeadlightRenderer, bikeHeadlightRenderer;

    protected override void Create()
    {
        screenGlowRenderer = screenGlow.Get<Renderer>();
        projectorGlowRenderer = projectorGlow.Get<Renderer>();
        truckHeadlightRenderer = truckHeadlight.Get<Renderer>();
        bikeHeadlightRenderer = bikeHeadlight.Get<Renderer>();
    }

    protected override void Start()
    {
        flicker = Waves.CreateTriangle();
        flutter = new Noise1(32);
        luminances = [0.65f, 0.8f, 1];
        // Kept as the base because Update overwrites the light's intensity; scaling the live value
        // would compound the flicker frame after frame.
        screenLightIntensity = screenLight.intensity;
    }

    /// <summary>Changes the brightness at random intervals, as if a film were playing.</summary>
    public void CutScene() => StartCoroutine(ChangeLuminance());

    IEnumerator<Wait> ChangeLuminance()
    {
        while (true)
        {
            sceneLuminance = luminances[SharedRandom.Range(0, luminances.Length)];
            yield return Wait.Seconds(SharedRandom.Range(1, 5));
        }
    }

    protected override void Update()
    {
        float slowFlicker = Math.Clamp(flutter.Linear(0.1f * Clock.Time), 0, 1), fastFlicker = Math.Clamp(flicker.Linear(50 * Clock.Time), 0, 1);
        // The factors span 0.9 to 1 and 0.6 to 1, so the result stays between 54% and 100% of
        // sceneLuminance. With luminance 0.8 and both noises at 0.5 it is 0.8 * 0.95 * 0.8 =
        // 0.608.
        float brightness = sceneLuminance * (0.9f + 0.1f * fastFlicker) * (0.6f + 0.4f * slowFlicker);
        if (DriveinTheaterFilm.main.Exists())
            foreach (var renderer in DriveinTheaterFilm.main.shotRenderers) SetAlbedo(renderer, brightness);
        screenLight.intensity = brightness * screenLightIntensity;

        var cameraPosition = Camera.Main.node.Position;
        screenGlow.Forward = cameraPosition - screenGlow.Position;
        // Uses the camera's direction from the world origin, not from the glow. The glow fades to
        // 0 as that direction turns square to the forward axis, and stays 0 behind it.
        SetAlbedo(screenGlowRenderer, brightness * Math.Clamp(Vector3.Dot(Axis.Forward, cameraPosition.Normalized()), 0, 1));
        var toCamera = (cameraPosition - projectorGlow.Position).Normalized();
        projectorGlow.Forward = toCamera;
        SetAlbedo(projectorGlowRenderer, brightness * Math.Clamp(-Vector3.Dot(Axis.Forward, toCamera), 0, 1));
        neonGlow.Forward = cameraPosition - neonGlow.Position;
    }

    protected override void LateUpdate()
    {
        float truckBrightness = truckHeadlightControl.LocalPosition.Y, bikeBrightness = bikeHeadlightControl.LocalPosition.Y;
        SetAlbedo(truckHeadlightRenderer, truckBrightness);
        SetAlbedo(bikeHeadlightRenderer, bikeBrightness);
        // Both levels must be below 0.25 in the same frame: 0.1 and 0.3 still return here. The
        // materials are updated before this, so they keep following their controls after the
        // event.
        if (headlightsOff || truckBrightness >= HeadlightsOffLevel || bikeBrightness >= HeadlightsOffLevel) return;
        headlightsOff = true;
        EventManager.TriggerEvent("characters-parked");
    }

    static void SetAlbedo(Renderer renderer, float albedo)
    {
        foreach (var material in renderer.Materials) material.Set("_Albedo", albedo);
    }
}
