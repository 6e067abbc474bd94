/*
 * Times the gas station after its first 25 seconds, in steps and in drawn frames, and separately
 * the way back to the road map. The last one does not use the gas station: it switches between two
 * scenes and times the second switch with its first step.
 */
using System.Diagnostics;

namespace Bench;

/// <summary>The first location of the story, after 25 seconds.</summary>
static class GasStationScene
{
    public static void Enter()
    {
        NewGame.Enter("GasStation");
        Stage.Play(25);
    }
}

public class GasStationSteps : StepBenchmark
{
    public override string Description => "one step of the gas station";
    public override double Limit => 0.5;
    public override int Order => 20;
    public override void Prepare() => GasStationScene.Enter();
}

public class GasStationFrames : FrameBenchmark
{
    public override string Description => "one frame of the gas station, stepped and drawn at 1280 x 720";
    public override int Order => 21;
    protected override void Enter() => GasStationScene.Enter();
}

public class ReturnToRoad : Benchmark
{
    public override string Description => "a return to the road map";
    public override string Unit => "ms";
    public override double Limit => 60;
    public override int Order => 22;

    public override void Prepare()
    {
        Stage.RenderBackend = null;
        Stage.Reset();
        // An unmeasured round first, so that work done just once, such as compiling methods, stays
        // out of the results.
        Run();
    }

    public override double Run()
    {
        // Leaves the road map before the watch starts, so that every run has to enter it anew.
        Stage.Enter("Room");
        Stage.Step();
        var watch = Stopwatch.StartNew();
        Stage.Enter("Overworld");
        Stage.Step();
        return watch.Elapsed.TotalMilliseconds;
    }
}
