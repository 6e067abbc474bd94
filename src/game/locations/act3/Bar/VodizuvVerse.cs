namespace Clv;

/// <summary>A verse, a chorus or the bridge of the song, or the options for a verse.</summary>
public class VodizuvVerse
{
    public string name;
    /// <summary>The lines of the verse, separated by line breaks.</summary>
    public string body;
    public string tid = "";
    public List<VodizuvVerseOption> options = [];
}

/// <summary>An option of the player, which is also the beginning of the verse that follows.</summary>
public class VodizuvVerseOption
{
    public readonly string name, hint, tid;

    public VodizuvVerseOption(string name, string hint, string tid)
    {
        // Text that is indented on the left gets the same indent on the right, so that it stays centred.
        int indent = hint.Length - hint.TrimStart(' ').Length;
        (this.name, this.hint, this.tid) = (name, hint + new string(' ', indent), tid);
    }
}

/// <summary>A word of the lyrics, and when it is sung, in seconds of the clip.</summary>
public class VodizuvMusicLyricWord
{
    public string word;
    public float startTime, endTime;
    /// <summary>Index of its line in the verse.</summary>
    public int line;
}
