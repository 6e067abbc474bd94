namespace Clv;

/// <summary>Blends from the outdoor light to the lamps in the mine as the player character walks in, and dims Ravida's lantern when the loudspeakers are loud.</summary>
public class DavivurMinePortalLights : VexelBehavior
{
    public Node player, outside;
    /// <summary>Bulbs that glow while there is power.</summary>
    public Renderer bulbs;
    public Light outsideLight, insideForegroundLight, insideBackgroundLight;
    /// <summary>X positions of the player character: up to the first, only the outdoor light is on, and from the second on only the lamps inside.</summary>
    public Vector2 outsideInsideRange;
    public DavivurMinePortalLamp ravidaLantern;
    public DavivurMinePortalPASounds sounds;
    public float minRms, maxRms = 1;
    /// <summary>Colours in silence, and at full loudness.</summary>
    public Colour lanternColorA, lanternColorB;

    /// <summary>Brightness of the outdoor light and the lamps, its linear fade, and the target of that fade, all from 0 to 1.</summary>
    public float lightMultiplier = 1, lightMultiplierTime = 1, lightMultiplierTarget = 1;
    /// <summary>Fade of the lantern and its target, 0 to 1, and the intensity of the lit lantern.</summary>
    public float ravidaLanternTime, ravidaLanternTarget, ravidaLanternIntensity;
    public float outsideAlbedo, outsideLightIntensity, insideForegroundLightIntensity, insideBackgroundLightIntensity;
    /// <summary>Loudness, 1 at <see cref="maxRms"/>, its sum over time, and how far the player character has come in, 0 to 1.</summary>
    public float normalizedRms, soundTime, dampedTime;

    readonly Noise1 waver = new(32), flicker = Waves.CreateTriangle(), flickerNoise = new(32);
    Renderer outsideRenderer;
    float dampedVelocity;

    protected override void Start()
    {
        // Keep a quarter of the samples, so that the lamps flicker only now and then.
        for (int i = 0; i < flickerNoise.size; i++)
            if (SharedRandom.Value > 0.25f) flickerNoise.samples[i] = 0;
        outsideRenderer = outside.Get<Renderer>();
        outsideAlbedo = outsideRenderer.material.GetFloat("_Albedo");
        outsideLightIntensity = outsideLight.intensity;
        insideForegroundLightIntensity = insideForegroundLight.intensity;
        insideBackgroundLightIntensity = insideBackgroundLight.intensity;
        ravidaLanternIntensity = ravidaLantern.intensity;
    }

    protected override void Update()
    {
        lightMultiplierTime = Motion.MoveTowards(lightMultiplierTime, lightMultiplierTarget, 2 * Clock.Delta);
        lightMultiplier = Lerp.EaseOut(0, 1, lightMultiplierTime);
        ravidaLanternTime = Motion.MoveTowards(ravidaLanternTime, ravidaLanternTarget, 2 * Clock.Delta);
        ravidaLantern.intensity = Lerp.EaseOut(0, ravidaLanternIntensity, ravidaLanternTime);

        var (outsideX, insideX) = (outsideInsideRange.X, outsideInsideRange.Y);
        float insideWeight = Math.Clamp((player.Position.X - outsideX) / (insideX - outsideX), 0, 1);
        dampedTime = Maths.DampedSpring(dampedTime, insideWeight, ref dampedVelocity, 0.5f);
        SetOutsideLight(lightMultiplier * (1 - dampedTime));
        SetInsideLights(lightMultiplier * Lerp.Linear(0, 1, dampedTime, 0, 0.5f));
        foreach (var bulbMaterial in bulbs.Materials) bulbMaterial.Set("_Albedo", lightMultiplier);
        ApplyLoudness();
    }

    void SetOutsideLight(float intensityFactor)
    {
        foreach (var surface in outsideRenderer.Materials) surface.Set("_Albedo", intensityFactor * outsideAlbedo);
        outsideLight.intensity = intensityFactor * outsideLightIntensity;
    }

    void SetInsideLights(float intensityFactor)
    {
        insideForegroundLight.intensity = MathF.Max(intensityFactor * insideForegroundLightIntensity - GetFlicker(Clock.Time, 0.1f), 0);
        insideBackgroundLight.intensity = MathF.Max(intensityFactor * insideBackgroundLightIntensity - GetFlicker(Clock.Time + 10, 0.2f), 0);
    }

    float GetFlicker(double t, float depth) => 0.2f * waver.Cosine(t * 0.01f) + depth * flicker.Linear(t * 10) * flickerNoise.Cosine(t * 0.05f);

    /// <summary>Dims the lantern while the loudspeakers are loud. Afterwards, it stays up to a quarter darker than before.</summary>
    void ApplyLoudness()
    {
        normalizedRms = (sounds.rms - minRms) / (maxRms - minRms);
        soundTime += normalizedRms * Clock.Delta;
        float loudness = Math.Clamp(normalizedRms, 0, 1);
        ravidaLantern.intensity *= (1 - 0.25f * Math.Clamp(10 * soundTime, 0, 1)) * (1 - 0.5f * loudness);
        ravidaLantern.color = Colour.Mix(lanternColorA, lanternColorB, loudness);
    }
}
