/*
 * Turns the times kept by the staging into light. StoreLights must run first, because
 * UpdateRoomLights scales the stored intensities and overwrites those of the lights. During the
 * memory, UpdateRoomLights takes sunTime and dims the daylight while the glow rises; in the
 * overview, UpdateOverviewLights takes overviewTime. ZadazersKitchenBoneGlow reads the albedo of
 * both glows from their materials in LateUpdate.
 */
namespace Clv;

// Daylight fades, and the glow that it has hidden becomes visible.
public partial class ZadazersKitchenStaging
{
    const string AlbedoProperty = "_Albedo", AlphaProperty = "_Alpha";

    public Light mainLight, windowLight, ghostLight, ghostLightOverview, overviewLight1, overviewLight2;
    public Node outside, windowGlow, windowLightTransform, coffeeVapor1, coffeeVapor2, skeletonGlow, skeletonGlowOverview;
    /// <summary>Intensities in the scene file.</summary>
    public float mainLightIntensity, windowLightIntensity, ghostLightIntensity;
    public Colour windowLightStartColor, windowLightEndColor;
    Renderer windowGlowRenderer, coffeeVaporRenderer1, coffeeVaporRenderer2, skeletonGlowRenderer, skeletonGlowOverviewRenderer;

    /// <summary>Flicker of the glowing bones and of their light, from 0.9 to 1.</summary>
    static float Flicker => 0.9f + 0.1f * Math.Clamp(0.5f + 0.5f * MathF.Cos(32 * Clock.Time), 0, 1);

    void StoreLights()
    {
        (mainLightIntensity, windowLightIntensity, ghostLightIntensity) = (mainLight.intensity, windowLight.intensity, ghostLight.intensity);
        windowLightStartColor = windowLight.colour;
        windowGlowRenderer = windowGlow.Get<Renderer>();
        coffeeVaporRenderer1 = coffeeVapor1.Get<Renderer>();
        coffeeVaporRenderer2 = coffeeVapor2.Get<Renderer>();
        skeletonGlowRenderer = skeletonGlow.Get<Renderer>();
        skeletonGlowOverviewRenderer = skeletonGlowOverview.Get<Renderer>();
    }

    void UpdateRoomLights()
    {
        // Read once, so that bones and light flicker together, about five times a second (32 /
        // 2π).
        float flicker = Flicker;
        outside.LocalPosition = new Vector3(0, Lerp.EaseInOut(0, -40, sunTime), 0);
        windowGlowRenderer.material.Set(AlbedoProperty, Lerp.EaseInOut(1, 0, sunTime));
        windowLightTransform.LocalEuler = new Vector3(0, Lerp.EaseInOut(0, -30, sunTime), 0);
        // The last two arguments are start and duration: the vapour is gone at a sunTime of 0.5.
        float vapourAlpha = Lerp.EaseInOut(1, 0, sunTime, 0, 0.5f);
        coffeeVaporRenderer1.material.Set(AlphaProperty, vapourAlpha);
        coffeeVaporRenderer2.material.Set(AlphaProperty, vapourAlpha);
        windowLight.colour = Colour.Mix(windowLightStartColor, windowLightEndColor, sunTime);
        // Begins at a sunTime of 0.35 and is full at 0.35 + 0.5 = 0.85, when main light and vapour
        // have already gone.
        skeletonGlowRenderer.material.Set(AlbedoProperty, flicker * Lerp.EaseInOut(0, 1, sunTime, 0.35f, 0.5f));

        SetIntensity(windowLight, Lerp.EaseInOut(windowLightIntensity, 0, sunTime));
        SetIntensity(mainLight, Lerp.EaseInOut(mainLightIntensity, 0, sunTime, 0, 0.5f));
        SetIntensity(ghostLight, flicker * Lerp.EaseInOut(0, ghostLightIntensity, sunTime, 0.35f, 0.5f));
        // Keeps the outside ghost light in step with the room until UpdateOverviewLights takes it
        // over.
        ghostLightOverview.intensity = ghostLight.intensity;
    }

    static void SetIntensity(Light light, float intensity)
    {
        light.intensity = intensity;
        // A light faded to 0 is switched off, and comes back with the first intensity above 0.
        light.enabled = intensity > 0;
    }

    /// <summary>Changes only the lights of the view from outside. Those of the room stay as they are.</summary>
    void UpdateOverviewLights()
    {
        float flicker = Flicker;
        overviewLight1.intensity = Lerp.EaseInOut(0.75f, 1, overviewTime);
        overviewLight2.intensity = Lerp.EaseInOut(0, 1, overviewTime);
        // Goes on flickering while the glow of the bones fades away.
        ghostLightOverview.intensity = flicker;
        skeletonGlowOverviewRenderer.material.Set(AlbedoProperty, flicker * Lerp.EaseInOut(1, 0, overviewTime));
    }
}
