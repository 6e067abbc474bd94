/*
 * Times the mixer and the opening of menu pages. Mixing starts its sounds once in Prepare and then
 * fills buffers directly, without stepping the stage. The two menu benchmarks open pages in a
 * scene prepared beforehand and report the slowest frame, since a single long frame is what a
 * player would notice.
 */
using System.Diagnostics;
using Clv.UI;

namespace Bench;

/// <summary>Measures how much of one core is needed to mix many sounds at once.</summary>
public class Mixing : Benchmark
{
    const int Sounds = 64, Seconds = 4;
    public override string Description => "64 sounds, mixed in real time";
    public override string Unit => "% of a core";
    public override double Limit => 25;
    public override int Order => 23;

    public override void Prepare()
    {
        Stage.RenderBackend = null;
        Stage.Reset();
        // One sine wave takes 480 samples. At an amplitude of 0.01, the samples of 64 sounds add
        // up to 0.64 at most.
        var hum = new Sound { samples = [.. Enumerable.Range(0, Sound.Rate).Select(i => MathF.Sin(i * MathF.Tau / 480) * 0.01f)] };
        for (int i = 0; i < Sounds; i++)
        {
            // Pitch runs from 0.8 to 1.43 and pan from -1 to about 0.97, so that no two sources
            // are mixed alike.
            var source = new Node("Source").Add<SoundSource>();
            (source.clip, source.loop, source.pitch, source.pan) = (hum, true, 0.8f + i * 0.01f, i / 32f - 1);
            source.Play();
        }
        Stage.Step();
    }

    public override double Run()
    {
        var buffer = new float[Sound.Rate * 2];
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < Seconds; i++) Mixer.Fill(buffer);
        // Each filled buffer counts as one second of sound, so 0.4 s for four of them is 10 % of a
        // core.
        return watch.Elapsed.TotalSeconds / Seconds * 100;
    }
}

/// <summary>The slowest frame while a Classic menu changes its page: rows are requested, written and laid out.</summary>
public class ClassicMenuPages : Benchmark
{
    Clv.UI.Classic.MenuWindow window;

    public override string Description => "the frame in which a Classic menu page opens";
    public override string Unit => "ms";
    public override double Limit => 16;
    public override int Order => 24;

    public override void Prepare()
    {
        NewGame.Enter("TypedMenuGallery");
        Stage.Play(0.5f);
        window = Clv.UI.Classic.MenuWindow.current;
    }

    public override double Run()
    {
        // The slower page counts: 9 ms and 12 ms give 12. Rows stays open at the end, so that
        // opening Words is a change of page again in the next run.
        return Math.Max(OpenPage("Words"), OpenPage("Rows"));

        double OpenPage(string page) => ThreadTimer.MeasureSlowestFrame(() => window.Enter(page));
    }
}

/// <summary>The slowest frame while a page of the menu is loaded, laid out and shown.</summary>
public class MenuPages : Benchmark
{
    public override string Description => "the frame in which a menu page opens";
    public override string Unit => "ms";
    public override double Limit => 16;
    public override int Order => 24;

    public override void Prepare()
    {
        NewGame.Enter("TabGallery");
        Stage.Play(0.5f);
        MainMenu.main.Open();
        Stage.Play(0.5f);
    }

    public override double Run()
    {
        double maxFrameTime = ThreadTimer.MeasureSlowestFrame(() => MainMenu.main.EnterMenu(MainMenu.main.textMenu));
        // Leaves the page outside the measurement, so that the next run can open it anew.
        MainMenu.main.EscapeMenu();
        Stage.Play(0.5f);
        return maxFrameTime;
    }
}
