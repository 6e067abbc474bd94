/*
 * Measures a text window that holds a long conversation: idle, typing, and wrapped to another
 * width. The base class fills the window once in Prepare and keeps its text area for the
 * subclasses. Two of them average 200 steps through MeasureSteps, while the third times a single
 * reflow and the step after it.
 */
using Clv;

namespace Bench;

/// <summary>Starts with 200 lines in a Classic text window.</summary>
public abstract class ClassicConversationStage : Benchmark
{
    protected const int Frames = 200;
    protected TextArea area;
    public override string Unit => "ms";

    public override void Prepare()
    {
        NewGame.Enter("TalkGallery");
        Stage.Play(8);
        var window = new Node("Window").Add<TextWindow>();
        window.Open();
        Stage.Play(1);
        area = window.area;
        for (int i = 0; i < 200; i++) area.Write($"<b>Joseph:</b> {i}: It gets dark early, and <b>nobody</b> drives <link=road>down that road</link> since the bridge.\n");
        area.Commit();
        Stage.Play(2);
    }

    /// <summary>
    /// Returns the mean time of a step in milliseconds. The action, if there is one, runs before
    /// each step and within the measured time, so it should be cheap.
    /// </summary>
    protected double MeasureSteps(Action beforeStep = null)
    {
        double startTime = ThreadTimer.Now;
        for (int i = 0; i < Frames; i++)
        {
            beforeStep?.Invoke();
            Stage.Step();
        }
        return (ThreadTimer.Now - startTime) / Frames;
    }
}

public class IdleClassicConversation : ClassicConversationStage
{
    public override string Description => "one step of a Classic conversation with 200 lines";
    public override double Limit => 0.5;
    public override int Order => 22;
    public override double Run() => MeasureSteps();
}

public class FastClassicConversation : ClassicConversationStage
{
    public override string Description => "such a conversation while it types at full speed";
    public override double Limit => 2;
    public override int Order => 23;

    public override double Run()
    {
        // Empties the area first, so that text left over from an earlier run does not pile up.
        area.Clear();
        area.Queue(string.Concat(Enumerable.Repeat("Nobody drives down <wave>that</wave> road, and <link=a>nobody</link> says why. ", 20)));
        // Sets press again before each step rather than once, to keep the typing at full speed for
        // all 200 steps.
        return MeasureSteps(() => area.press = true);
    }
}

public class RewrappedClassicConversation : ClassicConversationStage
{
    public override string Description => "wrapping such a conversation again";
    /// <summary>
    /// The length of one frame at 60 frames per second, about 16.7 ms.
    /// </summary>
    public override double Limit => 1000 / 60.0;
    public override int Order => 24;

    public override double Run()
    {
        // Switches between two widths, so that each run wraps to a width other than the current
        // one: 61 becomes 47, and anything else becomes 61.
        area.width = area.width == 61 ? 47 : 61;
        double startTime = ThreadTimer.Now;
        area.Reflow();
        Stage.Step();
        return ThreadTimer.Now - startTime;
    }
}
