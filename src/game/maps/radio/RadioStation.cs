namespace Clv;

/// <summary>A radio station at a fixed position on the dial.</summary>
public class RadioStation
{
    public NamedAudioClip clip;
    /// <summary>Position and width of its band on the dial, from 0 to 1.</summary>
    public float frequency, bandwidth;
    /// <summary>Whether the search stops at this station.</summary>
    public bool seekable = true;
    /// <summary>Whether driving on with this station leads to another scene.</summary>
    public bool magic;
    public string condition = "";
    /// <summary>Current quality of reception, from 0 to 1.</summary>
    public float targetVolume;

    /// <summary>Caption that describes the station's programme, shown when the player has tuned in.</summary>
    public string caption, captionTid;
    /// <summary>Times in the clip at which a spoken phrase begins, in seconds.</summary>
    public float[] phraseTimes = [];
    /// <summary>Subtitles of the phrases, used in turn. There can be more or fewer of them than phrases.</summary>
    public List<RadioLine> lines = [];
}

public class RadioLine
{
    public string text, tid;
}
