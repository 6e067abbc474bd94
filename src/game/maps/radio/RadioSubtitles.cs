namespace Clv;

/// <summary>Subtitles for the voices on the radio, which only murmur. With poor reception, words are missing.</summary>
public class RadioSubtitles : VexelBehavior
{
    /// <summary>Reception from which on all words are shown, and below which there are no subtitles.</summary>
    const float clear = 0.5f, faint = 0.1f;
    /// <summary>Maximum duration of a subtitle, and the gap before the next one. In seconds.</summary>
    const float longest = 8, gap = 0.4f;

    /// <summary>Current phrase and line of each station. They also advance while the player does not listen.</summary>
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
        // Show the name of the road again, which the subtitles have covered.
        if (OverworldLabel.main.Exists()) OverworldLabel.main.SetTitle(OverworldLabel.main.currentTitle);
    }

    void Listen()
    {
        bool clearly = heard.targetVolume >= clear;
        if (clearly && !shownClearly)
        {
            // Replace a line with missing words by the caption. Afterwards, the line is shown in full.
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
        // Where a language has no spaces between words, split the text at possible line breaks.
        char between = ' ';
        if (!LocManager.main.activeLanguage.spacesBetweenWords) (text, between) = (LineBreaks.InsertBreakMarks(text), LineBreaks.ZeroWidthSpace);
        var words = text.Split(between).Select(word => SharedRandom.Value < reception + 0.2f ? word : "…").ToList();
        for (int i = words.Count - 1; i > 0; i--)
            if (words[i] == "…" && words[i - 1] == "…") words.RemoveAt(i);
        return string.Join(between, words);
    }
}
