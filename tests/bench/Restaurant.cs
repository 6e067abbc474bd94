using System.Diagnostics;
using Clv;

namespace Bench;

/// <summary>Supper on one leg: everybody is there, and leans.</summary>
static class Supper
{
    public static void Enter()
    {
        Stage.Painter = null;
        Stage.Reset();
        DuvavurozeVavu.singleSceneBuild = true;
        SaveGame.savesLoadedFromDisk = false;
        var there = Resources.TextsIn("Bookmarks").Select(t => DebugBookmark.FromText(t.text)).First(b => b.name == "Restaurant/Upstairs");
        Stage.Enter(there.scene);
        there.LoadBookmark();
        Stage.Play(14);
    }
}

public class SupperSteps : Row
{
    const int Frames = 300;
    public override string What => "one step of the swaying restaurant with everybody in it";
    public override string Unit => "ms";
    public override double Limit => 0.5;
    public override int Place => 88;
    public override void Prepare() => Supper.Enter();

    public override double Run()
    {
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < Frames; i++) Stage.Step();
        return watch.Elapsed.TotalMilliseconds / Frames;
    }
}

public class SupperPictures : Pictures
{
    public override string What => "one frame of it, stepped and drawn at 1280 x 720";
    public override int Place => 89;
    protected override void Enter() => Supper.Enter();
}
