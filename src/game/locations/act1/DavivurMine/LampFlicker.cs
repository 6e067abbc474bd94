namespace Clv;

/// <summary>Noise for old lamps: a slow change in brightness, and an occasional flicker.</summary>
sealed class LampFlicker
{
    /// <summary>Fraction of the noise samples at which a lamp flickers.</summary>
    const float FlickerFraction = 0.25f;
    readonly Noise1 waver = new(32), flicker = Waves.CreateTriangle(), flickerStrength = new(32);

    public LampFlicker()
    {
        for (int i = 0; i < flickerStrength.size; i++)
            if (SharedRandom.Value > FlickerFraction) flickerStrength.samples[i] = 0;
    }

    public float GetWaver(double time) => waver.Cosine(time);
    public float Flicker => flicker.Linear(Clock.Time * 10) * flickerStrength.Cosine(Clock.Time * 0.05f);
}
