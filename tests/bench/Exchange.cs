using System.Diagnostics;
using Clv;

namespace Bench;

/// <summary>The exchange in the dark, with 300 bats.</summary>
static class Dark
{
    public static void Enter()
    {
        NewGame.Enter("Exchange");
        Stage.Step();
        BlockingManager.main.Interrupt();
        ExchangeDinghy.main.SetLocation(0.3f);
        ExchangeDinghyFlashlight.main.TurnOff();
        GameStateManager.SetGameVar("temp:flashlight-on", false);
        ExchangeBatSwarm.main.AttractBats();
        for (int second = 0; second < 9; second++) Again();
    }

    /// <summary>Keeps the bats interested in the boat.</summary>
    public static void Again()
    {
        ExchangeDinghyFlashlight.main.timeOff = 0;
        Stage.Play(1);
    }
}

public class DarkSteps : Benchmark
{
    const int Frames = 300;
    public override string What => "one step of the exchange, with 300 bats in the dark";
    public override string Unit => "ms";
    public override double Limit => 0.5;
    public override int Place => 84;
    public override void Prepare() => Dark.Enter();

    public override double Run()
    {
        ExchangeDinghyFlashlight.main.timeOff = 0;
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < Frames; i++) Stage.Step();
        return watch.Elapsed.TotalMilliseconds / Frames;
    }
}

public class DarkFrames : FrameBenchmark
{
    public override string What => "one frame of it, stepped and drawn at 1280 x 720";
    public override int Place => 85;
    protected override void Enter() => Dark.Enter();
}
