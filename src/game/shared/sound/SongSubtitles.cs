namespace Clv;

/// <summary>Beside a song: one reads what is being sung, line by line. While people talk, it goes on without words.</summary>
public class SongSubtitles : VexelBehavior
{
    /// <summary>Seconds for which a line stays when no other one follows.</summary>
    const float Stays = 1.4f;
    /// <summary>Of a song that is fainter one cannot make out the words.</summary>
    const float Faint = 0.15f;

    readonly record struct Line(float Start, float End, string Text);

    Line[] lines;
    int shown = -1;

    protected override void Start() =>
        lines = [.. myAudioSource.clip.words.GroupBy(w => w.verse).SelectMany(Lines).OrderBy(l => l.Start)];

    /// <summary>A verse in another language has as many lines.</summary>
    static IEnumerable<Line> Lines(IGrouping<string, SungWord> verse)
    {
        var sung = verse.GroupBy(w => w.line).ToArray();
        string english = string.Join('\n', sung.Select(l => string.Join(' ', l.Select(w => w.word))));
        string[] read = LocUtility.PostprocessNonEnglishText(TextUtils.TrimLines(LocManager.main.Loc(english, verse.First().tid))).Split('\n');
        return sung.Select((l, i) => new Line(l.First().start, l.Last().end, read.ElementAtOrDefault(i) ?? ""));
    }

    protected override void Update()
    {
        if (!myAudioSource.isPlaying) return;
        float now = myAudioSource.time;
        int line = Array.FindLastIndex(lines, l => l.Start <= now);
        if (line == shown || Subtitler.main.hasUnreadSoundCaption) return;
        shown = line;
        if (line < 0 || DialogManager.main.dialogRunning || myAudioSource.volume < Faint || now > lines[line].End) return;
        Subtitler.main.Set(LocManager.main.StripTagsByLanguage($"<i>{lines[line].Text}</i>"), Subtitler.main.layer_dialog, lines[line].End - now + Stays);
    }
}
