/*
 * Measures the distillery from a shuttle at full speed. The way in warps to the carts, mounts the
 * shuttle by an event and lets 12 seconds pass before the shuttle is placed on its road. RideSteps
 * repeats that placement before each measurement, while RideFrames relies on the one made on
 * entering.
 */
using System.Diagnostics;
using Clv;

namespace Bench;

/// <summary>The distillery while the shuttle drives at full speed.</summary>
static class ShuttleRide
{
    public static void Enter()
    {
        NewGame.Enter("Distillery");
        Stage.Step();
        DistilleryBlocking.main.WarpToCarts();
        Stage.Play(1);
        EventManager.TriggerEvent("mount-shuttle");
        Stage.Play(12);
        Restart();
    }

    /// <summary>Puts the shuttle back onto the long road past the bottling hall, and sends it on.</summary>
    public static void Restart()
    {
        var shuttle = DistilleryShuttle.main;
        shuttle.WarpTo(new Vector3(14, 0, 42.2f), -Axis.Right);
        // Starts at top speed, so that no acceleration is measured.
        shuttle.speed = shuttle.maxSpeed;
        shuttle.SetTarget(new Vector3(-41, 0, 26));
    }
}

public class RideSteps : Benchmark
{
    const int Frames = 240;
    public override string Description => "one step of the distillery, on the shuttle at full speed";
    public override string Unit => "ms";
    public override double Limit => 0.5;
    public override int Order => 34;
    public override void Prepare() => ShuttleRide.Enter();

    public override double Run()
    {
        // Without this, a later run would begin wherever the last one left the shuttle, perhaps
        // already at its target.
        ShuttleRide.Restart();
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < Frames; i++) Stage.Step();
        return watch.Elapsed.TotalMilliseconds / Frames;
    }
}

public class RideFrames : FrameBenchmark
{
    public override string Description => "one frame of it, stepped and drawn at 1280 x 720";
    public override int Order => 35;
    protected override void Enter() => ShuttleRide.Enter();
}
