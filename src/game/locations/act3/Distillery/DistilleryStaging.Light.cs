namespace Clv;

// Updates of light and sound, every frame.
public partial class DistilleryStaging
{
    /// <summary>Seconds in which the darkness would rise from 0 to 1.</summary>
    const float Dusk = 30;
    const float WidestReach = 180, NarrowerBy = 80;

    readonly Noise1 darkNoiseClouds = new(64), darkNoiseFlicker = Flicker();

    static Noise1 Flicker()
    {
        var noise = new Noise1(64);
        for (int i = 0; i < noise.size; i++) noise.samples[i] = SharedRandom.Value > 0.8f ? 1 : 0;
        return noise;
    }

    protected override void PhysicsStep() => havePlayerInChurch = havePlayerOutside = false;

    protected override void Update()
    {
        if (DistilleryEnding.main.OrNull()?.endingHasStarted == true)
        {
            // The ending fades these sounds itself.
            insideSound = peripherySound = null;
            return;
        }
        if (IsUnderground != playerUnderground)
        {
            playerUnderground = !playerUnderground;
            if (playerUnderground) SetUndergroundState();
            else SetOutsideState();
        }
        var pew = DistilleryPew.main;
        LightChurch(pew.elevationNormalized);
        LightCave();
        Show(knockout, !pew.atTop && !pew.atBottom);
        Show(fill, pew.atTop);
        SetSounds(pew.atBottom);
        darkness = Motion.MoveTowards(darkness, darknessTarget, Clock.Delta / Dusk);
        if (darkness > 0) Darken();
    }

    void LightChurch(float elevation)
    {
        outsideIntensityTarget = havePlayerInChurch || playerUnderground ? 1 : 0;
        outsideIntensity = Maths.AccelerateTowards(outsideIntensity, outsideIntensityTarget, ref outsideIntensityVelocity, 0.2f, 0.2f);
        Show(haze, outsideIntensity > 0);
        SetMaterial(haze, "_Alpha", outsideIntensity);
        SetMaterial(church, "_Albedo", 0.1f + 0.4f * MathF.Max(outsideIntensity, 0));
        churchLight.intensity = Math.Clamp(outsideIntensity * Lerp.Linear(0, 1, elevation, 0.8f, 0.1f), 0, 1) * churchLightIntensity;
        churchLight.enabled = churchLight.intensity > 0;
        if (ravidaSkeletonLight.Exists()) ravidaSkeletonLight.Active = havePlayerInChurch || playerUnderground;
    }

    void LightCave()
    {
        float distance = Vector3.Distance(DistilleryCameraRig.main.vidizazovActor.node.Position, mainLightBloomOrigin.Position);
        float bloom = MathF.Max(distance - mainLightBloomMinDistance, 0) / (mainLightBloomMaxDistance - mainLightBloomMinDistance);
        float pace = MathF.Min(3 * MathF.Abs(DistilleryShuttle.main.OrNull()?.normalizedSpeed ?? 0), 1);
        float rate = mainLightBloomMaxSpeedFactor + (mainLightBloomMinSpeedFactor - mainLightBloomMaxSpeedFactor) * pace;
        mainLightBloom = Motion.MoveTowards(mainLightBloom, bloom, rate * Clock.Delta);
        mainLightBloomDamped = Maths.DampedSpring(mainLightBloomDamped, mainLightBloom, ref mainLightBloomVelocity, 1);

        mainLight.intensity = reflectionLight.intensity = Lerp.EaseInOut(mainLightIntensity, mainLightIntensity * mainLightBloomFactor, mainLightBloomDamped);
        mainLight.enabled = mainLight.intensity > 0;
        specularLight.node.LocalPosition = new(-20 * Math.Clamp(0.5f * DistilleryCameraRig.main.pivot + 0.5f, 0, 1), 0, 0);
        specularLight.intensity = 0.5f * mainLight.intensity;
    }

    void SetSounds(bool below)
    {
        if (peripherySound == null) return;
        float away = Math.Clamp(vidizazov.node.Position.Z / 100, 0, 1);
        peripherySound.SetVolume(below ? Math.Clamp(darkness + away, 0, 1) : 0);
        if (below) insideSound?.SetVolume((1 - away) * (1 - 0.5f * Math.Clamp(darkness, 0, 1)));
    }

    /// <summary>Tints and dims the light, reduces its range, lets it flicker, and removes the reflections from the floor.</summary>
    void Darken()
    {
        float dark = Math.Clamp(darkness, 0, 1);
        double t = Clock.Time;
        float headlights = DistilleryShuttle.main.OrNull()?.lights ?? 0;
        float tint = Math.Clamp(darkness > 0.5f ? darkness - 0.5f * (1 - headlights) : darkness, 0, 1);
        specularLight.colour = reflectionLight.colour = mainLight.colour = Colour.Mix(Colour.White, darkColor, tint);

        float near = Math.Clamp(darkness * (1 - Math.Clamp(mainLightBloomDamped, 0, 1)), 0, 1);
        mainLight.range = WidestReach - NarrowerBy * near;
        float clouds = 0.8f + 0.2f * Math.Clamp(darkNoiseClouds.Cubic(0.01f * t), 0, 1);
        float flicker = (0.5f * MathF.Sin(150 * t) + 0.5f) * darkNoiseFlicker.Cosine(0.05f * t);
        mainLight.intensity *= (1 + (clouds - 1) * dark) * (1 - 0.05f * Math.Clamp(flicker, 0, 1) * near);
        specularLight.intensity = mainLight.intensity * (0.5f - 0.375f * dark);
        reflectionLight.intensity = mainLight.intensity;
        SetMaterial(gleams, "_Emit", 0.5f - 0.5f * dark);
    }

    // ---- church

    public void OnChurchEnter()
    {
        AudioEventManager.main.FadeIn("ominous-church", 0.1f);
        AudioEventManager.main.FadeTo("outside", 0.5f, 0.5f);
    }

    public void OnChurchExit()
    {
        AudioEventManager.main.FadeOut("ominous-church", 0.2f, true);
        AudioEventManager.main.FadeTo("outside", 1, 0.5f);
    }
}
