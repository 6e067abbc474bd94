namespace Engine;

/// <summary>Coefficients of a <see cref="StateVariableFilter"/> for a cutoff frequency and a resonance.</summary>
readonly struct FilterCoefficients
{
    public readonly float Frequency, Damping, Normalisation;

    public FilterCoefficients(float hertz, float resonance, int rate)
    {
        Frequency = MathF.Tan(MathF.PI * Math.Clamp(hertz, 5, rate * 0.45f) / rate);
        Damping = 1 / MathF.Max(resonance, 0.1f);
        Normalisation = 1 / (1 + Frequency * (Frequency + Damping));
    }
}

/// <summary>Splits a signal into low-pass, band-pass and high-pass outputs. Stays stable while the cutoff moves.</summary>
struct StateVariableFilter
{
    float bandState, lowState;
    public float Low, Band, High;

    public void Process(float input, in FilterCoefficients c)
    {
        High = (input - (c.Damping + c.Frequency) * bandState - lowState) * c.Normalisation;
        Band = c.Frequency * High + bandState;
        Low = c.Frequency * Band + lowState;
        bandState = c.Frequency * High + Band;
        lowState = c.Frequency * Band + Low;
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
            left.Process(block.Left[i], coefficients);
            right.Process(block.Right[i], coefficients);
            (block.Left[i], block.Right[i]) = (left.Low, right.Low);
        }
        Finish(block);
    }

    public void ApplyHighPass(Block block, float frequency, float resonance)
    {
        var coefficients = new FilterCoefficients(frequency, resonance, Sound.Rate);
        for (int i = 0; i < Block.Size; i++)
        {
            left.Process(block.Left[i], coefficients);
            right.Process(block.Right[i], coefficients);
            (block.Left[i], block.Right[i]) = (left.High, right.High);
        }
        Finish(block);
    }

    void Finish(Block block)
    {
        left.FlushDenormals();
        right.FlushDenormals();
        block.IsSilent = false;
    }
}
