namespace Clv;

/// <summary>Blends from the outdoor light to the lamps in the mine as the player walks in, and dims Ravida's lantern when the loudspeakers are loud.</summary>
public class DavivurMinePortalLights : VexelBehavior
{
    public Node player, outside;
    /// <summary>Bulbs that glow while there is power.</summary>
    public Renderer bulbs;
    public Light outsideLight, insideForegroundLight, insideBackgroundLight;
    /// <summary>X positions of the player: up to the first, only the outdoor light is on, and from the second on only the lamps inside.</summary>
    public Vector2 outsideInsideRange;
    public DavivurMinePortalLamp ravidaLantern;
    public DavivurMinePortalPASounds sounds;
    public float minRms, maxRms = 1;
    /// <summary>Colours in silence, and at full loudness.</summary>
    public Colour lanternColorA, lanternColorB;

    public float lightMultiplier = 1, lightMultiplierTime = 1, lightMultiplierTarget = 1;
    public float ravidaLanternTime, ravidaLanternTarget, ravidaLanternIntensity;
    public float outsideAlbedo, outsideLightIntensity, insideForegroundLightIntensity, insideBackgroundLightIntensity;
    public float normalizedRms, soundTime, dampedTime;

    readonly Noise1 waver = new(32), flicker = Waves.Triangle(), flickerNoise = new(32);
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

        var (near, far) = (outsideInsideRange.X, outsideInsideRange.Y);
        float inside = Math.Clamp((player.Position.X - near) / (far - near), 0, 1);
        dampedTime = Maths.DampedSpring(dampedTime, inside, ref dampedVelocity, 0.5f);
        LightOutside(lightMultiplier * (1 - dampedTime));
        LightInside(lightMultiplier * Lerp.Linear(0, 1, dampedTime, 0, 0.5f));
        foreach (var glass in bulbs.Materials) glass.Set("_Albedo", lightMultiplier);
        Listen();
    }

    void LightOutside(float share)
    {
        foreach (var surface in outsideRenderer.Materials) surface.Set("_Albedo", share * outsideAlbedo);
        outsideLight.intensity = share * outsideLightIntensity;
    }

    void LightInside(float share)
    {
        insideForegroundLight.intensity = MathF.Max(share * insideForegroundLightIntensity - Flicker(Clock.Time, 0.1f), 0);
        insideBackgroundLight.intensity = MathF.Max(share * insideBackgroundLightIntensity - Flicker(Clock.Time + 10, 0.2f), 0);
    }

    float Flicker(double t, float depth) => 0.2f * waver.Cosine(t * 0.01f) + depth * flicker.Linear(t * 10) * flickerNoise.Cosine(t * 0.05f);

    /// <summary>Dims the lantern while it is loud. A part of that remains when it is quiet again.</summary>
    void Listen()
    {
        normalizedRms = (sounds.rms - minRms) / (maxRms - minRms);
        soundTime += normalizedRms * Clock.Delta;
        float loud = Math.Clamp(normalizedRms, 0, 1);
        ravidaLantern.intensity *= (1 - 0.25f * Math.Clamp(10 * soundTime, 0, 1)) * (1 - 0.5f * loud);
        ravidaLantern.color = Colour.Mix(lanternColorA, lanternColorB, loud);
    }
}
