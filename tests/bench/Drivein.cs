/*
 * Measures a step and a drawn frame of the drive-in. Both benchmarks share DriveinScene.Enter,
 * which starts a new game there and plays it for a while, so that measuring begins with the scene
 * under way.
 */
namespace Bench;

/// <summary>The drive-in during a film.</summary>
static class DriveinScene
{
    public static void Enter()
    {
        NewGame.Enter("DriveinTheater");
        Stage.Play(10);
    }
}

public class DriveinSteps : StepBenchmark
{
    public override string Description => "one step of the drive-in";
    public override double Limit => 0.5;
    public override int Order => 74;
    public override void Prepare() => DriveinScene.Enter();
}

public class DriveinFrames : FrameBenchmark
{
    public override string Description => "one frame of the drive-in, stepped and drawn at 1280 x 720";
    public override int Order => 75;
    protected override void Enter() => DriveinScene.Enter();
}
