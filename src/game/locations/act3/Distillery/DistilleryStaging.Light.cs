/*
 * Drives the lights, visibility and sound volumes of the scene once per frame. Update first
 * applies a change of level if the player has crossed between surface and underground, then sets
 * the church light, the cave light, the renderers that depend on the pew, and the volumes.
 * Darkness comes last, because ApplyDarkness scales the main light intensity that LightCave has
 * just written. The targets and saved values it works from are kept in the other half of the
 * class.
 */
namespace Clv;

// Light and sound.
public partial class DistilleryStaging
{
    /// <summary>Seconds in which the darkness would rise from 0 to 1.</summary>
    const float DarkeningDuration = 30;
    /// <summary>
    /// At full narrowing the range of the main light falls from 180 to 100.
    /// </summary>
    const float MaxLightRange = 180, RangeReduction = 80;

    /// <summary>
    /// The flicker table holds just zeros and ones, with about one sample in five set to 1, so the
    /// main light dips in isolated bursts.
    /// </summary>
    readonly Noise1 darkNoiseClouds = new(64), darkNoiseFlicker = CreateFlickerNoise();

    static Noise1 CreateFlickerNoise()
    {
        var noise = new Noise1(64);
        for (int i = 0; i < noise.size; i++) noise.samples[i] = SharedRandom.Value > 0.8f ? 1 : 0;
        return noise;
    }

    /// <summary>
    /// Both flags are cleared in each physics step, so whatever sets them has to do so again after
    /// every step for as long as the player stays there.
    /// </summary>
    protected override void PhysicsStep() => havePlayerInChurch = havePlayerOutside = false;

    protected override void Update()
    {
        // Once the ending has started, the update stops here, and lights, level and darkness keep
        // their last values.
        if (DistilleryEnding.main.OrNull()?.endingHasStarted == true)
        {
            // The ending fades these sounds itself.
            insideSound = peripherySound = null;
            return;
        }
        // SetLevel starts a coroutine and triggers events, so it is called on a change of level
        // and not in every frame.
        if (IsUnderground != playerUnderground)
        {
            playerUnderground = !playerUnderground;
            if (playerUnderground) SetUndergroundState();
            else SetOutsideState();
        }
        var pew = DistilleryPew.main;
        LightChurch(pew.elevationNormalized);
        LightCave();
        SetVisible(ceilingKnockoutRenderers, !pew.atTop && !pew.atBottom);
        SetVisible(shadowFillRenderers, pew.atTop);
        UpdateSounds(pew.atBottom);
        // A full rise takes 30 seconds, so a step of 0.2 in the target is spread over 6 seconds.
        darkness = Motion.MoveTowards(darkness, darknessTarget, Clock.Delta / DarkeningDuration);
        if (darkness > 0) ApplyDarkness();
    }

    void LightChurch(float elevation)
    {
        outsideIntensityTarget = havePlayerInChurch || playerUnderground ? 1 : 0;
        outsideIntensity = Maths.AccelerateTowards(outsideIntensity, outsideIntensityTarget, ref outsideIntensityVelocity, 0.2f, 0.2f);
        SetVisible(hazeRenderers, outsideIntensity > 0);
        SetMaterialValue(hazeRenderers, "_Alpha", outsideIntensity);
        // The albedo runs from 0.1 with the player outside to 0.5 at an intensity of 1.
        SetMaterialValue(churchRenderers, "_Albedo", 0.1f + 0.4f * MathF.Max(outsideIntensity, 0));
        churchLight.intensity = Math.Clamp(outsideIntensity * Lerp.Linear(0, 1, elevation, 0.8f, 0.1f), 0, 1) * churchLightIntensity;
        churchLight.enabled = churchLight.intensity > 0;
        if (ravidaSkeletonLight.Exists()) ravidaSkeletonLight.IsActive = havePlayerInChurch || playerUnderground;
    }

    void LightCave()
    {
        float distance = Vector3.Distance(DistilleryCameraRig.main.vidizazovActor.node.Position, mainLightBloomOrigin.Position);
        // 0 up to the minimum distance and 1 at the maximum: with limits of 10 and 30, a distance
        // of 20 gives 0.5. Larger distances give more than 1.
        float bloom = MathF.Max(distance - mainLightBloomMinDistance, 0) / (mainLightBloomMaxDistance - mainLightBloomMinDistance);
        // A third of the normalized speed already counts as full speed, in either direction.
        // Without a shuttle the speed is 0.
        float speedFraction = MathF.Min(3 * MathF.Abs(DistilleryShuttle.main.OrNull()?.normalizedSpeed ?? 0), 1);
        // At a standstill the bloom changes at the max speed factor, and at full speed at the min
        // speed factor.
        float bloomSpeed = mainLightBloomMaxSpeedFactor + (mainLightBloomMinSpeedFactor - mainLightBloomMaxSpeedFactor) * speedFraction;
        mainLightBloom = Motion.MoveTowards(mainLightBloom, bloom, bloomSpeed * Clock.Delta);
        mainLightBloomDamped = Maths.DampedSpring(mainLightBloomDamped, mainLightBloom, ref mainLightBloomVelocity, 1);

        // The intensity is computed afresh from the stored one in each frame. Otherwise the
        // multiplication in ApplyDarkness would accumulate and the light would go out.
        mainLight.intensity = reflectionLight.intensity = Lerp.EaseInOut(mainLightIntensity, mainLightIntensity * mainLightBloomFactor, mainLightBloomDamped);
        mainLight.enabled = mainLight.intensity > 0;
        // A pivot of -1 puts the light at 0, a pivot of 0 at -10, and a pivot of 1 at -20.
        specularLight.node.LocalPosition = new(-20 * Math.Clamp(0.5f * DistilleryCameraRig.main.pivot + 0.5f, 0, 1), 0, 0);
        specularLight.intensity = 0.5f * mainLight.intensity;
    }

    void UpdateSounds(bool isPewAtBottom)
    {
        // There is no clip until LoadSounds has run, and again none after the ending has started.
        if (peripherySound == null) return;
        float peripheryFraction = Math.Clamp(vidizazov.node.Position.Z / 100, 0, 1);
        // The periphery sound grows with Vidizazov's Z position from 0 to 100 and with darkness,
        // while the inside sound falls with both.
        peripherySound.SetVolume(isPewAtBottom ? Math.Clamp(darkness + peripheryFraction, 0, 1) : 0);
        if (isPewAtBottom) insideSound?.SetVolume((1 - peripheryFraction) * (1 - 0.5f * Math.Clamp(darkness, 0, 1)));
    }

    /// <summary>Tints and dims the light, reduces its range, lets it flicker, and fades the reflections.</summary>
    void ApplyDarkness()
    {
        float clampedDarkness = Math.Clamp(darkness, 0, 1);
        double t = Clock.Time;
        float headlightLevel = DistilleryShuttle.main.OrNull()?.lights ?? 0;
        // Above a darkness of 0.5, missing headlights take up to 0.5 off the tint: a darkness of
        // 0.8 gives 0.3 with the lights off and 0.8 with them fully on.
        float tint = Math.Clamp(darkness > 0.5f ? darkness - 0.5f * (1 - headlightLevel) : darkness, 0, 1);
        specularLight.colour = reflectionLight.colour = mainLight.colour = Colour.Mix(Colour.White, darkColor, tint);

        // The bloom counteracts the narrowing: a darkness of 1 with a damped bloom of 0.25 gives
        // 0.75, and so a range of 120.
        float narrowing = Math.Clamp(darkness * (1 - Math.Clamp(mainLightBloomDamped, 0, 1)), 0, 1);
        mainLight.range = MaxLightRange - RangeReduction * narrowing;
        float clouds = 0.8f + 0.2f * Math.Clamp(darkNoiseClouds.Cubic(0.01f * t), 0, 1);
        float flicker = (0.5f * MathF.Sin(150 * t) + 0.5f) * darkNoiseFlicker.Cosine(0.05f * t);
        // In full darkness the clouds take away up to 20 percent, and the flicker up to 5 percent
        // more.
        mainLight.intensity *= (1 + (clouds - 1) * clampedDarkness) * (1 - 0.05f * Math.Clamp(flicker, 0, 1) * narrowing);
        // Replaces the value from LightCave: the share of the main light falls from 0.5 to 0.125
        // as darkness rises.
        specularLight.intensity = mainLight.intensity * (0.5f - 0.375f * clampedDarkness);
        reflectionLight.intensity = mainLight.intensity;
        SetMaterialValue(reflectionRenderers, "_Emit", 0.5f - 0.5f * clampedDarkness);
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
