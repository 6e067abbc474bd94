namespace Clv;

public partial class AudioManager
{
    /// <summary>Sounds with the tag; inverted, those without it.</summary>
    static IEnumerable<PlayingSound> Tagged(string tag, bool invert = false) =>
        main.sounds.Where(sound => sound.tags.Contains(tag) != invert && sound.source.Exists());

    /// <summary>Ends with the sound: what its source plays next begins as loud as it wishes. A later fade takes over from an earlier one.</summary>
    static IEnumerator<Wait> Fade(PlayingSound sound, float from, float to, float duration)
    {
        var fade = SoundUtils.Fade(volume => sound.Volume = volume, from, to, duration);
        sound.tagFade = fade;
        while (sound.tagFade == fade && sound.source.Exists() && fade.MoveNext()) yield return fade.Current;
    }

    public static void FadeOutTag(string tag, float duration, bool invert = false) => FadeTagToTarget(tag, duration, 0, invert);

    public static void FadeInTag(string tag, float duration, bool invert = false)
    {
        foreach (var sound in Tagged(tag, invert)) main.StartCoroutine(Fade(sound, 0, sound.baseVolume, duration));
    }

    public static void FadeTagToTarget(string tag, float duration, float targetVolume, bool invert = false)
    {
        foreach (var sound in Tagged(tag, invert)) main.StartCoroutine(Fade(sound, sound.Volume, targetVolume, duration));
    }

    public static void SetTagVolume(string tag, float volume)
    {
        foreach (var sound in Tagged(tag)) sound.Volume = volume;
    }

    /// <summary>All sound goes down, from full. A routine that the caller runs, as the next one.</summary>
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

    /// <summary>All sound comes back, from silence.</summary>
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
