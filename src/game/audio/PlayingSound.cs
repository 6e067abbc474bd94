namespace Clv;

/// <summary>A sound that somebody holds on to, to change, pause, stop and fade it.</summary>
public class PlayingSound(SoundSource source)
{
    /// <summary>Sounds that share a tag are faded together.</summary>
    public readonly List<string> tags = [];
    public SoundSource source = source;
    /// <summary>Where fades lead back to.</summary>
    public float baseVolume = 1;
    public bool paused;
    /// <summary>When false, the audio manager never takes the source away.</summary>
    public bool garbageCollect = true;
    public bool isFading;

    public float Volume { get => source.volume; set => source.volume = value; }
    public float Pitch { get => source.pitch; set => source.pitch = value; }

    public void Play() => source.Play();
    public void Stop() => source.Stop();
    public void Pause() { }
    public void UnPause() { }
    /// <summary>The fades are routines that the caller runs.</summary>
    public IEnumerator<Wait> FadeOut(float duration) { yield break; }
    public IEnumerator<Wait> FadeIn(float duration) { yield break; }
    public IEnumerator<Wait> FadeTo(float duration, float target) { yield break; }
}
