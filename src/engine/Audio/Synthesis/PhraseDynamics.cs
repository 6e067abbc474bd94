namespace Engine;

/// <summary>The dynamics of a musical phrase: it swells and falls off at the end.</summary>
static class PhraseDynamics
{
    /// <summary>Returns the volume factor at a position in the phrase: 0 is its start, 1 its end. <paramref name="decibels"/> sets the strength of the effect.</summary>
    public static float GetLoudness(float position, float decibels)
    {
        position = Math.Clamp(position, 0, 1);
        return MathF.Pow(10, decibels * (MathF.Sin(MathF.PI * MathF.Pow(position, 0.8f)) - 0.35f * position * position - 0.5f) / 20);
    }
}
