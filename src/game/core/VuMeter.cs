namespace Clv;

/// <summary>Measures the loudness of a source. Call <see cref="Update"/> in every frame.</summary>
public class VuMeter(SoundSource source, int count, float step, float smoothing)
{
    /// <summary>Smoothing time of <see cref="amplitude"/>, in seconds.</summary>
    const float SmoothTime = 0.2f;

    public SoundSource source = source;
    public int count = count;
    public float[] samples = new float[count];
    public float amplitude;
    public float time;
    /// <summary>Seconds between two measurements.</summary>
    public float step = step;
    /// <summary>Stored, but not used.</summary>
    public float smoothing = smoothing;
    public float ampraw;
    float velocity;

    public void Update()
    {
        if (source?.clip == null) return;
        time += Clock.Delta;
        if (time >= step)
        {
            time = 0;
            source.CopySamples(samples);
            ampraw = samples.Average(MathF.Abs);
        }
        amplitude = Maths.DampedSpring(amplitude, ampraw, ref velocity, SmoothTime);
    }
}
