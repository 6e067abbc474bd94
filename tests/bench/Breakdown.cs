/*
 * Measures a step and a drawn frame of the motorcycle ride. Both benchmarks call
 * MotorcycleRide.Enter, which reaches the ride through a debug bookmark.
 */
using Clv;

namespace Bench;

/// <summary>The ride on the motorcycle, with the camera circling around it.</summary>
static class MotorcycleRide
{
    public static void Enter()
    {
        NewGame.Begin();
        // Throws if no bookmark has exactly this name, so renaming the bookmark breaks both
        // benchmarks.
        var bookmark = Resources.GetTexts("Bookmarks").Select(t => DebugBookmark.FromText(t.Text)).First(b => b.name == "Breakdown/Past the truck");
        Stage.Enter(bookmark.scene);
        bookmark.LoadBookmark();
        Stage.Play(2);
        // Raises the camera's target by 100 from whatever it is by now, so it has to come after
        // the bookmark is loaded.
        BreakdownBikeCameraOrigin.main.spinTimeTarget += 100;
    }
}

public class RidingSteps : StepBenchmark
{
    public override string Description => "one step of the ride on the motorcycle";
    public override double Limit => 0.5;
    public override int Order => 78;
    public override void Prepare() => MotorcycleRide.Enter();
}

public class RidingFrames : FrameBenchmark
{
    public override string Description => "one frame of the ride on the motorcycle, stepped and drawn at 1280 x 720";
    public override int Order => 79;
    protected override void Enter() => MotorcycleRide.Enter();
}
