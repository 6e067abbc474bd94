using System.Diagnostics;
using Clv;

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
