/*
 * Measures start-up, loading and memory in new processes, so that nothing loaded by an earlier
 * benchmark counts. In the bench, Prepare builds the program once, and Run starts it with the
 * type's name and reads the last line it prints. In the new process, Program finds the type by
 * that name and calls RunInNewProcess, which opens the window, calls Play and prints its result.
 * Subclasses divide Play further: LargestLanguage leaves the measuring to Measure, and
 * ProcessMemoryBenchmark leaves the scene to PlayScene.
 */
using System.Diagnostics;
using System.Globalization;
using Engine.Desktop;

namespace Bench;

/// <summary>Measures the game in a process of its own, as it starts for a player.</summary>
public abstract class NewProcessBenchmark : Benchmark
{
    /// <summary>
    /// The path of the built program. It is static, so that all these benchmarks share one build.
    /// </summary>
    static string program;

    protected abstract double Play(Window window);

    /// <summary>Each run has to be a first start.</summary>
    public override bool WarmsUp => false;

    /// <summary>
    /// Has to come before Run, which passes the path on. Only the first call builds.
    /// </summary>
    public override void Prepare() => program ??= Build();

    public override double Run()
    {
        var startInfo = new ProcessStartInfo("dotnet", [program, GetType().Name, "--itself"]) { RedirectStandardOutput = true };
        using var process = Process.Start(startInfo);
        // Read to the end before waiting, because a child with a full pipe would block and never
        // exit. Earlier lines may be anything; the result is the last one.
        string lastLine = process.StandardOutput.ReadToEnd().Trim().Split('\n')[^1];
        process.WaitForExit();
        return double.Parse(lastLine, CultureInfo.InvariantCulture);
    }

    /// <summary>Builds the benchmarks as ./play builds the game, except on Windows. Returns the program.</summary>
    static string Build()
    {
        // Here the assembly that is already running is started again.
        if (OperatingSystem.IsWindows()) return typeof(NewProcessBenchmark).Assembly.Location;
        string root = Path.GetDirectoryName(Resources.Folder);
        using var process = Process.Start(new ProcessStartInfo(Path.Combine(root, ".ci/build"), [Path.Combine(root, "tests/bench"), "Bench"]) { RedirectStandardOutput = true });
        // The build script's output is taken as the path, so it must print nothing else there.
        return process.StandardOutput.ReadToEnd().Trim();
    }

    /// <summary>Runs in the new process, and prints the result.</summary>
    public void RunInNewProcess()
    {
        Clv.Game.Prepare();
        // Loads beside the opening of the window, so that the two waits overlap.
        var preloading = Task.Run(Clv.FirstScenes.Preload);
        using var window = new Window("", (1280, 720), true);
        // Unlike Wait, WaitAny doesn't throw if the task has failed; the start then goes on
        // without the preloaded data.
        Task.WaitAny(preloading);
        Stage.RenderBackend = window.Renderer;
        // The pattern is false for null too, so a window without a renderer passes. RunFrame
        // allows for that as well.
        if (window.Renderer is { HasGpu: false }) window.Renderer.DropMultisampling();
        Console.WriteLine(Play(window).ToString(CultureInfo.InvariantCulture));
    }

    protected static void RunFrame(Window window)
    {
        window.Renderer?.BeginFrame();
        Stage.Step();
        window.Present();
    }
}

public class FirstFrame : NewProcessBenchmark
{
    public override string Description => "from the start of the process to the language screen";
    public override string Unit => "s";
    public override double Limit => 0.7;
    public override int Order => 1;

    protected override double Play(Window window)
    {
        // The loop below draws until a frame has led out of the first scene, so the whole of that
        // scene is counted.
        Stage.Enter(Clv.Game.FirstScene);
        while (Stage.SceneName == Clv.Game.FirstScene) RunFrame(window);
        // Both times are local. The start time comes from the system, so the runtime's start and
        // the preloading are included.
        return (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;
    }
}

public class FirstClassicFrame : FirstFrame
{
    public override string Description => "the same in the Classic style";

    protected override double Play(Window window)
    {
        // Program has chosen Modern in this process already, so the style is changed here, before
        // the base enters the first scene.
        Clv.GameSettings.DefaultEpoch = Clv.Epoch.Classic;
        return base.Play(window);
    }
}

public class FirstStation : NewProcessBenchmark
{
    public override string Description => "first gas station: from the black screen to its first frame";
    public override string Unit => "s";
    public override double Limit => 0.7;
    public override int Order => 2;

    protected override double Play(Window window)
    {
        Stage.Enter(Clv.Game.FirstScene);
        RunFrame(window);
        // The first scene has drawn a frame by now, so only entering the station and its first
        // frame are timed.
        var watch = Stopwatch.StartNew();
        Stage.Enter("GasStation");
        RunFrame(window);
        return watch.Elapsed.TotalSeconds;
    }
}

/// <summary>Loads the language whose files have the largest total size.</summary>
public abstract class LargestLanguage : NewProcessBenchmark
{
    public override int Order => 3;

    /// <summary>
    /// Groups the files by the second part of their path: Languages/fr/a.txt and Languages/fr.txt
    /// both give fr. The sizes are added up, so files of 30 and 50 KB outweigh a single one of 70.
    /// </summary>
    protected static string Name => Resources.GetTexts("Languages").GroupBy(file => file.Path.Split('/', '.')[1]).MaxBy(files => files.Sum(file => new FileInfo(Path.Combine(Resources.Folder, file.Path)).Length)).Key;

    protected override double Play(Window window)
    {
        Stage.Enter(Clv.Game.FirstScene);
        RunFrame(window);
        Clv.GameSettings.main.language = Name;
        // The language is set before, and the loading handed over as an action, so that Measure
        // can take its readings directly around it.
        return Measure(Clv.LocManager.main.ForceLoadData);
    }

    protected abstract double Measure(Action load);
}

public class LanguageTime : LargestLanguage
{
    public override string Description => "the first text in the largest language";
    public override string Unit => "ms";
    public override double Limit => 50;

    protected override double Measure(Action load)
    {
        var watch = Stopwatch.StartNew();
        load();
        return watch.Elapsed.TotalMilliseconds;
    }
}

public class LanguageMemory : LargestLanguage
{
    public override string Description => "memory of the largest language";
    public override string Unit => "MB";
    public override double Limit => 10;

    protected override double Measure(Action load)
    {
        // Passing true collects garbage before each reading, so that the difference shows what
        // stays in use. Only managed memory is counted: 5242880 bytes more are 5 MB.
        long initialBytes = GC.GetTotalMemory(true);
        load();
        return (GC.GetTotalMemory(true) - initialBytes) / 1048576.0;
    }
}

/// <summary>Measures the memory of the whole process.</summary>
public abstract class ProcessMemoryBenchmark : NewProcessBenchmark
{
    public override string Unit => "MB";
    public override double Limit => 300;
    public override int Order => 7;

    protected abstract void PlayScene(Window window);

    protected override double Play(Window window)
    {
        PlayScene(window);
        // The physical memory in use after the scene, managed or not. A peak during the scene that
        // was given back doesn't show.
        return Process.GetCurrentProcess().WorkingSet64 / 1048576.0;
    }
}

public class GasStationMemory : ProcessMemoryBenchmark
{
    public override string Description => "memory of the whole process after a minute at the gas station";
    public override int Order => 6;

    protected override void PlayScene(Window window)
    {
        Stage.Enter("GasStation");
        for (int second = 0; second < 60; second++)
        {
            // The second is played without drawing, then one frame is drawn, which also brings the
            // renderer's memory into the result.
            Stage.RenderBackend = null;
            Stage.Play(1);
            Stage.RenderBackend = window.Renderer;
            RunFrame(window);
        }
    }
}

public class RadioMemory : ProcessMemoryBenchmark
{
    public override string Description => "memory of the whole process on the road, with both bands of the radio heard";

    protected override void PlayScene(Window window)
    {
        Stage.Enter("Overworld");
        RunFrame(window);
        Clv.Radio.main.TogglePower();
        for (int second = 0; second < 60; second++)
        {
            // Tune through one band, then through the other.
            if (second == 30) Clv.Radio.main.SwitchBand();
            // Goes from 0 to 1 in 30 rounds: second 0 gives 0 and second 29 gives 1. Second 30
            // begins at 0 again, on the other band.
            Clv.Radio.main.frequency = second % 30 / 29f;
            Stage.RenderBackend = null;
            // Reading the loudness makes the mixer render without a sound device.
            for (int frame = 0; frame < 60 && Mixer.Loudness >= 0; frame++) Stage.Step();
            Stage.RenderBackend = window.Renderer;
            RunFrame(window);
        }
    }
}

public class OrganMemory : ProcessMemoryBenchmark
{
    public override string Description => "memory of the whole process while the Bureau's organ plays";

    protected override void PlayScene(Window window)
    {
        Stage.Enter("Bureau");
        RunFrame(window);
        Clv.EventManager.TriggerEvent("start-pipe-organ");
        for (int second = 0; second < 60; second++)
        {
            Stage.RenderBackend = null;
            // The loudness is read for its effect on the mixer, as with the radio.
            for (int frame = 0; frame < 60 && Mixer.Loudness >= 0; frame++) Stage.Step();
            Stage.RenderBackend = window.Renderer;
            RunFrame(window);
        }
    }
}
