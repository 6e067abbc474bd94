using System.Diagnostics;
using Engine.Desktop;

namespace Bench;

/// <summary>What one frame of a scene costs, stepped and drawn as the window does it.</summary>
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
        // As the game does where there is no graphics card.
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
