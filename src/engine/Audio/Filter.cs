namespace Engine;

/// <summary>Coefficients of a <see cref="StateVariableFilter"/> for a cutoff frequency and a resonance.</summary>
readonly struct Coefficients
{
    public readonly float frequency, damping, share;

    public Coefficients(float hertz, float resonance, int rate)
    {
        frequency = MathF.Tan(MathF.PI * Math.Clamp(hertz, 5, rate * 0.45f) / rate);
        damping = 1 / MathF.Max(resonance, 0.1f);
        share = 1 / (1 + frequency * (frequency + damping));
    }
}

/// <summary>Splits a signal into low-pass, band-pass and high-pass outputs. Stays stable while the cutoff moves.</summary>
struct StateVariableFilter
{
    float a, b;
    public float low, band, high;

    public void Next(float input, in Coefficients c)
    {
        high = (input - (c.damping + c.frequency) * a - b) * c.share;
        band = c.frequency * high + a;
        low = c.frequency * band + b;
        a = c.frequency * high + band;
        b = c.frequency * band + low;
    }

    public readonly bool Rings => MathF.Abs(a) + MathF.Abs(b) > 1e-5f;

    /// <summary>Clears the state once it has faded: denormal numbers would slow the processor down.</summary>
    public void Settle()
    {
        if (!Rings) a = b = 0;
    }
}

/// <summary>A low-pass or high-pass filter for both channels.</summary>
sealed class Filter
{
    StateVariableFilter left, right;

    public bool Rings => left.Rings || right.Rings;

    public void LowPass(Block block, float frequency, float resonance)
    {
        var coefficients = new Coefficients(frequency, resonance, Sound.Rate);
        for (int i = 0; i < Block.Size; i++)
        {
            left.Next(block.left[i], coefficients);
            right.Next(block.right[i], coefficients);
            (block.left[i], block.right[i]) = (left.low, right.low);
        }
        Settle(block);
    }

    public void HighPass(Block block, float frequency, float resonance)
    {
        var coefficients = new Coefficients(frequency, resonance, Sound.Rate);
        for (int i = 0; i < Block.Size; i++)
        {
            left.Next(block.left[i], coefficients);
            right.Next(block.right[i], coefficients);
            (block.left[i], block.right[i]) = (left.high, right.high);
        }
        Settle(block);
    }

    void Settle(Block block)
    {
        left.Settle();
        right.Settle();
        block.silent = false;
    }
}
