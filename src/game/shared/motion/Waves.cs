namespace Clv;

/// <summary>Periodic waves, stored as noise samples.</summary>
public static class Waves
{
    /// <summary>Creates a wave from given samples. It repeats at each whole coordinate.</summary>
    public static Noise1 FromSamples(params float[] samples)
    {
        var wave = new Noise1(samples.Length);
        samples.CopyTo(wave.samples, 0);
        return wave;
    }

    /// <summary>Rises and falls once per unit: a triangle wave with linear interpolation, a smooth one with cosine interpolation.</summary>
    public static Noise1 CreateTriangle() => FromSamples(0, 1);

    /// <summary>Bright at each whole coordinate, dark in between.</summary>
    public static Noise1 CreateHazard() => FromSamples(1, 0, 0, 0);

    /// <summary>Returns the vertical offset of a vehicle with an idling engine, in metres. It shakes eight times a second.</summary>
    public static float GetIdlingShake(this Noise1 wave, float amplitude = 0.015f) => (2 * wave.Linear(8 * Clock.Time) - 1) * amplitude;
}
