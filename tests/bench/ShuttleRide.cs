using System.Diagnostics;
using Clv;

namespace Bench;

/// <summary>The distillery from the shuttle at full speed, past the bottles.</summary>
static class Ride
{
    public static void Enter()
    {
        NewGame.Enter("Distillery");
        Stage.Step();
        DistilleryBlocking.main.WarpToCarts();
        Stage.Play(1);
        EventManager.TriggerEvent("mount-shuttle");
        Stage.Play(12);
        Again();
    }

    /// <summary>Puts the shuttle back to the start of the long straight, and sends it on.</summary>
    public static void Again()
    {
        var cart = DistilleryShuttle.main;
        cart.WarpTo(new Vector3(14, 0, 42.2f), -Axis.Right);
        cart.speed = cart.maxSpeed;
        cart.SetTarget(new Vector3(-41, 0, 26));
    }
}

public class RideSteps : Benchmark
{
    const int Frames = 240;
    public override string What => "one step of the distillery, on the shuttle at full speed";
    public override string Unit => "ms";
    public override double Limit => 0.5;
    public override int Place => 34;
    public override void Prepare() => Ride.Enter();

    public override double Run()
    {
        Ride.Again();
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < Frames; i++) Stage.Step();
        return watch.Elapsed.TotalMilliseconds / Frames;
    }
}

public class RideFrames : FrameBenchmark
{
    public override string What => "one frame of it, stepped and drawn at 1280 x 720";
    public override int Place => 35;
    protected override void Enter() => Ride.Enter();
}
