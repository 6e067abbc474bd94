/*
 * Measures the grove in three ways: steps and drawn frames with the conversations open, and the
 * memory of a new process while its music plays. The first two enter through GroveConversations,
 * which plays ten seconds and checks the result. GroveMemory enters the scene itself, because it
 * runs in the process that its base class starts.
 */
using Clv;
using Engine.Desktop;

namespace Bench;

/// <summary>The grove, with both conversations open.</summary>
static class GroveConversations
{
    public static void Enter()
    {
        NewGame.Enter("Grove");
        Stage.Play(10);
        // The pattern also fails for null and for another type of conversation, so that a grove
        // without an open window on the left stops the bench instead of giving a low number.
        if (GroveDialogManager.main.leftConversation is not ModernConversation { window.isVisible: true }) throw new InvalidOperationException("No conversation is open in the grove");
    }
}

public class GroveSteps : StepBenchmark
{
    public override string Description => "one step in the grove, with both conversations open";
    public override double Limit => 0.5;
    public override int Order => 88;
    public override void Prepare() => GroveConversations.Enter();
}

public class GroveFrames : FrameBenchmark
{
    public override string Description => "one frame of it, stepped and drawn at 1280 x 720";
    public override int Order => 89;
    protected override void Enter() => GroveConversations.Enter();
}

public class GroveMemory : ProcessMemoryBenchmark
{
    public override string Description => "memory of the whole process after a minute with the grove's four tracks";

    protected override void PlayScene(Window window)
    {
        Stage.Enter("Grove");
        for (int second = 0; second < 60; second++)
        {
            Stage.RenderBackend = null;
            // Reading the loudness makes the mixer render without a sound device.
            for (int frame = 0; frame < 60 && Mixer.Loudness >= 0; frame++) Stage.Step();
            // Reached in the eleventh round, which leaves 49 more rounds after it.
            if (second == 10) EventManager.TriggerEvent("duvo-music-then");
            Stage.RenderBackend = window.Renderer;
            RunFrame(window);
        }
    }
}
