/*
 * Puts the game into the tugboat's cabin and measures steps and drawn frames there. The way in
 * sets the game variables for being inside, triggers the door's event, stops the intro and moves a
 * character to the stove. Camera and staging then snap to their final state.
 */
using Clv;

namespace Bench;

/// <summary>The tugboat's cabin, with the hull opened for the camera.</summary>
static class TugboatScene
{
    public static void Enter()
    {
        NewGame.Enter("Tugboat");
        Stage.Step();
        BlockingManager.main.Interrupt();
        // Both variables are set before the event, so whatever reacts to it can already read them.
        GameStateManager.SetGameVar("temp:tugboat-side", "starboard");
        GameStateManager.SetGameVar("temp:tugboat-inside", true);
        EventManager.TriggerEvent("used-deck-door");
        TugboatStaging.main.IntroStop();
        Stage.Find("Ravida").Get<CharacterManager>().SnapTo(Stage.Find("Tugboat/Places/By the stove"));
        Stage.Play(1);
        // Snapping skips the transitions, which would otherwise run on into the measurement.
        TugboatCameraRig.main.Snap();
        TugboatStaging.main.Snap();
        Stage.Play(2);
    }
}

public class TugboatSteps : StepBenchmark
{
    public override string Description => "one step in the tugboat's open cabin";
    public override double Limit => 0.5;
    public override int Order => 82;
    public override void Prepare() => TugboatScene.Enter();
}

public class TugboatFrames : FrameBenchmark
{
    public override string Description => "one frame of it, stepped and drawn at 1280 x 720";
    public override int Order => 83;
    protected override void Enter() => TugboatScene.Enter();
}
