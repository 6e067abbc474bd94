/*
 * Times the exchange with the flashlight off and the bats attracted, once as bare steps and once
 * as drawn frames. Both benchmarks enter through ExchangeScene, which plays nine seconds and sets
 * the dark timer back before each one. ExchangeSteps sets it back before every run as well, and
 * times 300 steps together.
 */
using System.Diagnostics;
using Clv;

namespace Bench;

/// <summary>The exchange in the dark, with 300 bats.</summary>
static class ExchangeScene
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
        for (int second = 0; second < 9; second++) KeepBatsInterested();
    }

    /// <summary>Resets the time in the dark, so that the bats stay, and plays a second.</summary>
    public static void KeepBatsInterested()
    {
        ExchangeDinghyFlashlight.main.timeOff = 0;
        Stage.Play(1);
    }
}

public class ExchangeSteps : Benchmark
{
    const int Frames = 300;
    public override string Description => "one step of the exchange, with 300 bats in the dark";
    public override string Unit => "ms";
    public override double Limit => 0.5;
    public override int Order => 84;
    public override void Prepare() => ExchangeScene.Enter();

    public override double Run()
    {
        // Set back before the watch starts, so that warm-up and measured runs begin equally long
        // in the dark.
        ExchangeDinghyFlashlight.main.timeOff = 0;
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < Frames; i++) Stage.Step();
        // The average of one step: 120 ms for 300 steps give 0.4, under the limit of 0.5.
        return watch.Elapsed.TotalMilliseconds / Frames;
    }
}

public class ExchangeFrames : FrameBenchmark
{
    public override string Description => "one frame of it, stepped and drawn at 1280 x 720";
    public override int Order => 85;
    protected override void Enter() => ExchangeScene.Enter();
}
