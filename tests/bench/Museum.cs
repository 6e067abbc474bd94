/*
 * Times the museum's lower floor, once as steps and once as drawn frames. MuseumHouses takes one
 * step, jumps to the camper and plays four seconds, so that both benchmarks begin after the jump
 * and not in the middle of it.
 */
using Clv;

namespace Bench;

/// <summary>The lower floor of the museum, beside the camper.</summary>
static class MuseumHouses
{
    public static void Enter()
    {
        NewGame.Enter("Museum");
        Stage.Step();
        Stage.Find("/Staging").Get<Museum>().JumpToCamper();
        Stage.Play(4);
    }
}

public class MuseumSteps : StepBenchmark
{
    public override string Description => "one step of the museum's lower floor";
    public override double Limit => 0.5;
    public override int Order => 26;
    public override void Prepare() => MuseumHouses.Enter();
}

public class MuseumFrames : FrameBenchmark
{
    public override string Description => "one frame of the museum's lower floor, stepped and drawn at 1280 x 720";
    public override int Order => 27;
    protected override void Enter() => MuseumHouses.Enter();
}
