namespace Bench;

/// <summary>The drive-in during a film, just after the headlights have been dimmed.</summary>
static class TwoFilms
{
    public static void Enter()
    {
        NewGame.Enter("DriveinTheater");
        Stage.Play(10);
    }
}

public class DriveinSteps : StepBenchmark
{
    public override string What => "one step of the drive-in";
    public override double Limit => 0.5;
    public override int Place => 74;
    public override void Prepare() => TwoFilms.Enter();
}

public class DriveinFrames : FrameBenchmark
{
    public override string What => "one frame of the drive-in, stepped and drawn at 1280 x 720";
    public override int Place => 75;
    protected override void Enter() => TwoFilms.Enter();
}
