namespace Clv;

/// <summary>What is said on the radio, to be read: voices only murmur. Where noise lies over a station, words are missing.</summary>
public class RadioSubtitles : VexelBehavior
{
    /// <summary>Shares of a full signal: below the first one catches a word now and then, below the second nothing.</summary>
    const float clear = 0.5f, faint = 0.1f;
    const float longest = 8, gap = 0.4f;

    /// <summary>How far each programme has come; they go on while nobody listens.</summary>
    readonly Dictionary<RadioStation, (int phrase, int line)> programmes = [];
    RadioStation heard;
    RadioLine shown;
    bool shownClearly;

    protected override void Update()
    {
        RadioStation now = null;
        foreach (var (station, source) in Radio.main.stationSources)
        {
            Follow(station, source.time);
            if (station.targetVolume > faint) now = station;
        }
        if (Radio.main is not { power: true, interactionLock: false }) now = null;
        if (now != heard) Leave();
        heard = now;
        if (heard != null) Listen();
    }

    void Follow(RadioStation station, float time)
    {
        if (station.lines.Count == 0) return;
        int phrase = Array.FindLastIndex(station.phraseTimes, begins => begins <= time);
        var (last, line) = programmes.GetValueOrDefault(station, (-1, -1));
        if (phrase != last) programmes[station] = (phrase, phrase < 0 ? line : (line + 1) % station.lines.Count);
    }

    void Leave()
    {
        (shown, shownClearly) = (null, false);
        if (heard is not { lines.Count: > 0 }) return;
        Subtitler.main.ClearDialog();
        // The name of the road has waited below all that talk.
        if (OverworldLabel.main.Exists()) OverworldLabel.main.SetTitle(OverworldLabel.main.currentTitle);
    }

    void Listen()
    {
        bool clearly = heard.targetVolume >= clear;
        if (clearly && !shownClearly)
        {
            // Broken words give way to what it is, and are read whole after that.
            if (shown != null) Subtitler.main.ClearDialog();
            Subtitler.main.LocAndShowCaption(heard.caption, heard.captionTid);
            (shown, shownClearly) = (null, true);
        }
        var (phrase, number) = programmes.GetValueOrDefault(heard, (-1, -1));
        var line = phrase < 0 ? null : heard.lines[number];
        if (line == shown || Subtitler.main.hasUnreadSoundCaption) return;
        if (line != null) Show(line, phrase, clearly);
        (shown, shownClearly) = (line, clearly);
    }

    void Show(RadioLine line, int phrase, bool clearly)
    {
        float next = phrase + 1 < heard.phraseTimes.Length ? heard.phraseTimes[phrase + 1] : heard.clip.clip.length;
        float left = MathF.Min(next - Radio.main.stationSources[heard].time - gap, longest);
        string text = LocManager.main.Loc(line.text, line.tid);
        if (left > 1) Subtitler.main.Set(clearly ? text : Broken(text, heard.targetVolume), Subtitler.main.layer_dialog, left);
    }

    static string Broken(string text, float reception)
    {
        // Where no blanks part the words, lines may end between them.
        char between = ' ';
        if (!LocManager.main.activeLanguage.spacesBetweenWords) (text, between) = (LineBreaks.InsertBreakMarks(text), LineBreaks.ZeroWidthSpace);
        var words = text.Split(between).Select(word => SharedRandom.Value < reception + 0.2f ? word : "…").ToList();
        for (int i = words.Count - 1; i > 0; i--)
            if (words[i] == "…" && words[i - 1] == "…") words.RemoveAt(i);
        return string.Join(between, words);
    }
}
