/*
 * Times the simulation machine seen from close up while it shows the road. MachineScene plays ten
 * seconds, changes the view, loads the road and plays three more; steps and drawn frames both
 * begin there.
 */
using Clv;

namespace Bench;

/// <summary>The simulation machine from close up, with a road and its afterglow on the glass.</summary>
static class MachineScene
{
    public static void Enter()
    {
        NewGame.Enter("Zaveri");
        Stage.Play(10);
        // Stopped first, so that these coroutines can't go on over the view and the road set
        // below.
        Stage.FindFirst<ZaveriDialogManager>().StopCoroutines();
        ZaveriStaging.main.CloseupView();
        ZaveriSimulation.main.Load("road");
        Stage.Play(3);
    }
}

public class MachineSteps : StepBenchmark
{
    public override string Description => "one step of the machine's road";
    public override double Limit => 0.5;
    public override int Order => 76;
    public override void Prepare() => MachineScene.Enter();
}

public class MachineFrames : FrameBenchmark
{
    public override string Description => "one frame of the machine's road, with its afterglow, at 1280 x 720";
    public override int Order => 77;
    protected override void Enter() => MachineScene.Enter();
}
