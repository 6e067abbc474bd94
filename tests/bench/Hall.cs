using Clv;

namespace Bench;

/// <summary>The underground hall, with the characters at a given entry point.</summary>
static class HallScene
{
    public static void Enter(string entryPoint)
    {
        NewGame.Begin();
        // The hall reads at its start where the party comes from. The variable can only be set and saved in a running scene, so the hall is entered twice.
        Stage.Enter("Hotmk");
        Stage.Step();
        GameStateManager.SetGameVar("hotmk-entry-point", entryPoint);
        GameStateManager.Save();
        Stage.Enter("Hotmk");
        Stage.Play(4);
    }
}

public class HallSteps : StepBenchmark
{
    public override string Description => "one step of the hall, from below";
    public override double Limit => 0.5;
    public override int Order => 78;
    public override void Prepare() => HallScene.Enter("donald");
}

public class HallFrames : FrameBenchmark
{
    public override string Description => "one frame of the hall from below, stepped and drawn at 1280 x 720";
    public override int Order => 79;
    protected override void Enter() => HallScene.Enter("donald");
}

public class HallRingFrames : FrameBenchmark
{
    public override string Description => "one frame of the hall's ring, stepped and drawn at 1280 x 720";
    public override int Order => 80;
    protected override void Enter() => HallScene.Enter("broken-bridge");
}
