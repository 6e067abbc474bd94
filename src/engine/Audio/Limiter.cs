namespace Engine;

/// <summary>Keeps the mix below the ceiling. Works one block ahead, so that the gain is already lower when a peak arrives.</summary>
sealed class Limiter
{
    /// <summary>Largest amplitude of the mix.</summary>
    const float Ceiling = 0.95f;
    /// <summary>Fraction of the lost gain that returns with each block.</summary>
    const float Recovery = 0.02f;

    readonly Block lookahead = new();
    float lookaheadGain = 1, gain = 1;

    /// <summary>The current gain: 1 while the limiter does nothing.</summary>
    public float Gain => gain;

    /// <summary>Takes the next block and writes the previous one as interleaved stereo.</summary>
    public void Process(Block next, float[] output)
    {
        float requiredGain = Ceiling / MathF.Max(next.Peak, Ceiling);
        float targetGain = MathF.Min(MathF.Min(lookaheadGain, requiredGain), gain + (1 - gain) * Recovery);
        float step = (targetGain - gain) / Block.Size;
        for (int i = 0; i < Block.Size; i++)
        {
            float frameGain = gain + step * i;
            output[i * 2] = lookahead.Left[i] * frameGain;
            output[i * 2 + 1] = lookahead.Right[i] * frameGain;
        }
        gain = targetGain;
        lookaheadGain = requiredGain;
        lookahead.Clear();
        lookahead.Add(next, 1, 1, 1, 1);
    }
}
