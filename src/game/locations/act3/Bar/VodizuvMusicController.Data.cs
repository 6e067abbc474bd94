/*
 * Turns three XML assets into the clips, verses and word timings that the rest of the controller
 * looks up by name. Start runs the three parsers once, before a song can play. The names tie the
 * data together: a sung verse has a clip, a verse entry and a word list under the same name.
 */
using System.Globalization;
using System.Xml;

namespace Clv;

// Parses the clips of the song, its lyrics, and the timing of each word.
public partial class VodizuvMusicController
{
    public TextAsset songClipsXml, songLyricsXml, lyricsTimingXml;
    public List<NamedAudioClip> namedClips = [];

    public List<VodizuvMusicClip> musicClips = [];
    public List<VodizuvVerse> verses = [];
    public readonly Dictionary<string, List<VodizuvMusicLyricWord>> lyricsTiming = [];

    /// <summary>
    /// Returns null for an unknown name, which ReadyNextEvent turns into an exception. FindVerse
    /// throws by itself.
    /// </summary>
    public VodizuvMusicClip GetMusicClip(string name) => musicClips.Find(c => c.name == name);

    public void SetVerse(string name) => verse = FindVerse(name);
    VodizuvVerse FindVerse(string name) => verses.Find(v => v.name == name) ?? throw new InvalidOperationException("No verse named " + name);

    /// <summary>
    /// Builds new clips with full event and cue lists, whereas playing a clip removes entries from
    /// its lists.
    /// </summary>
    public void ParseClipsXml()
    {
        musicClips = [];
        foreach (var node in GetChildren(XmlUtils.Parse(songClipsXml).DocumentElement, "clip"))
        {
            // A length of -1 selects the length of the sound, see GetLength. Only "1" counts as
            // true for hasLyrics.
            var clip = new VodizuvMusicClip { length = ReadNumber(node, "length"), name = node.GetRequiredAttribute("name"), hasLyrics = node.GetRequiredAttribute("hasLyrics") == "1" };
            clip.clip = (namedClips.Find(c => c.name == clip.name) ?? throw new InvalidOperationException("No clip named " + clip.name)).clip;
            clip.readyForOptionsTime = ReadNumber(node, "readyForOptionsTime");
            // The clipEvents element has to be there even if it is empty, and so does danceCues
            // below.
            foreach (var e in GetChildren(GetRequiredChild(node, "clipEvents"), "event"))
                clip.clipEvents.Add(new VodizuvMusicClipEvent { time = ReadNumber(e, "time"), name = e.GetRequiredAttribute("name") });
            // The dance is stored as its position in VodizuvDanceName, so 2 means Move1.
            // Reordering the enum would change the dances.
            foreach (var cue in GetChildren(GetRequiredChild(node, "danceCues"), "cue"))
                clip.danceCues.Add(new VodizuvMusicClipDanceCue { time = ReadNumber(cue, "time"), danceStartTime = ReadNumber(cue, "danceStartTime"), dance = (VodizuvDanceName)ReadInteger(cue, "dance") });
            musicClips.Add(clip);
        }
    }

    public void ParseSongLyrics()
    {
        verses = [];
        foreach (var node in GetChildren(XmlUtils.Parse(songLyricsXml).DocumentElement, "verse"))
        {
            var parsedVerse = new VodizuvVerse { name = node.GetRequiredAttribute("name"), body = TextUtils.TrimLines(node.InnerText).Trim(), tid = node.GetAttribute("tid", "") };
            // An option's name is also the name of the verse sung after it, and PlayerChoice
            // splits it at the hyphens, as in "verse-1-1".
            foreach (var option in GetChildren(node, "option"))
                parsedVerse.options.Add(new VodizuvVerseOption(option.GetRequiredAttribute("name"), option.GetRequiredAttribute("hint"), option.GetRequiredAttribute("tid")));
            verses.Add(parsedVerse);
        }
    }

    public void ParseTimingXml()
    {
        foreach (var node in GetChildren(XmlUtils.Parse(lyricsTimingXml).DocumentElement, "verse"))
        {
            var words = lyricsTiming[node.GetRequiredAttribute("name")] = [];
            // The words have to be in order of their start times, because UpdateCurrentWord takes
            // the last one in the list that has started.
            foreach (var word in GetChildren(node, "word"))
                words.Add(new VodizuvMusicLyricWord { word = word.GetRequiredAttribute("word"), startTime = ReadNumber(word, "start"), endTime = ReadNumber(word, "end"), line = ReadInteger(word, "line") });
        }
    }

    static IEnumerable<XmlElement> GetChildren(XmlNode node, string name) => node.ChildNodes.OfType<XmlElement>().Where(e => e.Name == name);
    static XmlElement GetRequiredChild(XmlNode node, string name) => GetChildren(node, name).FirstOrDefault() ?? throw new XmlException($"<{node.Name}> needs <{name}>");
    static float ReadNumber(XmlNode node, string attribute) => Maths.ToFloat(node.GetRequiredAttribute(attribute));
    static int ReadInteger(XmlNode node, string attribute) => int.Parse(node.GetRequiredAttribute(attribute), CultureInfo.InvariantCulture);
}
