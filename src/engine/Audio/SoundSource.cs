namespace Engine;

/// <summary>Plays a sound. All changes within a frame become audible together, at its end.</summary>
public class SoundSource : Component
{
    public Sound clip;
    public bool loop;
    /// <summary>Values below 0 are silent, values above 1 amplify.</summary>
    public float volume = 1;
    /// <summary>Playback speed. At 0 the sound stops silently; below 0 it plays backwards.</summary>
    public float pitch = 1;
    /// <summary>From -1 (left) to 1 (right).</summary>
    public float pan;
    public bool mute;
    public bool playOnStart;
    public SoundGroup group;

    Voice voice;
    readonly List<Voice> once = [];
    double place;

    /// <summary>Whether the clip or a one-shot sound is playing, from the very call that starts it. A paused clip does not count.</summary>
    public bool isPlaying => voice is { ended: false } || once.Exists(static v => !v.ended);
    public bool isPaused { get; private set; }

    /// <summary>Seconds from the beginning of the clip.</summary>
    public float time
    {
        get => (float)Seconds;
        set
        {
            bool playing = voice is { ended: false };
            Forget();
            place = value;
            if (playing) Begin(0);
        }
    }
    public int timeSamples { get => clip == null ? 0 : (int)(Seconds * clip.rate); set => time = clip == null ? 0 : value / (float)clip.rate; }

    double Seconds => voice == null ? place : voice.ended ? 0 : voice.Place / voice.sound.rate;

    /// <summary>Copies the clip's samples from the current position on; silence if it is not playing.</summary>
    public void Read(Span<float> samples)
    {
        if (voice is { ended: false }) voice.Show(samples);
        else samples.Clear();
    }

    /// <summary>Plays the clip from its start, or from where it was paused or <see cref="time"/> was set.</summary>
    public void Play()
    {
        if (voice != null) place = 0;
        Begin(0);
    }

    /// <summary>Starts the clip at an exact time of <see cref="Mixer.Time"/>.</summary>
    public void PlayAt(double time)
    {
        if (voice != null) place = 0;
        Begin((long)Math.Round(time * Sound.Rate));
    }

    public void Pause()
    {
        if (voice is not { ended: false }) return;
        place = Seconds;
        Forget();
        isPaused = true;
    }

    public void UnPause()
    {
        if (isPaused) Begin(0);
    }

    public void Stop()
    {
        Forget();
        foreach (var other in once) Mixer.Leave(other);
        once.Clear();
        place = 0;
        isPaused = false;
    }

    /// <summary>Plays a one-shot sound in addition to all others. <paramref name="volume"/> is multiplied by the source's volume.</summary>
    public void PlayOnce(Sound clip, float volume = 1)
    {
        if (clip == null || !IsActiveAndEnabled) return;
        once.RemoveAll(static v => v.ended);
        once.Add(Mixer.Enter(new Voice(clip, this) { once = true, share = volume }));
    }

    void Begin(long start)
    {
        Forget();
        isPaused = false;
        if (clip == null || !IsActiveAndEnabled) return;
        if (place == 0 && pitch < 0 && !loop) place = clip.length;
        voice = Mixer.Enter(new Voice(clip, this, place * clip.rate) { start = start });
        place = 0;
    }

    void Forget()
    {
        if (voice != null) Mixer.Leave(voice);
        voice = null;
    }

    protected internal override void OnActivated()
    {
        if (playOnStart) Play();
    }

    protected internal override void OnDeactivated() => Stop();
}
