namespace Clv;

/// <summary>Subtitles for the voices on the radio, which only murmur. With poor reception, words are missing.</summary>
public class RadioSubtitles : VexelBehavior
{
    /// <summary>Minimum reception at which all words are shown, and at which there are subtitles at all.</summary>
    const float ClearReception = 0.5f, MinReception = 0.1f;
    /// <summary>Maximum duration of a subtitle, and the gap before the next subtitle. In seconds.</summary>
    const float MaxDuration = 8, Gap = 0.4f;

    /// <summary>Current phrase and line of each station. On the current band, they also advance while the player hears another station.</summary>
    readonly Dictionary<RadioStation, (int phrase, int lineIndex)> programmes = [];
    RadioStation currentStation;
    RadioLine shownLine;
    bool isShownClearly;

    protected override void Update()
    {
        RadioStation audibleStation = null;
        foreach (var (station, source) in Radio.main.stationSources)
        {
            UpdateProgramme(station, source.time);
            if (station.targetVolume > MinReception) audibleStation = station;
        }
        if (Radio.main is not { power: true, interactionLock: false }) audibleStation = null;
        if (audibleStation != currentStation) LeaveStation();
        currentStation = audibleStation;
        if (currentStation != null) UpdateSubtitles();
    }

    void UpdateProgramme(RadioStation station, float time)
    {
        if (station.lines.Count == 0) return;
        int phrase = Array.FindLastIndex(station.phraseTimes, start => start <= time);
        var (previousPhrase, lineIndex) = programmes.GetValueOrDefault(station, (-1, -1));
        if (phrase != previousPhrase) programmes[station] = (phrase, phrase < 0 ? lineIndex : (lineIndex + 1) % station.lines.Count);
    }

    void LeaveStation()
    {
        (shownLine, isShownClearly) = (null, false);
        if (currentStation is not { lines.Count: > 0 }) return;
        Subtitler.main.ClearDialog();
        // Show the name of the road again, which the subtitles have covered.
        if (OverworldLabel.main.Exists()) OverworldLabel.main.SetTitle(OverworldLabel.main.currentTitle);
    }

    void UpdateSubtitles()
    {
        bool isClear = currentStation.targetVolume >= ClearReception;
        if (isClear && !isShownClearly)
        {
            // Replace a line with missing words by the caption. Afterwards, the line is shown in full.
            if (shownLine != null) Subtitler.main.ClearDialog();
            Subtitler.main.LocAndShowCaption(currentStation.caption, currentStation.captionTid);
            (shownLine, isShownClearly) = (null, true);
        }
        var (phrase, lineIndex) = programmes.GetValueOrDefault(currentStation, (-1, -1));
        var line = phrase < 0 ? null : currentStation.lines[lineIndex];
        if (line == shownLine || Subtitler.main.HasUnreadSoundCaption) return;
        if (line != null) ShowLine(line, phrase, isClear);
        (shownLine, isShownClearly) = (line, isClear);
    }

    void ShowLine(RadioLine line, int phrase, bool isClear)
    {
        float nextPhraseTime = phrase + 1 < currentStation.phraseTimes.Length ? currentStation.phraseTimes[phrase + 1] : currentStation.clip.clip.length;
        float duration = MathF.Min(nextPhraseTime - Radio.main.stationSources[currentStation].time - Gap, MaxDuration);
        string text = LocManager.main.Loc(line.text, line.tid);
        if (duration > 1) Subtitler.main.Set(isClear ? text : DropWords(text, currentStation.targetVolume), Subtitler.main.layer_dialog, duration);
    }

    static string DropWords(string text, float reception)
    {
        // Where a language has no spaces between words, split the text at possible line breaks.
        char separator = ' ';
        if (!LocManager.main.activeLanguage.spacesBetweenWords) (text, separator) = (LineBreaks.InsertBreakMarks(text), LineBreaks.ZeroWidthSpace);
        var words = text.Split(separator).Select(word => SharedRandom.Value < reception + 0.2f ? word : "…").ToList();
        for (int i = words.Count - 1; i > 0; i--)
            if (words[i] == "…" && words[i - 1] == "…") words.RemoveAt(i);
        return string.Join(separator, words);
    }
}
