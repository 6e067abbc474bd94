/*
 * Times 300 steps in one go and returns their average, while subclasses choose the scene in
 * Prepare, which has to come before Run.
 */
using System.Diagnostics;

namespace Bench;

/// <summary>Measures one step of a scene without rendering.</summary>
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
