namespace Engine;

/// <summary>The dense echoes of a reverb: a feedback delay network. Lines with even numbers take the left channel, those with odd numbers the right one.</summary>
sealed class DelayNetwork
{
    static readonly int[] lengths = [1687, 1601, 2053, 2251, 1747, 1867, 1933, 2137];
    static readonly int[] allPassLengths = [241, 557, 433, 613];

    readonly float[][] lines;
    readonly float[][] allPasses;
    readonly int[] places, allPassPlaces;
    readonly float[] damped, heard, gains;
    readonly int rate;
    (float, float) gainsFor;
    float allPassGain;

    public DelayNetwork(int rate)
    {
        this.rate = rate;
        lines = lengths.Select(n => new float[n * rate / Sound.Rate]).ToArray();
        allPasses = allPassLengths.Select(n => new float[n * rate / Sound.Rate]).ToArray();
        places = new int[lines.Length];
        allPassPlaces = new int[allPasses.Length];
        damped = new float[lines.Length];
        heard = new float[lines.Length];
        gains = new float[lines.Length];
    }

    public (float left, float right) Next(float left, float right)
    {
        // Two all-pass filters for each channel blur the attack.
        left = AllPass(0, AllPass(1, left));
        right = AllPass(2, AllPass(3, right));
        float sum = 0;
        for (int i = 0; i < lines.Length; i++)
        {
            float echo = lines[i][places[i]];
            damped[i] += (echo - damped[i]) * 0.55f;
            heard[i] = damped[i] * gains[i];
            sum += heard[i];
        }
        // Householder feedback: every line feeds all others without adding energy.
        sum *= 2f / lines.Length;
        for (int i = 0; i < lines.Length; i++)
        {
            lines[i][places[i]] = (i % 2 == 0 ? left : right) + heard[i] - sum + 1e-20f;
            if (++places[i] == lines[i].Length) places[i] = 0;
        }
        return ((heard[0] + heard[2] + heard[4] + heard[6]) * 0.5f, (heard[1] + heard[3] + heard[5] + heard[7]) * 0.5f);
    }

    float AllPass(int i, float input)
    {
        float[] line = allPasses[i];
        ref int place = ref allPassPlaces[i];
        float late = line[place];
        float now = input - late * allPassGain;
        line[place] = now;
        if (++place == line.Length) place = 0;
        return late + now * allPassGain;
    }

    /// <summary>Sets the character of the echoes.</summary>
    /// <param name="decay">Seconds until they have faded by 60 dB.</param>
    /// <param name="density">Fraction of the delay lines in use, 0 to 1.</param>
    /// <param name="diffusion">How much the all-pass filters blur, 0 to 1.</param>
    public void Tune(float decay, float density = 1, float diffusion = 1)
    {
        allPassGain = 0.6f * diffusion;
        if (gainsFor == (decay, density)) return;
        gainsFor = (decay, density);
        for (int i = 0; i < lines.Length; i++)
            gains[i] = i <= density * (lines.Length - 1) ? MathF.Pow(0.001f, lines[i].Length / (rate * MathF.Max(decay, 0.05f))) : 0;
    }
}
