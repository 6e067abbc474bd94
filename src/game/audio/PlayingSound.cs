namespace Clv;

/// <summary>Sets the volume of its own source every frame; who wants it louder or quieter turns the knob.</summary>
public interface IVolumeControl
{
    float volumeKnob { get; set; }
}

/// <summary>A sound that somebody holds on to, to change, pause, stop and fade it. Once its source plays something else, it is silent for good.</summary>
public class PlayingSound
{
    /// <summary>Sounds that share a tag are faded together.</summary>
    public readonly List<string> tags = [];
    public SoundSource source;
    /// <summary>Where fades lead back to.</summary>
    public float baseVolume = 1;
    public bool paused;
    /// <summary>When false, the audio manager never takes the source away.</summary>
    public bool garbageCollect = true;
    public bool isFading;
    /// <summary>The last one that was begun for one of its tags.</summary>
    internal IEnumerator<Wait> tagFade;
    readonly IVolumeControl knob;

    public PlayingSound(SoundSource source)
    {
        this.source = source;
        knob = source.Get<IVolumeControl>();
    }

    public float Volume
    {
        get => knob.Exists() ? knob.volumeKnob : source.OrNull()?.volume ?? 0;
        set
        {
            if (!source.Exists()) return;
            if (knob.Exists()) knob.volumeKnob = value;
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
        if (source.OrNull()?.isPlaying != true) return;
        paused = true;
        source.Pause();
    }

    public void UnPause()
    {
        if (!paused) return;
        paused = false;
        source.OrNull()?.Play();
    }

    // Routines that the caller runs.
    public IEnumerator<Wait> FadeOut(float duration) => Fade(() => Volume, 0, duration);
    public IEnumerator<Wait> FadeIn(float duration) => Fade(() => 0, baseVolume, duration);
    /// <summary>From the base volume, wherever the volume stands.</summary>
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
