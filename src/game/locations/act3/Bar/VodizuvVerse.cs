namespace Clv;

/// <summary>What is sung, or what may be asked for.</summary>
public class VodizuvVerse
{
    public string name;
    /// <summary>Line by line.</summary>
    public string body;
    public string tid = "";
    public List<VodizuvVerseOption> options = [];
}

/// <summary>An answer to the singer: her next verse begins with it.</summary>
public class VodizuvVerseOption
{
    public readonly string name, hint, tid;

    public VodizuvVerseOption(string name, string hint, string tid)
    {
        // What is moved in from the left is moved in from the right, or it would not stand in the middle.
        int indent = hint.Length - hint.TrimStart(' ').Length;
        (this.name, this.hint, this.tid) = (name, hint + new string(' ', indent), tid);
    }
}

/// <summary>When a word is sung, in seconds of the piece.</summary>
public class VodizuvMusicLyricWord
{
    public string word;
    public float startTime, endTime;
    /// <summary>The line of the text in which it stands.</summary>
    public int line;
}
