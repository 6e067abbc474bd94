namespace Clv;

/// <summary>Beside a song: one reads what is being sung, line by line. While people talk, it goes on without words.</summary>
public class SungLines : VexelBehavior
{
    /// <summary>Seconds for which a line stays when no other one follows.</summary>
    const float Stays = 1.4f;

    readonly record struct Line(float Start, float End, string Text);

    Line[] lines;
    int shown = -1;

    protected override void Start() =>
        lines = [.. myAudioSource.clip.words.GroupBy(w => (w.verse, w.line)).Select(l => new Line(l.First().start, l.Last().end, string.Join(' ', l.Select(w => w.word)))).OrderBy(l => l.Start)];

    protected override void Update()
    {
        if (!myAudioSource.isPlaying) return;
        float now = myAudioSource.time;
        int line = Array.FindLastIndex(lines, l => l.Start <= now);
        if (line == shown) return;
        shown = line;
        if (line < 0 || DialogManager.main.dialogRunning || now > lines[line].End) return;
        Subtitler.main.Set($"<i>{lines[line].Text}</i>", Subtitler.main.layer_dialog, lines[line].End - now + Stays);
    }
}
