/*
 * Measures the museum's upper floor while lightning keeps it lit. The way in jumps to the
 * farmhouse, opens the umbrella by an event, starts the flash and lets 101 seconds pass. Steps and
 * drawn frames are then timed from that state.
 */
using Clv;

namespace Bench;

/// <summary>The upper floor of the museum, in a flash of lightning that does not end.</summary>
static class Lightning
{
    public static void Enter()
    {
        NewGame.Enter("Museum");
        Stage.Step();
        Stage.Find("Staging").Get<Museum>().JumpToFarmhouse();
        EventManager.TriggerEvent("umbrella-open");
        Stage.Play(4);
        // The flash has to outlast the 101 seconds below and the measured steps too, as nothing
        // triggers it again.
        MuseumWeather.main.TriggerLightning(0, 10000, 0, 0);
        Stage.Play(101);
    }
}

public class LightningSteps : StepBenchmark
{
    public override string Description => "one step of the museum's upper floor in a flash";
    public override double Limit => 0.5;
    public override int Order => 24;
    public override void Prepare() => Lightning.Enter();
}

public class LightningFrames : FrameBenchmark
{
    public override string Description => "one frame of it, stepped and drawn at 1280 x 720";
    public override int Order => 25;
    protected override void Enter() => Lightning.Enter();
}
