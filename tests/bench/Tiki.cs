/*
 * Measures the bar on the sandbank in three ways: steps, drawn frames, and the memory of the
 * process after a long time of music. The first two share a scene in which a flashlight is on and
 * the camera has caught up with the warped marker. The memory benchmark enters the scene by itself
 * and mostly steps without drawing, to get through the songs quickly.
 */
using Clv;
using Engine.Desktop;

namespace Bench;

/// <summary>The bar on the sandbank, with a flashlight on the dancers.</summary>
static class TikiScene
{
    public static void Enter()
    {
        NewGame.Enter("Tiki");
        Stage.Step();
        BlockingManager.main.Interrupt("Comes");
        Marker.main.Warp(new Vector3(8.5f, 0, -0.5f));
        TikiRaverav.main.node.Rotation = Rotations.FromEuler(0, 90, 0);
        TikiRaverav.main.EnableFlashlight();
        // Has to follow the warp, or the camera would snap to the old place.
        TikiCamera.main.SnapToMarkerFollower();
        Stage.Play(2);
    }
}

public class TikiSteps : StepBenchmark
{
    public override string Description => "one step at the bar on the sandbank";
    public override double Limit => 0.5;
    public override int Order => 86;
    public override void Prepare() => TikiScene.Enter();
}

public class TikiFrames : FrameBenchmark
{
    public override string Description => "one frame of it, stepped and drawn at 1280 x 720";
    public override int Order => 87;
    protected override void Enter() => TikiScene.Enter();
}

public class TikiMemory : ProcessMemoryBenchmark
{
    public override string Description => "memory of the whole process after three songs on a slide guitar";
    public override int Order => 8;

    protected override void PlayScene(Window window)
    {
        Stage.Enter("Tiki");
        RunFrame(window);
        Stage.RenderBackend = null;
        PlayMusic(window, 65);
        TikiMusic.main.PlaySongTwo();
        PlayMusic(window, 120);
    }

    /// <summary>
    /// For each second of music, takes up to 60 steps without a renderer and then runs one frame
    /// with it. A call with 65 seconds thus draws 65 frames instead of thousands.
    /// </summary>
    static void PlayMusic(Window window, int seconds)
    {
        for (int second = 0; second < seconds; second++)
        {
            Stage.RenderBackend = null;
            // Reading the loudness makes the mixer render without a sound device.
            for (int frame = 0; frame < 60 && Mixer.Loudness >= 0; frame++) Stage.Step();
            // The frame below needs the window's renderer back, and the next round removes it
            // again.
            Stage.RenderBackend = window.Renderer;
            RunFrame(window);
        }
    }
}
