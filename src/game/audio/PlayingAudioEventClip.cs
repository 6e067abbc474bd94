namespace Clv;

/// <summary>A playing clip of the table, with its current and its target volume.</summary>
public class PlayingAudioEventClip
{
    public readonly string name;
    public readonly AudioEventClip eventClip;
    public readonly PlayingSound playingSound;
    public bool destroyWhenSilent;
    public float volume, targetVolume, fadeSpeed = 1;

    /// <summary>Starts the clip silently. The caller sets or fades the volume.</summary>
    public PlayingAudioEventClip(AudioEventClip eventClip)
    {
        this.eventClip = eventClip;
        name = eventClip.name;
        if (eventClip.source.Exists())
        {
            eventClip.source.loop = eventClip.loop;
            eventClip.source.clip = eventClip.clip;
            eventClip.source.Play();
            playingSound = AudioManager.RegisterSound(eventClip.source, 1);
        }
        else playingSound = AudioManager.PlayClip(eventClip.clip, eventClip.loop, 1, eventClip.pan);
        if (eventClip.mixerGroup != null) playingSound.source.group = eventClip.mixerGroup;
        playingSound.Volume = 0;
    }

    public bool IsPlaying => playingSound.source.OrNull()?.IsPlaying == true;
    /// <summary>A paused clip has not ended.</summary>
    public bool HasEnded => !IsPlaying && playingSound.source.OrNull()?.IsPaused != true;

    public void SetVolume(float target) => volume = targetVolume = target;
    public void FadeIn(float speed) => FadeTo(1, speed);

    public void FadeOut(float speed, bool destroyAtEnd = false)
    {
        FadeTo(0, speed);
        destroyWhenSilent |= destroyAtEnd;
    }

    public void FadeTo(float target, float speed)
    {
        targetVolume = target;
        fadeSpeed = speed;
    }

    public void Update()
    {
        // Infinity times a frame time of 0 is not a number.
        volume = float.IsInfinity(fadeSpeed) ? targetVolume : Motion.MoveTowards(volume, targetVolume, Clock.Delta * fadeSpeed);
        playingSound.Volume = volume * eventClip.masterVolume * AudioEventManager.main.masterVolume;
    }
}
