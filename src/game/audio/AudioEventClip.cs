namespace Clv;

/// <summary>One line of a scene's table of sounds.</summary>
public class AudioEventClip
{
    public string name;
    public Sound clip;
    public float masterVolume = 1;
    /// <summary>From -1, left, to 1, right.</summary>
    public float pan;
    public bool loop = true;
    /// <summary>A source in the scene to play through; none takes one from the pool.</summary>
    public SoundSource source;
    public SoundGroup mixerGroup;
    /// <summary>In English, in square brackets; and its identifier for translators, such as "Captions.json|58".</summary>
    public string caption, captionTid;
    public float captionDelay;
}

/// <summary>A sound of the table that is playing, on its way to a volume.</summary>
public class PlayingAudioEventClip(AudioEventClip eventClip)
{
    public readonly string name = eventClip.name;
    public bool destroyWhenSilent;
    public float volume, targetVolume, fadeSpeed = 1;
    public PlayingSound playingSound;
    public readonly AudioEventClip eventClip = eventClip;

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
    public void Update() { }
}
