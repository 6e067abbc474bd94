/*
 * Prints how much processor time a frame takes in two places, and how that changes as parts of the
 * second one are switched off. All of this happens in Prepare, which writes to the console, so Run
 * has nothing left to measure. The window is shared by the static helper that draws the frames.
 */
using System.Diagnostics;
using Clv;
using Engine.Desktop;
namespace Bench;
public class TempCpu : Row
{
    public override string What => "x"; public override string Unit => "ms"; public override double Limit => 1; public override int Place => 99; public override bool WarmsUp => false;
    static Window window;
    static double Cpu()
    {
        // Counts the time of all threads in the process, not the time that passes. Process keeps
        // the values it has read, so Refresh is needed before each reading.
        var p = Process.GetCurrentProcess(); p.Refresh(); var a = p.TotalProcessorTime;
        for (int i = 0; i < 25; i++) { window.Painter.Begin(); Stage.Step(); window.Show(); }
        p.Refresh(); return (p.TotalProcessorTime - a).TotalMilliseconds / 25;
    }
    static void Off(params string[] names) { foreach (var n in names) { var x = Stage.Find(n); if (x == null) Console.WriteLine("no " + n); else x.Active = false; } }
    bool done;
    public override void Prepare()
    {
        window = new Window("", (1280, 720), true);
        foreach (var place in new[] { "Hill", "Parking" })
        {
            if (place == "Hill") AtTheDistillery.Enter(false); else OnTheWater.Enter();
            Stage.Painter = window.Painter; if (!window.Painter.HasCard) window.Painter.Hurry();
            // The first result is dropped, and the next two are printed side by side to show how
            // much they vary.
            Cpu(); Console.WriteLine($"{place} {Cpu():0.0} {Cpu():0.0}");
        }
        // Nothing is switched on again, so the changes add up: a part's cost is the difference
        // from the line before, and the order of the calls matters.
        void Try(string what, Action change) { change(); Cpu(); Console.WriteLine($"- {what}: {Cpu():0.0} {Cpu():0.0}"); }
        Try("stars", () => Off("/Sky"));
        Try("museum mirror", () => Off("/Museum/Water"));
        Try("far", () => Off("/Out", "/Far shore", "/Bays"));
        Try("people mirror", () => { foreach (var m in Stage.All<MuseumParkingMirror>().ToList()) m.node.Active = false; });
        Try("shine", () => Off("/Shine", "/Truck/Hazards"));
        Try("water", () => Off("/Water"));
        Try("people", () => { foreach (var m in Stage.All<Skin>().ToList()) m.node.Active = false; });
        Try("museum", () => Off("/Museum"));
        Try("splash", () => Off("/Splashes"));
        Try("truck", () => Off("/Truck"));
    }
    public override double Run() => 0;
}
