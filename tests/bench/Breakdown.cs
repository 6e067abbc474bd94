using System.Diagnostics;
using Clv;

namespace Bench;

/// <summary>The view goes round a motorcycle, and a county goes past it.</summary>
static class OnTheMotorcycle
{
    public static void Enter()
    {
        Stage.Painter = null;
        Stage.Reset();
        DuvavurozeVavu.singleSceneBuild = true;
        SaveGame.savesLoadedFromDisk = false;
        var ride = Resources.TextsIn("Bookmarks").Select(t => DebugBookmark.FromText(t.text)).First(b => b.name == "Breakdown/Past the truck");
        Stage.Enter(ride.scene);
        ride.LoadBookmark();
        Stage.Play(2);
        BreakdownBikeCameraOrigin.main.spinTimeTarget += 100;
    }
}

public class RidingSteps : Row
{
    const int Frames = 300;
    public override string What => "one step of the ride on the motorcycle";
    public override string Unit => "ms";
    public override double Limit => 0.5;
    public override int Place => 78;
    public override void Prepare() => OnTheMotorcycle.Enter();

    public override double Run()
    {
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < Frames; i++) Stage.Step();
        return watch.Elapsed.TotalMilliseconds / Frames;
    }
}

public class RidingPictures : Pictures
{
    public override string What => "one frame of the ride on the motorcycle, stepped and drawn at 1280 x 720";
    public override int Place => 79;
    protected override void Enter() => OnTheMotorcycle.Enter();
}
