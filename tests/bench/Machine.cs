using Clv;

namespace Bench;

/// <summary>The simulation machine from close up, with a road and its afterglow on the glass.</summary>
static class DrawnRoad
{
    public static void Enter()
    {
        NewGame.Enter("Zaveri");
        Stage.Play(10);
        Stage.First<ZaveriDialogManager>().StopCoroutines();
        ZaveriStaging.main.CloseupView();
        ZaveriSimulation.main.Load("road");
        Stage.Play(3);
    }
}

public class MachineSteps : StepBenchmark
{
    public override string What => "one step of the machine's road";
    public override double Limit => 0.5;
    public override int Place => 76;
    public override void Prepare() => DrawnRoad.Enter();
}

public class MachineFrames : FrameBenchmark
{
    public override string What => "one frame of the machine's road, with its afterglow, at 1280 x 720";
    public override int Place => 77;
    protected override void Enter() => DrawnRoad.Enter();
}
