namespace Engine;

/// <summary>A line that is sung, blown or bowed comes forward, and falls at its end.</summary>
static class PhraseDynamics
{
    /// <summary>From its beginning, 0, to its end, 1.</summary>
    public static float Loudness(float through, float decibels)
    {
        through = Math.Clamp(through, 0, 1);
        return MathF.Pow(10, decibels * (MathF.Sin(MathF.PI * MathF.Pow(through, 0.8f)) - 0.35f * through * through - 0.5f) / 20);
    }
}
