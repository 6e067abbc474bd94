/*
 * Measures the distillery scene in two places: a step and a frame of its underground middle, and a
 * frame of the church on the hill. DistilleryScene.Enter loads the same scene for both, and its
 * argument decides whether to move underground.
 */
using Clv;

namespace Bench;

/// <summary>The church on its hill, or the centre of the underground distillery.</summary>
static class DistilleryScene
{
    public static void Enter(bool isUnderground)
    {
        NewGame.Enter("Distillery");
        Stage.Step();
        // Relies on the scene holding a DistilleryBlocking, since the index throws on an empty
        // result. Without the warp, the scene stays where it begins, at the church.
        if (isUnderground) Stage.FindAll<DistilleryBlocking>()[0].WarpToCarts();
        Stage.Play(4);
    }
}

public class DistillerySteps : StepBenchmark
{
    public override string Description => "one step of the distillery's middle";
    public override double Limit => 0.5;
    public override int Order => 50;
    public override void Prepare() => DistilleryScene.Enter(true);
}

public class DistilleryFrames : FrameBenchmark
{
    public override string Description => "one frame of the distillery's middle, stepped and drawn at 1280 x 720";
    public override int Order => 51;
    protected override void Enter() => DistilleryScene.Enter(true);
}

public class HillFrames : FrameBenchmark
{
    public override string Description => "one frame of the church on its hill, stepped and drawn at 1280 x 720";
    public override int Order => 52;
    protected override void Enter() => DistilleryScene.Enter(false);
}
