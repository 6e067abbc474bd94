/*
 * Fills each step with noise that depends on seed and sample index, coloured by simple recursive
 * filters; only the left buffer is written, since Part plays it on both sides.
 */
namespace Engine;

public enum NoiseColour { White, Pink, Brown }

/// <summary>Noise, from bright (white) to dull (brown).</summary>
sealed class Noise : Part
{
    public NoiseColour Colour;
    public int Seed;
    float a, b, c;
    int index, period;

    protected override void Begin()
    {
        a = b = c = 0;
        index = 0;
        // A 2-second loop at 48000 Hz repeats its random numbers after 96000 samples.
        period = IsEndless ? (int)Math.Round(Loop * Rate) : int.MaxValue;
    }

    protected override void Fill(double time)
    {
        // Follows the loop position; rounding can reach the period, which the remainder turns into
        // 0.
        if (IsEndless) index = (int)Math.Round(time * Rate) % period;
        for (int i = 0; i < ControlPeriod; i++)
        {
            float white = SeededRandom.Roll(Seed, index) * 2 - 1;
            if (++index >= period) index = 0;
            switch (Colour)
            {
                case NoiseColour.Pink:
                    a = 0.99765f * a + white * 0.0990460f;
                    b = 0.96300f * b + white * 0.2965164f;
                    c = 0.57000f * c + white * 1.0526913f;
                    left[i] = (a + b + c + white * 0.1848f) * 0.25f;
                    break;
                case NoiseColour.Brown:
                    // 0.09 is about √(1 - 0.996²), which keeps the average power near that of
                    // white noise.
                    a = 0.996f * a + white * 0.09f;
                    left[i] = a;
                    break;
                default:
                    left[i] = white;
                    break;
            }
        }
    }
}
