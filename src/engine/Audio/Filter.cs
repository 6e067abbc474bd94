namespace Engine;

/// <summary>Coefficients of a <see cref="StateVariableFilter"/> for a cutoff frequency and a resonance.</summary>
readonly struct FilterCoefficients
{
    public readonly float frequency, damping, normalisation;

    public FilterCoefficients(float hertz, float resonance, int rate)
    {
        frequency = MathF.Tan(MathF.PI * Math.Clamp(hertz, 5, rate * 0.45f) / rate);
        damping = 1 / MathF.Max(resonance, 0.1f);
        normalisation = 1 / (1 + frequency * (frequency + damping));
    }
}

/// <summary>Splits a signal into low-pass, band-pass and high-pass outputs. Stays stable while the cutoff moves.</summary>
struct StateVariableFilter
{
    float bandState, lowState;
    public float low, band, high;

    public void Process(float input, in FilterCoefficients c)
    {
        high = (input - (c.damping + c.frequency) * bandState - lowState) * c.normalisation;
        band = c.frequency * high + bandState;
        low = c.frequency * band + lowState;
        bandState = c.frequency * high + band;
        lowState = c.frequency * band + low;
    }

    public readonly bool IsRinging => MathF.Abs(bandState) + MathF.Abs(lowState) > 1e-5f;

    /// <summary>Clears the state once it has faded: denormal numbers would slow the processor down.</summary>
    public void FlushDenormals()
    {
        if (!IsRinging) bandState = lowState = 0;
    }
}

/// <summary>A low-pass or high-pass filter for both channels.</summary>
sealed class Filter
{
    StateVariableFilter left, right;

    public bool IsRinging => left.IsRinging || right.IsRinging;

    public void ApplyLowPass(Block block, float frequency, float resonance)
    {
        var coefficients = new FilterCoefficients(frequency, resonance, Sound.Rate);
        for (int i = 0; i < Block.Size; i++)
        {
            left.Process(block.left[i], coefficients);
            right.Process(block.right[i], coefficients);
            (block.left[i], block.right[i]) = (left.low, right.low);
        }
        Finish(block);
    }

    public void ApplyHighPass(Block block, float frequency, float resonance)
    {
        var coefficients = new FilterCoefficients(frequency, resonance, Sound.Rate);
        for (int i = 0; i < Block.Size; i++)
        {
            left.Process(block.left[i], coefficients);
            right.Process(block.right[i], coefficients);
            (block.left[i], block.right[i]) = (left.high, right.high);
        }
        Finish(block);
    }

    void Finish(Block block)
    {
        left.FlushDenormals();
        right.FlushDenormals();
        block.isSilent = false;
    }
}
