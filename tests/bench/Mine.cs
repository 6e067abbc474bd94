/*
 * Times the mine while the tram is kept moving. MineRide sets the state of the mine, enters the
 * scene again, turns the light off and adds Hurry, which gives the tram a new target on each
 * update.
 */
using Clv;

namespace Bench;

/// <summary>A ride through the dark mine, to and fro at full speed. Ghosts appear at the tram's sparks.</summary>
static class MineRide
{
    class Hurry : Behaviour
    {
        float direction = 1;

        protected override void Update()
        {
            var tram = DavivurMineTram.main;
            // A speed under 12, forwards or backwards, turns the direction round; from 12 on it is
            // kept.
            if (MathF.Abs(tram.idealVelocity) < 12) direction = -direction;
            // The target lies 100 units from the tram and moves along with it.
            tram.target = tram.position + tram.forward * direction * 100;
        }
    }

    public static void Enter()
    {
        NewGame.Enter("DavivurMine");
        Stage.Step();
        GameStateManager.SetGameVar("davivur-mine-collapse-happened", true);
        GameStateManager.SetGameVar("davivur-mine-section", "c");
        GameStateManager.Save();
        // Entered again, so that the scene starts with the variables saved above.
        Stage.Enter("DavivurMine");
        Stage.Step();
        DavivurMineTramLight.main.LightOffImmediate();
        new Node("Hurry").Add<Hurry>();
        Stage.Play(8);
    }
}

public class MineSteps : StepBenchmark
{
    public override string Description => "one step of the mine, the tram at full speed";
    public override double Limit => 0.5;
    public override int Order => 20;
    public override void Prepare() => MineRide.Enter();
}

public class MineFrames : FrameBenchmark
{
    public override string Description => "one frame of the mine, stepped and drawn at 1280 x 720";
    public override int Order => 21;
    protected override void Enter() => MineRide.Enter();
}
