using System.Diagnostics;
using Clv;
using Engine.Desktop;

namespace Bench;

/// <summary>The first place of the story, an evening into it: somebody has arrived, and a vehicle passes.</summary>
static class Halfway
{
    public static void Enter()
    {
        Stage.Painter = null;
        Stage.Reset();
        DuvavurozeVavu.singleSceneBuild = true;
        SaveGame.savesLoadedFromDisk = false;
        Stage.Enter("GasStation");
        Stage.Play(25);
    }
}

public class StationSteps : Row
{
    const int Frames = 300;
    public override string What => "one step of the gas station";
    public override string Unit => "ms";
    public override double Limit => 0.5;
    public override int Place => 20;
    public override void Prepare() => Halfway.Enter();

    public override double Run()
    {
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < Frames; i++) Stage.Step();
        return watch.Elapsed.TotalMilliseconds / Frames;
    }
}

public class StationPictures : Row
{
    const int Frames = 30;
    Window window;
    public override string What => "one frame of the gas station, stepped and drawn at 1280 x 720";
    public override string Unit => "ms";
    public override double Limit => 1000 / 60.0;
    public override int Place => 21;

    public override void Prepare()
    {
        window = new Window("", (1280, 720), true);
        Halfway.Enter();
        Stage.Painter = window.Painter;
        if (!window.Painter.HasCard) window.Painter.Hurry();
        Run();
    }

    public override double Run()
    {
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < Frames; i++)
        {
            window.Painter.Begin();
            Stage.Step();
            window.Show();
        }
        return watch.Elapsed.TotalMilliseconds / Frames;
    }
}
