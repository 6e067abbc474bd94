using System.Diagnostics;
using Clv;
using Engine.Desktop;

namespace Bench;

/// <summary>In the grove, with both talks open.</summary>
static class TwoTalks
{
    public static void Enter()
    {
        Stage.Painter = null;
        Stage.Reset();
        DuvavurozeVavu.singleSceneBuild = true;
        SaveGame.savesLoadedFromDisk = false;
        Stage.Enter("Grove");
        Stage.Play(10);
        if (GroveDialogManager.main.leftConversation is not ModernConversation { window.isVisible: true }) throw new InvalidOperationException("Nobody talks in the grove");
    }
}

public class GroveSteps : Row
{
    const int Frames = 300;
    public override string What => "one step in the grove, with both talks open";
    public override string Unit => "ms";
    public override double Limit => 0.5;
    public override int Place => 88;
    public override void Prepare() => TwoTalks.Enter();

    public override double Run()
    {
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < Frames; i++) Stage.Step();
        return watch.Elapsed.TotalMilliseconds / Frames;
    }
}

public class GrovePictures : Pictures
{
    public override string What => "one frame of it, stepped and drawn at 1280 x 720";
    public override int Place => 89;
    protected override void Enter() => TwoTalks.Enter();
}

public class GroveMemory : FreshGame
{
    public override string What => "memory of the whole process after a minute with the grove's four tracks";
    public override string Unit => "MB";
    public override double Limit => 300;
    public override int Place => 7;

    protected override double Play(Window window)
    {
        Stage.Enter("Grove");
        for (int second = 0; second < 60; second++)
        {
            Stage.Painter = null;
            // Who listens has it made.
            for (int frame = 0; frame < 60 && Mixer.Loudness >= 0; frame++) Stage.Step();
            if (second == 10) EventManager.TriggerEvent("duvo-music-then");
            Stage.Painter = window.Painter;
            Frame(window);
        }
        return Process.GetCurrentProcess().WorkingSet64 / 1048576.0;
    }
}
