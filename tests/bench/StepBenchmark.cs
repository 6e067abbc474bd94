using System.Diagnostics;

namespace Bench;

/// <summary>How long one step of a scene takes when nobody draws it.</summary>
public abstract class StepBenchmark : Benchmark
{
    const int Frames = 300;
    public sealed override string Unit => "ms";

    public sealed override double Run()
    {
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < Frames; i++) Stage.Step();
        return watch.Elapsed.TotalMilliseconds / Frames;
    }
}
