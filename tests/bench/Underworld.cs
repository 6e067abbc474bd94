/*
 * Measures the underground road while the truck keeps driving. The way in adds a small behaviour
 * to the scene, which goes on working during the measured steps and frames.
 */
using Clv;

namespace Bench;

/// <summary>The underground road at full speed. The tunnel changes its shape all the time.</summary>
static class UndergroundRide
{
    class Hurry : Behaviour
    {
        /// <summary>
        /// Keeps the target 100 ahead of the truck's own time in each update. With a fixed target,
        /// the truck would arrive at some point and the tunnel would stop changing.
        /// </summary>
        protected override void Update() => UnderworldTruck.main.targetTime = UnderworldTruck.main.time + 100;
    }

    public static void Enter()
    {
        NewGame.Enter("Underworld");
        new Node("Hurry").Add<Hurry>();
        Stage.Play(6);
    }
}

public class UnderworldSteps : StepBenchmark
{
    public override string Description => "one step of the underground road, the truck at full speed";
    public override double Limit => 0.5;
    public override int Order => 22;
    public override void Prepare() => UndergroundRide.Enter();
}

public class UnderworldFrames : FrameBenchmark
{
    public override string Description => "one frame of the underground road, stepped and drawn at 1280 x 720";
    public override int Order => 23;
    protected override void Enter() => UndergroundRide.Enter();
}
