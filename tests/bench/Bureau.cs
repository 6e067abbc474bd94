using System.Diagnostics;
using Clv;

namespace Bench;

/// <summary>Six floors of staff, and four of them on their way.</summary>
static class Office
{
    public static void Enter()
    {
        Stage.Painter = null;
        Stage.Reset();
        DuvavurozeVavu.singleSceneBuild = true;
        SaveGame.savesLoadedFromDisk = false;
        var round = Resources.TextsIn("Bookmarks").Select(t => DebugBookmark.FromText(t.text)).First(b => b.name == "Bureau/The lift");
        Stage.Enter(round.scene);
        round.LoadBookmark();
        Stage.Play(20);
    }
}

public class BureauSteps : Row
{
    const int Frames = 300;
    public override string What => "one step of the bureau with all its staff";
    public override string Unit => "ms";
    public override double Limit => 0.5;
    public override int Place => 27;
    public override void Prepare() => Office.Enter();

    public override double Run()
    {
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < Frames; i++) Stage.Step();
        return watch.Elapsed.TotalMilliseconds / Frames;
    }
}

public class BureauPictures : Pictures
{
    public override string What => "one frame of the bureau, stepped and drawn at 1280 x 720";
    public override int Place => 28;
    protected override void Enter() => Office.Enter();
}
