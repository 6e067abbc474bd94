namespace Clv;

/// <summary>Shows the lyrics of the node's song as subtitles, line by line, except during conversations.</summary>
public class SongSubtitles : VexelBehavior
{
    /// <summary>Seconds for which a line stays after it was sung, unless another one follows.</summary>
    const float HoldDuration = 1.4f;
    /// <summary>Below this volume the words cannot be understood, so no subtitles are shown.</summary>
    const float MinVolume = 0.15f;

    readonly record struct Line(float Start, float End, string Text);

    Line[] lines;
    int shownLine = -1;

    protected override void Start() =>
        lines = [.. myAudioSource.clip.words.GroupBy(w => w.Verse).SelectMany(SplitIntoLines).OrderBy(l => l.Start)];

    /// <summary>Splits a verse into its lines. A translated verse has the same number of lines.</summary>
    static IEnumerable<Line> SplitIntoLines(IGrouping<string, SungWord> verse)
    {
        var sungLines = verse.GroupBy(w => w.Line).ToArray();
        string english = string.Join('\n', sungLines.Select(l => string.Join(' ', l.Select(w => w.Word))));
        string[] translatedLines = LocUtility.PostprocessNonEnglishText(TextUtils.TrimLines(LocManager.main.Loc(english, verse.First().Tid))).Split('\n');
        return sungLines.Select((l, i) => new Line(l.First().Start, l.Last().End, translatedLines.ElementAtOrDefault(i) ?? ""));
    }

    protected override void Update()
    {
        if (!myAudioSource.IsPlaying) return;
        float time = myAudioSource.time;
        int line = Array.FindLastIndex(lines, l => l.Start <= time);
        if (line == shownLine || Subtitler.main.HasUnreadSoundCaption) return;
        shownLine = line;
        if (line < 0 || DialogManager.main.dialogRunning || myAudioSource.volume < MinVolume || time > lines[line].End) return;
        Subtitler.main.Set(LocManager.main.StripTagsByLanguage($"<i>{lines[line].Text}</i>"), Subtitler.main.layer_dialog, lines[line].End - time + HoldDuration);
    }
}
