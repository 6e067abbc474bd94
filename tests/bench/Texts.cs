using System.Diagnostics;
using Clv.UI.Modern;

namespace Bench;

/// <summary>A conversation of 200 lines, at rest and while it scrolls.</summary>
static class LongTalk
{
    public const int Frames = 200;

    public static TextStack Enter()
    {
        NewGame.Enter("TextStackGallery");
        Stage.Play(8);
        var stack = Stage.First<TextStack>();
        for (int i = 0; i < 200; i++)
            stack.AddElement($"{i}: It gets dark early, and <b>nobody</b> drives <link=road>down that road</link> since the bridge.", false, 0, 0);
        stack.ScrollToEnd(false, true);
        Stage.Play(2);
        return stack;
    }
}

public class TalkAtRest : Row
{
    public override string What => "one step of a conversation with 200 lines";
    public override string Unit => "ms";
    public override double Limit => 0.5;
    public override int Place => 20;
    public override void Prepare() => LongTalk.Enter();

    public override double Run()
    {
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < LongTalk.Frames; i++) Stage.Step();
        return watch.Elapsed.TotalMilliseconds / LongTalk.Frames;
    }
}

public class TalkThatScrolls : Row
{
    TextStack stack;
    public override string What => "such a conversation while it scrolls";
    public override string Unit => "ms";
    public override double Limit => 2;
    public override int Place => 21;
    public override void Prepare() => stack = LongTalk.Enter();

    public override double Run()
    {
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < LongTalk.Frames; i++)
        {
            stack.ScrollToPosition(i * 10, true, true);
            Stage.Step();
        }
        return watch.Elapsed.TotalMilliseconds / LongTalk.Frames;
    }
}

public class NewLetters : Row
{
    int next = 0x4E00;
    public override string What => "a page of 300 letters never seen before";
    public override string Unit => "ms";
    public override double Limit => 1000 / 60.0;
    // Last of all: nobody reads 2,000 different letters in a sitting, and they would count as memory of the game.
    public override int Place => 1010;

    public override void Prepare()
    {
        Stage.Reset();
        Stage.Painter = new Nobody();
        var canvas = new Node("Canvas");
        canvas.Add<Canvas>();
        canvas.Add(new DistanceText { font = Fonts.Find("SansJP"), weight = 300 });
    }

    public override double Run()
    {
        var text = Stage.First<DistanceText>();
        text.text = string.Concat(Enumerable.Range(0, 300).Select(_ => (char)next++));
        var watch = Stopwatch.StartNew();
        Stage.Step();
        return watch.Elapsed.TotalMilliseconds;
    }

    /// <summary>Letters are drawn only for somebody who shows them.</summary>
    sealed class Nobody : IPainter
    {
        public void Draw(Camera camera, IReadOnlyList<Renderer> visible) { }
        public void DrawOnTop(IReadOnlyList<Picture> pictures) { }
    }
}
