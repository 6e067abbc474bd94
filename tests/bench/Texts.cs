/*
 * Times text in three situations: a conversation of 200 lines at rest, the same one while it
 * scrolls, and a page of characters that were not shown before. The first two share a stage that
 * fills a TextStack and scrolls to its end. The third builds its own canvas with a single text,
 * and a renderer that draws nothing.
 */
using System.Diagnostics;
using Clv.UI.Modern;

namespace Bench;

/// <summary>A conversation with 200 lines.</summary>
static class LongConversationStage
{
    public const int Frames = 200;

    public static TextStack Enter()
    {
        NewGame.Enter("TextStackGallery");
        Stage.Play(8);
        var stack = Stage.FindFirst<TextStack>();
        // The lines contain bold text and a link, so the markup is part of what is laid out.
        for (int i = 0; i < 200; i++)
            stack.AddElement($"{i}: It gets dark early, and <b>nobody</b> drives <link=road>down that road</link> since the bridge.", false, 0, 0);
        stack.ScrollToEnd(false, true);
        // Lets the stack settle for two seconds, so that adding the lines is not measured.
        Stage.Play(2);
        return stack;
    }
}

public class IdleConversation : Benchmark
{
    public override string Description => "one step of a conversation with 200 lines";
    public override string Unit => "ms";
    public override double Limit => 0.5;
    public override int Order => 20;
    public override void Prepare() => LongConversationStage.Enter();

    public override double Run()
    {
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < LongConversationStage.Frames; i++) Stage.Step();
        return watch.Elapsed.TotalMilliseconds / LongConversationStage.Frames;
    }
}

public class ScrollingConversation : Benchmark
{
    /// <summary>
    /// Set by Prepare, which therefore has to come before Run.
    /// </summary>
    TextStack stack;
    public override string Description => "such a conversation while it scrolls";
    public override string Unit => "ms";
    public override double Limit => 2;
    public override int Order => 21;
    public override void Prepare() => stack = LongConversationStage.Enter();

    public override double Run()
    {
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < LongConversationStage.Frames; i++)
        {
            // Moves on by 10 per step, from 0 to 1990, and the next run starts at 0 again.
            stack.ScrollToPosition(i * 10, true, true);
            Stage.Step();
        }
        return watch.Elapsed.TotalMilliseconds / LongConversationStage.Frames;
    }
}

public class NewGlyphs : Benchmark
{
    /// <summary>
    /// The start of the CJK Unified Ideographs in Unicode. It moves on by 300 per run: the first
    /// run shows 0x4E00 to 0x4F2B, the next one starts at 0x4F2C. Starting over would show glyphs
    /// that are already known.
    /// </summary>
    int nextCodePoint = 0x4E00;
    public override string Description => "a page of 300 new glyphs";
    public override string Unit => "ms";
    /// <summary>
    /// One frame at 60 frames per second, about 16.7 ms. With 60 instead of 60.0, the integer
    /// division would give 16.
    /// </summary>
    public override double Limit => 1000 / 60.0;
    public override int Order => 1010;

    public override void Prepare()
    {
        Stage.Reset();
        Stage.RenderBackend = new NullRenderBackend();
        var canvas = new Node("Canvas");
        canvas.Add<Canvas>();
        canvas.Add(new SdfText { font = Fonts.Find("SansJP"), weight = 300 });
    }

    public override double Run()
    {
        var text = Stage.FindFirst<SdfText>();
        // The string is built and assigned before the watch starts, so the result covers the step
        // that has to deal with the new characters.
        text.text = string.Concat(Enumerable.Range(0, 300).Select(_ => (char)nextCodePoint++));
        var watch = Stopwatch.StartNew();
        Stage.Step();
        return watch.Elapsed.TotalMilliseconds;
    }

    /// <summary>Glyphs are only drawn if there is something to render them.</summary>
    sealed class NullRenderBackend : IRenderBackend
    {
        public void Draw(Camera camera, IReadOnlyList<Renderer> visible) { }
        public void DrawOnTop(IReadOnlyList<OverlayImage> images) { }
    }
}
