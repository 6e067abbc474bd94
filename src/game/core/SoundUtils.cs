namespace Clv;

public static class SoundUtils
{
    /// <summary>A routine for the caller to run; slow at first.</summary>
    public static IEnumerator<Wait> FadeAudioSource(SoundSource audioSource, float start, float end, float duration)
    {
        audioSource.volume = start;
        for (float elapsed = 0; elapsed < duration;)
        {
            elapsed += Clock.Delta;
            audioSource.volume = start + Math.Clamp(MathF.Pow(elapsed / duration, 3), 0, 1) * (end - start);
            yield return null;
        }
        audioSource.volume = end;
    }

    public static float DecibelToLinear(float dB) => MathF.Pow(10, dB / 20);
}
