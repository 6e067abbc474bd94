/*
 * Measures the bar during its song: a step, a drawn frame, and the memory of the process after the
 * whole song. Waltz holds the shared control of the scene, which starts the song and then steps it
 * while answering its choices. WaltzSteps and WaltzFrames begin once the verse named verse-2-1 has
 * been reached, whereas WaltzMemory goes on until the song has ended.
 */
using Clv;
using Engine.Desktop;

namespace Bench;

/// <summary>The bar during the second verse, while its ceiling rises.</summary>
static class Waltz
{
    public static void Enter()
    {
        NewGame.Enter("Bar");
        Stage.Play(2);
        StartSong();
        while (VodizuvMusicController.main.ev?.music.name != "verse-2-1") ChooseAndStep();
        Stage.Play(12);
    }

    public static void StartSong()
    {
        BlockingManager.main.Exec("Song");
        while (!VodizuvMusicController.isRunning) Stage.Step();
    }

    public static void ChooseAndStep()
    {
        var song = VodizuvMusicController.main;
        // Picks the first option unless one is already selected, so the song gets its answers
        // without a player. A verse that shows options must have at least one.
        if (song.optionsVisible) song.selectedOption ??= song.verse.options[0].name;
        Stage.Step();
    }
}

public class WaltzSteps : StepBenchmark
{
    public override string Description => "one step of the bar while its ceiling rises and a verse is sung";
    public override double Limit => 0.5;
    public override int Order => 28;
    public override void Prepare() => Waltz.Enter();
}

public class WaltzFrames : FrameBenchmark
{
    public override string Description => "one frame of the bar while its ceiling rises, stepped and drawn at 1280 x 720";
    public override int Order => 73;
    protected override void Enter() => Waltz.Enter();
}

public class WaltzMemory : ProcessMemoryBenchmark
{
    public override string Description => "memory of the whole process after all verses of the waltz";

    protected override void PlayScene(Window window)
    {
        Stage.Enter("Bar");
        RunFrame(window);
        Stage.RenderBackend = null;
        Waltz.StartSong();
        while (VodizuvMusicController.isRunning)
        {
            // Up to 60 steps run without a renderer for each frame that is drawn, which shortens
            // the way through the song. The renderer has to be back before RunFrame.
            Stage.RenderBackend = null;
            // Reading the loudness makes the mixer render without a sound device.
            for (int frame = 0; frame < 60 && Mixer.Loudness >= 0; frame++) Waltz.ChooseAndStep();
            Stage.RenderBackend = window.Renderer;
            RunFrame(window);
        }
    }
}
