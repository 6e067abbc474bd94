namespace Clv;

public class ForestSongLine
{
    /// <summary>In seconds from the start of the song.</summary>
    public float startTime;
    public string text, tid;
}

/// <summary>Shows the current line of the song as a subtitle while the song is loud enough to be understood.</summary>
public class ForestSong : VexelBehavior
{
    public ForestSound sound;
    /// <summary>In ascending order of their times.</summary>
    public List<ForestSongLine> lines = [];
    /// <summary>Seconds after which a line disappears, unless the next one starts earlier.</summary>
    public float maxLineDuration = 5.6f;
    /// <summary>Volume of the song from which on the words can be understood.</summary>
    public float clearVolume = 0.2f;
    ForestSongLine shownLine;

    protected override void Update()
    {
        var line = GetCurrentLine();
        if (line == shownLine) return;
        shownLine = line;
        var subtitler = Subtitler.main;
        if (line == null) subtitler.ClearAreaLabel();
        else subtitler.Set(LocManager.main.StripTagsByLanguage($"<i>{LocManager.main.Loc(line.text, line.tid)}</i>"), subtitler.layer_area_label, float.PositiveInfinity);
    }

    ForestSongLine GetCurrentLine()
    {
        if (sound.songPlayer is not { source: { } source } song || song.Volume < clearVolume) return null;
        var line = lines.FindLast(l => l.startTime <= source.time);
        return line != null && source.time < line.startTime + maxLineDuration ? line : null;
    }
}
