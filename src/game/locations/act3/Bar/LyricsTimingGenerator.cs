using System.Xml.Linq;

namespace Clv;

/// <summary>Derives the timing of the lyrics from the melodies of the song, so that it need not be written by hand.</summary>
[Order(-5)]
public class LyricsTimingGenerator : VexelBehavior
{
    protected override void Create()
    {
        var song = Get<VodizuvMusicController>();
        song.lyricsTimingXml = CreateTiming(song.namedClips);
    }

    public static TextAsset CreateTiming(IEnumerable<NamedAudioClip> clips)
    {
        var verses = clips.Where(c => c.clip != null).SelectMany(c => c.clip.words).GroupBy(w => w.Verse);
        return new TextAsset("SongTiming", new XElement("timing", verses.Select(verse => new XElement("verse", new XAttribute("name", verse.Key), verse.Select(CreateWordElement)))).ToString());
    }

    static XElement CreateWordElement(SungWord word) =>
        new("word", new XAttribute("word", word.Word), new XAttribute("start", word.Start), new XAttribute("end", word.End), new XAttribute("line", word.Line));
}
