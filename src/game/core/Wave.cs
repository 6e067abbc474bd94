namespace Clv;

/// <summary>A curve of samples, read at positions from 0 to 1.</summary>
public class Wave
{
    public float[] samples = [];

    public float Sample(int x) => samples[Math.Clamp(x, 0, samples.Length - 1)];

    public float Sample(float x)
    {
        float y = x * samples.Length;
        int i = (int)y;
        return Sample(i) + (Sample(i + 1) - Sample(i)) * Math.Clamp(y - i, 0, 1);
    }
}
