namespace Engine;

/// <summary>Where a filter parts low from high, and how much it dwells there.</summary>
readonly struct Tuning
{
    public readonly float frequency, damping, share;

    public Tuning(float hertz, float resonance, int rate)
    {
        frequency = MathF.Tan(MathF.PI * Math.Clamp(hertz, 5, rate * 0.45f) / rate);
        damping = 1 / MathF.Max(resonance, 0.1f);
        share = 1 / (1 + frequency * (frequency + damping));
    }
}

/// <summary>Parts a sound into what lies below, around and above a frequency, and stays calm while that moves.</summary>
struct Parting
{
    float a, b;
    public float below, around, above;

    public void Next(float input, in Tuning tuning)
    {
        above = (input - (tuning.damping + tuning.frequency) * a - b) * tuning.share;
        around = tuning.frequency * above + a;
        below = tuning.frequency * around + b;
        a = tuning.frequency * above + around;
        b = tuning.frequency * around + below;
    }

    public readonly bool Rings => MathF.Abs(a) + MathF.Abs(b) > 1e-5f;

    /// <summary>Ever smaller numbers would slow the processor down.</summary>
    public void Settle()
    {
        if (!Rings) a = b = 0;
    }
}

/// <summary>Keeps one side of a frequency, left and right.</summary>
sealed class Filter
{
    Parting left, right;

    public bool Rings => left.Rings || right.Rings;

    public void KeepBelow(Block block, float frequency, float resonance)
    {
        var tuning = new Tuning(frequency, resonance, Sound.Rate);
        for (int i = 0; i < Block.Size; i++)
        {
            left.Next(block.left[i], tuning);
            right.Next(block.right[i], tuning);
            (block.left[i], block.right[i]) = (left.below, right.below);
        }
        Settle(block);
    }

    public void KeepAbove(Block block, float frequency, float resonance)
    {
        var tuning = new Tuning(frequency, resonance, Sound.Rate);
        for (int i = 0; i < Block.Size; i++)
        {
            left.Next(block.left[i], tuning);
            right.Next(block.right[i], tuning);
            (block.left[i], block.right[i]) = (left.above, right.above);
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
