namespace Clv;

public partial class AudioManager
{
    /// <summary>Returns the sounds with the tag, or with <paramref name="invert"/> those without it.</summary>
    static IEnumerable<PlayingSound> FindByTag(string tag, bool invert = false) =>
        main.sounds.Where(sound => sound.tags.Contains(tag) != invert && sound.source.Exists());

    /// <summary>Fades a sound. Ends early when the source is reused, so that the next sound keeps its volume, and when another fade by tag of this sound begins.</summary>
    static IEnumerator<Wait> Fade(PlayingSound sound, float from, float to, float duration)
    {
        var fade = SoundUtils.Fade(volume => sound.Volume = volume, from, to, duration);
        sound.tagFade = fade;
        while (sound.tagFade == fade && sound.source.Exists() && fade.MoveNext()) yield return fade.Current;
    }

    public static void FadeOutTag(string tag, float duration, bool invert = false) => FadeTagToTarget(tag, duration, 0, invert);

    public static void FadeInTag(string tag, float duration, bool invert = false)
    {
        foreach (var sound in FindByTag(tag, invert)) main.StartCoroutine(Fade(sound, 0, sound.baseVolume, duration));
    }

    public static void FadeTagToTarget(string tag, float duration, float targetVolume, bool invert = false)
    {
        foreach (var sound in FindByTag(tag, invert)) main.StartCoroutine(Fade(sound, sound.Volume, targetVolume, duration));
    }

    public static void SetTagVolume(string tag, float volume)
    {
        foreach (var sound in FindByTag(tag)) sound.Volume = volume;
    }

    /// <summary>Fades all sound out, from full volume. The caller runs the coroutine.</summary>
    public static IEnumerator<Wait> FadeOutListener(float duration)
    {
        float t = 0;
        while (main.listenerFadeVolume > 0)
        {
            main.listenerFadeVolume = 1 - Math.Clamp(t, 0, 1);
            t += Clock.Delta / (duration > 0 ? duration : fadeDuration);
            yield return null;
        }
        main.listenerFadeVolume = 0;
        yield return null;
    }

    /// <summary>Fades all sound in, from silence. The caller runs the coroutine.</summary>
    public static IEnumerator<Wait> FadeInListener(float duration = 0)
    {
        float t = 0;
        main.listenerFadeVolume = 0;
        while (main.listenerFadeVolume < 1)
        {
            main.listenerFadeVolume = Math.Clamp(t, 0, 1);
            t += Clock.Delta / (duration > 0 ? duration : fadeDuration);
            yield return null;
        }
        main.listenerFadeVolume = 1;
        yield return null;
    }

    public void FadeOutListener() => StartCoroutine(FadeOutListener(1));
}
