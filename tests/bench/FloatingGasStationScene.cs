/*
 * Times the floating gas station after both boats have entered and thirty seconds have been
 * played. The scene takes one step and what blocks it is interrupted before the boats are sent in.
 * Steps and drawn frames share this preparation, so that their results can be compared.
 */
using Clv;

namespace Bench;

/// <summary>The floating gas station, with the sailboat and the motorboat.</summary>
static class FloatingGasStationScene
{
    public static void Enter()
    {
        NewGame.Enter("FloatingGasStation");
        Stage.Step();
        BlockingManager.main.Interrupt();
        foreach (string boat in new[] { "Sailboat", "Motorboat" }) Stage.Find(boat).Get<FloatingGasStationBoatPass>().Enter();
        Stage.Play(30);
    }
}

public class FloatingGasStationSteps : StepBenchmark
{
    public override string Description => "one step at the floating gas station, with both boats in";
    public override double Limit => 0.5;
    public override int Order => 84;
    public override void Prepare() => FloatingGasStationScene.Enter();
}

public class FloatingGasStationFrames : FrameBenchmark
{
    public override string Description => "one frame of it, stepped and drawn at 1280 x 720";
    public override int Order => 85;
    protected override void Enter() => FloatingGasStationScene.Enter();
}
