namespace Clv;

/// <summary>Implemented by components that calculate their source's volume. Other code changes the volume through <see cref="volumeKnob"/>.</summary>
public interface IVolumeControl
{
    float volumeKnob { get; set; }
}

/// <summary>Changes, pauses, stops and fades the sound of a source. Has no effect once the source has been reused for another sound.</summary>
public class PlayingSound
{
    /// <summary>Sounds that share a tag are faded together.</summary>
    public readonly List<string> tags = [];
    public SoundSource source;
    /// <summary>The volume to which fade-ins lead, and at which <see cref="FadeTo"/> begins.</summary>
    public float baseVolume = 1;
    public bool paused;
    /// <summary>When false, garbage collection leaves the source alone.</summary>
    public bool garbageCollect = true;
    /// <summary>Set by the first of the coroutines below, and never cleared. Later ones begin a frame late.</summary>
    public bool isFading;
    /// <summary>The latest fade that was started by tag. It replaces earlier ones.</summary>
    internal IEnumerator<Wait> tagFade;
    readonly IVolumeControl volumeControl;

    public PlayingSound(SoundSource source)
    {
        this.source = source;
        volumeControl = source.Get<IVolumeControl>();
    }

    public float Volume
    {
        get => volumeControl.Exists() ? volumeControl.volumeKnob : source.OrNull()?.volume ?? 0;
        set
        {
            if (!source.Exists()) return;
            if (volumeControl.Exists()) volumeControl.volumeKnob = value;
            else source.volume = value;
        }
    }

    public float Pitch
    {
        get => source.OrNull()?.pitch ?? 1;
        set
        {
            if (source.Exists()) source.pitch = value;
        }
    }

    public void Play() => source.OrNull()?.Play();

    public void Stop()
    {
        paused = false;
        source.OrNull()?.Stop();
    }

    public void Pause()
    {
        if (source.OrNull()?.IsPlaying != true) return;
        paused = true;
        source.Pause();
    }

    public void UnPause()
    {
        if (!paused) return;
        paused = false;
        source.OrNull()?.Play();
    }

    // Coroutines for the caller to run.
    public IEnumerator<Wait> FadeOut(float duration) => Fade(() => Volume, 0, duration);
    public IEnumerator<Wait> FadeIn(float duration) => Fade(() => 0, baseVolume, duration);
    /// <summary>Starts at the base volume, whatever the current volume is.</summary>
    public IEnumerator<Wait> FadeTo(float duration, float target) => Fade(() => baseVolume, target, duration);

    IEnumerator<Wait> Fade(Func<float> from, float end, float duration)
    {
        if (isFading) yield return null;
        isFading = true;
        float start = from();
        for (float elapsed = 0; elapsed < duration; elapsed += Clock.Delta)
        {
            Volume = start + (end - start) * (elapsed / duration);
            yield return null;
        }
        Volume = end;
    }
}
