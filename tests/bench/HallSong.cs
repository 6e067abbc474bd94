/*
 * Plays the song in the hall to its end in a new process, whose memory the base class reads when
 * PlayScene returns. The gate is unlocked and the marker set beside it, then each round runs
 * undrawn steps and one drawn frame.
 */
using Clv;
using Engine.Desktop;

namespace Bench;

/// <summary>The song in the hall, which takes 200 seconds.</summary>
public class HallMemory : ProcessMemoryBenchmark
{
    /// <summary>
    /// Five more than the song takes.
    /// </summary>
    const int Seconds = 205;
    public override string Description => "memory of the whole process after the song in the hall";
    public override int Order => 8;

    protected override void PlayScene(Window window)
    {
        Stage.Enter("Hotmk");
        RunFrame(window);
        Stage.RenderBackend = null;
        Stage.Play(1);
        EventManager.TriggerEvent("unlock-gate");
        Marker.main.manager.SnapTo(Stage.Find("Gate").Find("Near"));
        for (int second = 0; second < Seconds; second++)
        {
            Stage.RenderBackend = null;
            // Reading the loudness makes the mixer render without a sound device.
            for (int frame = 0; frame < 60 && Mixer.Loudness >= 0; frame++) Stage.Step();
            Stage.RenderBackend = window.Renderer;
            RunFrame(window);
        }
        // Without this check, a run in which the band stayed away would still report a number.
        if (!GameStateManager.CheckCondition("hotmk-band-appeared", false)) throw new InvalidOperationException("The band has not played");
    }
}
