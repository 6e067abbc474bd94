using System.Xml.Linq;

namespace Clv;

/// <summary>Beside the song: writes down when each word is sung, from the melody itself, so that nobody has to.</summary>
[Order(-5)]
public class SungWords : VexelBehavior
{
    protected override void Create()
    {
        var song = Get<VodizuvMusicController>();
        song.lyricsTimingXml = new TextAsset("SongTiming", Write(song.namedClips.Select(c => c.clip)));
    }

    static string Write(IEnumerable<Sound> sounds) => new XElement("timing", sounds.Where(s => s != null).SelectMany(s => s.words).GroupBy(w => w.verse).Select(verse =>
        new XElement("verse", new XAttribute("name", verse.Key), verse.Select(w =>
            new XElement("word", new XAttribute("word", w.word), new XAttribute("start", w.start), new XAttribute("end", w.end), new XAttribute("line", w.line)))))).ToString();
}
