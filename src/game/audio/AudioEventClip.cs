namespace Clv;

/// <summary>An entry in a scene's table of sounds.</summary>
public class AudioEventClip
{
    public string name;
    public Sound clip;
    public float masterVolume = 1;
    /// <summary>From -1 (left) to 1 (right).</summary>
    public float pan;
    public bool loop = true;
    /// <summary>The source that plays the clip. Without one, the clip gets a source of the pool.</summary>
    public SoundSource source;
    public SoundGroup mixerGroup;
    /// <summary>The English caption in square brackets, and its identifier for translators, such as "Captions.json|58".</summary>
    public string caption, captionTid;
    public float captionDelay;
}
