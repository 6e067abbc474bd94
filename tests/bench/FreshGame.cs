/*
 * Measures values that only a new process can show. Run starts the program again with the type's
 * name and "--itself", and reads the number which Answer prints there after calling Play.
 * Subclasses put the scene and the measurement into Play, and draw with Frame.
 */
using System.Diagnostics;
using System.Globalization;
using Engine.Desktop;

namespace Bench;

/// <summary>Measures the game in a process of its own, as somebody starts it.</summary>
public abstract class FreshGame : Row
{
    protected abstract double Play(Window window);

    public override double Run()
    {
        var start = new ProcessStartInfo(Environment.ProcessPath, [.. Host(), GetType().Name, "--itself"]) { RedirectStandardOutput = true };
        using var process = Process.Start(start);
        // Reading to the end comes before waiting, because a child that fills the pipe would block
        // while its parent waits. Only the last line counts: "loading" and then "1.25" give 1.25.
        string last = process.StandardOutput.ReadToEnd().Trim().Split('\n')[^1];
        process.WaitForExit();
        return double.Parse(last, CultureInfo.InvariantCulture);
    }

    /// <summary>What the new process does and answers.</summary>
    public void Answer()
    {
        Clv.Game.Prepare();
        using var window = new Window("", (1280, 720), true);
        Stage.Painter = window.Painter;
        // Written and parsed in the invariant culture, so that the decimal point survives any
        // system language.
        Console.WriteLine(Play(window).ToString(CultureInfo.InvariantCulture));
    }

    protected static void Frame(Window window)
    {
        window.Painter?.Begin();
        Stage.Step();
        window.Show();
    }

    /// <summary>The bench was started by its own name, or by "dotnet Bench.dll".</summary>
    static IEnumerable<string> Host() => Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet" ? [typeof(FreshGame).Assembly.Location] : [];
}

public class FirstFrame : FreshGame
{
    public override string What => "from the start of the process to the first frame";
    public override string Unit => "s";
    public override double Limit => 1.5;
    public override int Place => 1;

    protected override double Play(Window window)
    {
        Stage.Enter(Clv.Game.FirstScene);
        Frame(window);
        // Counted from the start time the system keeps, which includes the start of the runtime.
        return (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;
    }
}

public class Memory : FreshGame
{
    public override string What => "memory of the whole process after a minute at the gas station";
    public override string Unit => "MB";
    public override double Limit => 300;
    public override int Place => 6;

    protected override double Play(Window window)
    {
        Stage.Enter("GasStation");
        for (int second = 0; second < 60; second++)
        {
            // Without a painter the second is played undrawn. One frame is drawn after each, 60 in
            // all.
            Stage.Painter = null;
            Stage.Play(1);
            Stage.Painter = window.Painter;
            Frame(window);
        }
        return Process.GetCurrentProcess().WorkingSet64 / 1048576.0;
    }
}
