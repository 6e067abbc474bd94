/*
 * Times the flight over the county from seven seconds after its start, once as steps and once as
 * drawn frames; both benchmarks enter through BirdFlight, so that they begin at the same point.
 */
namespace Bench;

/// <summary>The flight on the giant bird over the county.</summary>
static class BirdFlight
{
    public static void Enter()
    {
        NewGame.Enter("RozozeOverworld");
        Stage.Play(7);
    }
}

public class FlightSteps : StepBenchmark
{
    public override string Description => "one step of the flight over the county";
    public override double Limit => 0.5;
    public override int Order => 36;
    public override void Prepare() => BirdFlight.Enter();
}

public class FlightFrames : FrameBenchmark
{
    public override string Description => "one frame of the flight, stepped and drawn at 1280 x 720";
    public override int Order => 37;
    protected override void Enter() => BirdFlight.Enter();
}
