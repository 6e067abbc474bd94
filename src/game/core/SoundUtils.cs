/*
 * Fades a volume frame by frame through a setter callback, and converts decibels to a linear
 * factor.
 */
namespace Clv;

public static class SoundUtils
{
    /// <summary>Fades the volume, slowly at first. The caller runs the coroutine.</summary>
    public static IEnumerator<Wait> FadeAudioSource(SoundSource audioSource, float start, float end, float duration) =>
        Fade(volume => audioSource.volume = volume, start, end, duration);

    internal static IEnumerator<Wait> Fade(Action<float> set, float start, float end, float duration)
    {
        set(start);
        // A duration of 0 skips the loop, so start and end are set in the same step.
        for (float elapsed = 0; elapsed < duration;)
        {
            // Halfway through, a fade from 0 to 1 has only reached 0.5³ = 0.125.
            elapsed += Clock.Delta;
            set(start + Math.Clamp(MathF.Pow(elapsed / duration, 3), 0, 1) * (end - start));
            yield return null;
        }
        set(end);
    }

    public static float DecibelToLinear(float dB) => MathF.Pow(10, dB / 20);
}
