/*
 * Times the script and dialog managers in the talk gallery. ScriptThreads fills the blocking
 * manager with waiting threads and updates it alone, while LongConversation builds a document once
 * and loads it anew in each run.
 */
using System.Diagnostics;
using Clv;

namespace Bench;

/// <summary>Script threads that wait.</summary>
public class ScriptThreads : Benchmark
{
    const int Frames = 1000;
    public override string Description => "one step of 100 script threads";
    public override string Unit => "ms";
    public override double Limit => 0.1;
    public override int Order => 30;

    public override void Prepare()
    {
        NewGame.Enter("TalkGallery");
        // Each thread gets a name of its own, from Thread0 to Thread99. The wait has to be longer
        // than all runs together, or later runs would update fewer threads.
        for (int i = 0; i < 100; i++) BlockingManager.main.Queue($"Thread{i} Wait 100000");
        Stage.Step();
    }

    public override double Run()
    {
        var watch = Stopwatch.StartNew();
        // Sends the update to this manager instead of stepping the stage, so the rest of the scene
        // is not timed.
        for (int i = 0; i < Frames; i++) BlockingManager.main.Send("Update");
        return watch.Elapsed.TotalMilliseconds / Frames;
    }
}

public class LongConversation : Benchmark
{
    TextAsset document;
    public override string Description => "loading a conversation of 200 lines";
    public override string Unit => "ms";
    public override double Limit => 20;
    public override int Order => 31;

    public override void Prepare()
    {
        Stage.Reset();
        Stage.Enter("TalkGallery");
        string lines = string.Concat(Enumerable.Range(0, 200).Select(i =>
            $"<line speaker=\"Joseph\" condition=\"!nil\" tid=\"Bench|{i}\">{i}: It gets dark early, and <b>nobody</b> drives down that road.</line>"));
        document = new TextAsset("Long", $"<conversation><scene name=\"intro\">{lines}</scene></conversation>");
    }

    public override double Run()
    {
        var watch = Stopwatch.StartNew();
        DialogManager.main.Conversation(document);
        // Read before the cleanup below, which is not part of loading.
        double milliseconds = watch.Elapsed.TotalMilliseconds;
        Stage.Step();
        // The next run has to find no conversation running, so this one is ended and stepped until
        // the manager reports that it is over.
        DialogManager.main.DebugEndConversation();
        while (DialogManager.main.dialogRunning) Stage.Step();
        return milliseconds;
    }
}
