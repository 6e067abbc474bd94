using System.Diagnostics;
using Engine.Desktop;

namespace Bench;

/// <summary>Measures one frame of a scene, updated and rendered as in the window.</summary>
public abstract class FrameBenchmark : Benchmark
{
    const int Frames = 30;
    Window window;

    protected abstract void Enter();

    public override string Unit => "ms";
    public override double Limit => 1000 / 60.0;

    public override void Prepare()
    {
        window = new Window("", (1280, 720), true);
        Enter();
        Stage.RenderBackend = window.Renderer;
        // The game does the same without a graphics card.
        if (!window.Renderer.HasGpu) window.Renderer.DropMultisampling();
        Run();
    }

    public override double Run()
    {
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < Frames; i++)
        {
            window.Renderer.BeginFrame();
            Stage.Step();
            window.Present();
        }
        return watch.Elapsed.TotalMilliseconds / Frames;
    }
}
