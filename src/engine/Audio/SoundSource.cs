namespace Engine;

/// <summary>Plays a sound. Sounds that start within a frame, and new settings, become audible together at its end.</summary>
public class SoundSource : Component
{
    public Sound clip;
    public bool loop;
    /// <summary>Values below 0 are silent, values above 1 amplify.</summary>
    public float volume = 1;
    /// <summary>Playback speed. At 0 the sound halts silently, and continues once the speed changes; below 0 it plays backwards.</summary>
    public float pitch = 1;
    /// <summary>From -1 (left) to 1 (right).</summary>
    public float pan;
    public bool mute;
    public bool playOnStart;
    public SoundGroup group;

    Voice voice;
    readonly List<Voice> oneShots = [];
    double startPosition;

    /// <summary>Whether the clip or a one-shot sound is playing, from the very call that starts it. A paused clip does not count.</summary>
    public bool IsPlaying => voice is { HasEnded: false } || oneShots.Exists(static v => !v.HasEnded);
    public bool IsPaused { get; private set; }

    /// <summary>Seconds from the beginning of the clip.</summary>
    public float time
    {
        get => (float)ExactTime;
        set
        {
            bool playing = voice is { HasEnded: false };
            ReleaseVoice();
            startPosition = value;
            if (playing) StartVoice(0);
        }
    }
    public int timeSamples { get => clip == null ? 0 : (int)(ExactTime * clip.rate); set => time = clip == null ? 0 : value / (float)clip.rate; }

    double ExactTime => voice == null ? startPosition : voice.HasEnded ? 0 : voice.Position / voice.Sound.rate;

    /// <summary>Copies the clip's samples from the current position on; silence if it is not playing.</summary>
    public void CopySamples(Span<float> samples)
    {
        if (voice is { HasEnded: false }) voice.CopySamples(samples);
        else samples.Clear();
    }

    /// <summary>Plays the clip from its start, from where it was paused, or from the <see cref="time"/> that was set while it did not play.</summary>
    public void Play()
    {
        if (voice != null) startPosition = 0;
        StartVoice(0);
    }

    /// <summary>Starts the clip at an exact time of <see cref="Mixer.Time"/>.</summary>
    public void PlayAt(double time)
    {
        if (voice != null) startPosition = 0;
        StartVoice((long)Math.Round(time * Sound.Rate));
    }

    public void Pause()
    {
        if (voice is not { HasEnded: false }) return;
        startPosition = ExactTime;
        ReleaseVoice();
        IsPaused = true;
    }

    public void UnPause()
    {
        if (IsPaused) StartVoice(0);
    }

    public void Stop()
    {
        ReleaseVoice();
        foreach (var oneShot in oneShots) Mixer.StopVoice(oneShot);
        oneShots.Clear();
        startPosition = 0;
        IsPaused = false;
    }

    /// <summary>Plays a one-shot sound in addition to all others. <paramref name="volume"/> is multiplied by the source's volume.</summary>
    public void PlayOnce(Sound clip, float volume = 1)
    {
        if (clip == null || !IsActiveAndEnabled) return;
        oneShots.RemoveAll(static v => v.HasEnded);
        oneShots.Add(Mixer.AddVoice(new Voice(clip, this) { IsOneShot = true, VolumeFactor = volume }));
    }

    void StartVoice(long startFrame)
    {
        ReleaseVoice();
        IsPaused = false;
        if (clip == null || !IsActiveAndEnabled) return;
        if (startPosition == 0 && pitch < 0 && !loop) startPosition = clip.length;
        voice = Mixer.AddVoice(new Voice(clip, this, startPosition * clip.rate) { StartFrame = startFrame });
        startPosition = 0;
    }

    void ReleaseVoice()
    {
        if (voice != null) Mixer.StopVoice(voice);
        voice = null;
    }

    protected internal override void OnActivated()
    {
        if (playOnStart) Play();
    }

    protected internal override void OnDeactivated() => Stop();
}
