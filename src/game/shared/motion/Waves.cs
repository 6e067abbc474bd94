namespace Clv;

/// <summary>Regular waves out of the same lattice as the noises: idling engines, hazard lights.</summary>
public static class Waves
{
    /// <summary>Samples set by hand; a coordinate of 1 is one round through all of them.</summary>
    public static Noise1 FromSamples(params float[] samples)
    {
        var wave = new Noise1(samples.Length);
        samples.CopyTo(wave.samples, 0);
        return wave;
    }

    /// <summary>Up and down once a unit: a triangle when read linearly, smooth when read as a cosine.</summary>
    public static Noise1 Triangle() => FromSamples(0, 1);

    /// <summary>Bright at each whole second, dark in between.</summary>
    public static Noise1 Hazard() => FromSamples(1, 0, 0, 0);

    /// <summary>How far an idling engine has thrown its bodywork off its place: eight shakes a second.</summary>
    public static float IdlingShake(this Noise1 upAndDown, float amplitude = 0.015f) => (2 * upAndDown.Linear(8 * Clock.Time) - 1) * amplitude;
}
