namespace Engine;

/// <summary>The dense echoes of a reverb: a feedback delay network. Lines with even numbers take the left channel, those with odd numbers the right one.</summary>
sealed class DelayNetwork
{
    /// <summary>Lengths of the delay lines, in frames at <see cref="Sound.Rate"/>.</summary>
    static readonly int[] lengths = [1687, 1601, 2053, 2251, 1747, 1867, 1933, 2137];
    /// <summary>Lengths of the all-pass filters, in frames at <see cref="Sound.Rate"/>.</summary>
    static readonly int[] allPassLengths = [241, 557, 433, 613];

    readonly float[][] lines;
    readonly float[][] allPasses;
    readonly int[] positions, allPassPositions;
    readonly float[] lowPassed, outputs, gains;
    readonly int rate;
    (float, float) gainSettings;
    float allPassGain;

    public DelayNetwork(int rate)
    {
        this.rate = rate;
        lines = lengths.Select(n => new float[n * rate / Sound.Rate]).ToArray();
        allPasses = allPassLengths.Select(n => new float[n * rate / Sound.Rate]).ToArray();
        positions = new int[lines.Length];
        allPassPositions = new int[allPasses.Length];
        lowPassed = new float[lines.Length];
        outputs = new float[lines.Length];
        gains = new float[lines.Length];
    }

    public (float left, float right) Process(float left, float right)
    {
        // Two all-pass filters for each channel blur the attack.
        left = ApplyAllPass(0, ApplyAllPass(1, left));
        right = ApplyAllPass(2, ApplyAllPass(3, right));
        float sum = 0;
        for (int i = 0; i < lines.Length; i++)
        {
            float echo = lines[i][positions[i]];
            // With each round, an echo loses high frequencies. The factor sets how fast.
            lowPassed[i] += (echo - lowPassed[i]) * 0.55f;
            outputs[i] = lowPassed[i] * gains[i];
            sum += outputs[i];
        }
        // Householder feedback: every line feeds all others without adding energy.
        sum *= 2f / lines.Length;
        for (int i = 0; i < lines.Length; i++)
        {
            // The tiny offset keeps faded echoes from becoming denormal numbers, which would slow the processor down.
            lines[i][positions[i]] = (i % 2 == 0 ? left : right) + outputs[i] - sum + 1e-20f;
            if (++positions[i] == lines[i].Length) positions[i] = 0;
        }
        return ((outputs[0] + outputs[2] + outputs[4] + outputs[6]) * 0.5f, (outputs[1] + outputs[3] + outputs[5] + outputs[7]) * 0.5f);
    }

    float ApplyAllPass(int i, float input)
    {
        float[] line = allPasses[i];
        ref int position = ref allPassPositions[i];
        float delayed = line[position];
        float stored = input - delayed * allPassGain;
        line[position] = stored;
        if (++position == line.Length) position = 0;
        return delayed + stored * allPassGain;
    }

    /// <summary>Sets the character of the echoes.</summary>
    /// <param name="decay">Seconds until they have faded by 60 dB.</param>
    /// <param name="density">Fraction of the delay lines in use, 0 to 1.</param>
    /// <param name="diffusion">How much the all-pass filters blur, 0 to 1.</param>
    public void Configure(float decay, float density = 1, float diffusion = 1)
    {
        allPassGain = 0.6f * diffusion;
        if (gainSettings == (decay, density)) return;
        gainSettings = (decay, density);
        for (int i = 0; i < lines.Length; i++)
            gains[i] = i <= density * (lines.Length - 1) ? MathF.Pow(0.001f, lines[i].Length / (rate * MathF.Max(decay, 0.05f))) : 0;
    }
}
