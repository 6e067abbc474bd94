/*
 * Measures the start from outside: Run starts the program again with Word as its argument, and
 * takes the seconds from the last line printed there. Host adds the assembly's path if the
 * executable is dotnet, which has to be told what to run.
 */
using System.Diagnostics;
using System.Globalization;

namespace Bench;

public class FromStart : Row
{
    public const string Word = "--first-frame";

    public override string What => "from the start of the process to the first frame";
    public override string Unit => "s";
    public override double Limit => 1.5;
    public override int Place => 1;

    public override double Run()
    {
        var start = new ProcessStartInfo(Environment.ProcessPath, [.. Host(), Word]) { RedirectStandardOutput = true };
        using var process = Process.Start(start);
        // Read before waiting, since a full pipe would block both processes.
        string last = process.StandardOutput.ReadToEnd().Trim().Split('\n')[^1];
        process.WaitForExit();
        return double.Parse(last, CultureInfo.InvariantCulture);
    }

    /// <summary>The program was started by its own name, or by "dotnet Bench.dll".</summary>
    static IEnumerable<string> Host() => Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet" ? [typeof(FromStart).Assembly.Location] : [];
}
