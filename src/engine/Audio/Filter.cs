namespace Engine;

/// <summary>Takes away what lies above or below a frequency. Stays calm while the frequency moves.</summary>
struct FilterState
{
    float a, b;

    public static float Tuning(float frequency, int rate) => MathF.Tan(MathF.PI * Math.Clamp(frequency, 5, rate * 0.45f) / rate);

    /// <summary>One sample on; the answer holds what is below, around and above the frequency.</summary>
    public (float low, float band, float high) Next(float input, float tuning, float damping)
    {
        float high = (input - (damping + tuning) * a - b) / (1 + tuning * (tuning + damping));
        float band = tuning * high + a;
        float low = tuning * band + b;
        a = tuning * high + band;
        b = tuning * band + low;
        return (low, band, high);
    }

    public readonly bool Rings => MathF.Abs(a) + MathF.Abs(b) > 1e-5f;

    // Ever smaller numbers would slow the processor down.
    public void Settle()
    {
        if (!Rings) a = b = 0;
    }
}

sealed class Filter
{
    FilterState left, right;

    public bool Rings => left.Rings || right.Rings;

    public void Low(Block block, float frequency, float resonance)
    {
        float tuning = FilterState.Tuning(frequency, Sound.Rate), damping = 1 / MathF.Max(resonance, 0.1f);
        for (int i = 0; i < Block.Size; i++)
        {
            block.left[i] = left.Next(block.left[i], tuning, damping).low;
            block.right[i] = right.Next(block.right[i], tuning, damping).low;
        }
        Rest(block);
    }

    public void High(Block block, float frequency, float resonance)
    {
        float tuning = FilterState.Tuning(frequency, Sound.Rate), damping = 1 / MathF.Max(resonance, 0.1f);
        for (int i = 0; i < Block.Size; i++)
        {
            block.left[i] = left.Next(block.left[i], tuning, damping).high;
            block.right[i] = right.Next(block.right[i], tuning, damping).high;
        }
        Rest(block);
    }

    void Rest(Block block)
    {
        left.Settle();
        right.Settle();
        block.silent = false;
    }
}
