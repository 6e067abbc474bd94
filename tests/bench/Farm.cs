using Clv;

namespace Bench;

/// <summary>The farm after the television was set up.</summary>
static class FarmScene
{
    public static void Enter()
    {
        NewGame.Enter("VorozedFarm");
        Stage.Play(1);
        EventManager.TriggerEvent("vorozed-farm-setuptv");
        VorozedFarm.main.DisableTv();
        VorozedFarm.main.SetTimeImmediately(0.77f);
        // Otherwise the rail up the hill would move the camera back out.
        Stage.Find("Rail").IsActive = false;
        Stage.Play(3);
    }
}

public class FarmSteps : StepBenchmark
{
    public override string Description => "one step of the farm, at the television";
    public override double Limit => 0.5;
    public override int Order => 22;
    public override void Prepare() => FarmScene.Enter();
}

public class FarmFrames : FrameBenchmark
{
    public override string Description => "one frame of the farm at the television, stepped and drawn at 1280 x 720";
    public override int Order => 23;
    protected override void Enter() => FarmScene.Enter();
}
