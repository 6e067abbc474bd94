namespace Clv;

/// <summary>Somebody who sends all night, at one place of the dial.</summary>
public class RadioStation
{
    public NamedAudioClip clip;
    /// <summary>Its place on the dial, from 0 to 1, and how much of the dial it fills.</summary>
    public float frequency, bandwidth;
    /// <summary>The scan stops at it.</summary>
    public bool seekable = true;
    /// <summary>The one that leads below the road.</summary>
    public bool magic;
    public string condition = "";
    /// <summary>How well it is received now.</summary>
    public float targetVolume;

    /// <summary>What one hears before anybody speaks, for those who read it.</summary>
    public string caption, captionTid;
    /// <summary>Seconds of its sound at which somebody begins to speak.</summary>
    public float[] phraseTimes = [];
    /// <summary>What is said there, one after the other; it need not come out even with the phrases.</summary>
    public List<RadioLine> lines = [];
}

public class RadioLine
{
    public string text, tid;
}
