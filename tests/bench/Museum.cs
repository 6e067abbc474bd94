using Clv;

namespace Bench;

/// <summary>The museum's lower floor, from where most houses are seen, with two of them lit.</summary>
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
    public override string What => "one step of the museum's lower floor";
    public override double Limit => 0.5;
    public override int Place => 26;
    public override void Prepare() => MuseumHouses.Enter();
}

public class MuseumFrames : FrameBenchmark
{
    public override string What => "one frame of the museum's lower floor, stepped and drawn at 1280 x 720";
    public override int Place => 27;
    protected override void Enter() => MuseumHouses.Enter();
}
