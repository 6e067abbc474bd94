namespace Clv;

public class ForestSongLine
{
    /// <summary>Seconds of the song.</summary>
    public float at;
    public string text, tid;
}

/// <summary>The words of a song, line by line while it is sung, for those who are near enough to make them out.</summary>
public class ForestSong : VexelBehavior
{
    public ForestSound sound;
    /// <summary>In the order in which they are sung.</summary>
    public List<ForestSongLine> lines = [];
    /// <summary>How long the last words stay.</summary>
    public float lineSeconds = 5.6f;
    /// <summary>How loud it is where one makes them out.</summary>
    public float clearVolume = 0.2f;
    ForestSongLine shown;

    protected override void Update()
    {
        var line = SungNow();
        if (line == shown) return;
        shown = line;
        var subtitler = Subtitler.main;
        if (line == null) subtitler.ClearAreaLabel();
        else subtitler.Set(LocManager.main.StripTagsByLanguage($"<i>{LocManager.main.Loc(line.text, line.tid)}</i>"), subtitler.layer_area_label, float.PositiveInfinity);
    }

    ForestSongLine SungNow()
    {
        if (sound.songPlayer is not { source: { } source } song || song.Volume < clearVolume) return null;
        var line = lines.FindLast(l => l.at <= source.time);
        return line != null && source.time < line.at + lineSeconds ? line : null;
    }
}
