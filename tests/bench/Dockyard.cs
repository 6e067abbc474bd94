/*
 * Measures the dockyard concert: a step and a drawn frame during the third movement, and the
 * memory of the process after all movements. DockyardConcert.Begin starts a movement together with
 * its tape. Enter calls it once for the steps and frames, and DockyardMemory calls it for each
 * movement in turn and waits for the music to end.
 */
using Clv;
using Engine.Desktop;

namespace Bench;

/// <summary>The third movement of the concert, with a tape playing.</summary>
static class DockyardConcert
{
    public static void Enter()
    {
        NewGame.Enter("DockyardPort");
        Stage.Play(2);
        // Interrupts the scene's own script before the benchmark starts a movement itself.
        BlockingManager.main.Interrupt();
        Begin("three");
        Stage.Play(12);
    }

    public static void Begin(string movement)
    {
        // The choice of tape is stored before the tape is played at the end of this method.
        GameStateManager.SetGameVar("dockyard-duvo-tape-1", "mammoth");
        DockyardClara.main.ExitPauseGesture();
        DockyardClara.main.PlayMovement(movement);
        DockyardClara.main.PlayTapeForMovement("1");
    }
}

public class DockyardSteps : StepBenchmark
{
    public override string Description => "one step of the full dockyard during a movement";
    public override double Limit => 0.5;
    public override int Order => 81;
    public override void Prepare() => DockyardConcert.Enter();
}

public class DockyardFrames : FrameBenchmark
{
    public override string Description => "one frame of the full dockyard during a movement, stepped and drawn at 1280 x 720";
    public override int Order => 82;
    protected override void Enter() => DockyardConcert.Enter();
}

public class DockyardMemory : ProcessMemoryBenchmark
{
    public override string Description => "memory of the whole process after all four movements";
    public override int Order => 8;

    protected override void PlayScene(Window window)
    {
        Stage.Enter("DockyardPort");
        RunFrame(window);
        BlockingManager.main.Interrupt();
        foreach (var movement in DockyardClara.main.movements)
        {
            DockyardConcert.Begin(movement.name);
            while (DockyardClara.main.playingMusic)
            {
                // Runs up to 60 steps undrawn and then draws one frame, until the movement is
                // over. If the loudness were ever negative, the inner loop would stop, and only
                // RunFrame would advance the scene.
                Stage.RenderBackend = null;
                // Reading the loudness makes the mixer render without a sound device.
                for (int frame = 0; frame < 60 && Mixer.Loudness >= 0; frame++) Stage.Step();
                Stage.RenderBackend = window.Renderer;
                RunFrame(window);
            }
        }
    }
}
