/*
 * Puts the tugboat three quarters along a stretch of the river and measures from there. Two
 * benchmarks time ordinary steps and drawn frames, while the third times the one step that has to
 * extend the river. All of them start from the same scene, reached through the singletons that
 * NewGame.Enter and a first step leave ready.
 */
using System.Diagnostics;
using Clv;

namespace Bench;

/// <summary>The tugboat on its way down the river.</summary>
static class RiverScene
{
    public static void Enter()
    {
        NewGame.Enter("Riverworld");
        Stage.Step();
        RiverworldManager.main.SetBoat("tugboat");
        RiverworldManager.main.QueueState("Willows");
        BlockingManager.main.Interrupt();
        RiverworldManager.main.SetFeature("Across");
        RiverworldManager.main.boat.SetLocation(0.75f);
        EventManager.TriggerEvent("enter-removals");
        Stage.Play(17);
    }
}

public class RiverSteps : StepBenchmark
{
    public override string Description => "one step of the river, past a ship";
    public override double Limit => 0.5;
    public override int Order => 24;
    public override void Prepare() => RiverScene.Enter();
}

public class RiverSegment : Benchmark
{
    public override string Description => "the frame in which the river gets a new stretch";
    public override string Unit => "ms";
    public override double Limit => 16;
    public override int Order => 25;
    public override void Prepare() => RiverScene.Enter();

    public override double Run()
    {
        var river = RiverworldManager.main;
        // Just past the end of the current stretch: with a location of 2 and a length of 1, the
        // boat lands at 3.01. The end is computed anew from the current stretch, so Run can be
        // repeated.
        river.boat.SetLocation(river.current.location + river.current.length + 0.01f);
        var watch = Stopwatch.StartNew();
        Stage.Step();
        return watch.Elapsed.TotalMilliseconds;
    }
}

public class RiverFrames : FrameBenchmark
{
    public override string Description => "one frame of the river, stepped and drawn at 1280 x 720";
    public override int Order => 26;
    protected override void Enter() => RiverScene.Enter();
}
