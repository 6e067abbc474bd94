using Clv;
using Tests.State;
using Walks;

namespace Tests;

/// <summary>For tests that play with a mouse, and do not always know what they want.</summary>
public abstract class TapStage : StoryStage
{
    string Usual => File("usual settings");

    /// <summary>Who taps anywhere also finds the settings: they are put back at the end.</summary>
    protected TapStage()
    {
        GameSettings.WriteSettingsToFile();
        System.IO.File.Copy(GameSettings.GetSettingsFilePath(), Usual);
    }

    public override void Dispose()
    {
        Stage.Reset();
        System.IO.File.Copy(Usual, GameSettings.GetSettingsFilePath(), true);
        GameSettings.ReadSettingsFromFile();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static Vector2 Screen => new(Devices.Display.Width, Devices.Display.Height);

    protected static void Tap(Vector2 pixel)
    {
        Devices.Mouse.delta = pixel - Devices.Mouse.position;
        Devices.Mouse.position = pixel;
        Stage.Step();
        Devices.Mouse.left.Set(true);
        Stage.Play(0.05f);
        Devices.Mouse.left.Set(false);
        Stage.Step();
    }

    protected static bool WaitFor(Func<bool> done, float seconds)
    {
        for (float waited = 0; waited < seconds && !done(); waited += 1f / 60) Stage.Step();
        return done();
    }

    /// <summary>Places of everything that can be read, the last words last.</summary>
    protected static List<Vector2> Words() =>
        Sight.Texts().Select(Sight.OfText).OfType<Vector2>().ToList();

    /// <summary>Reads to the end and taps the last words, until nobody has talked for a second.</summary>
    protected static void HearOut()
    {
        for (int i = 0; i < 60; i++)
        {
            Devices.Mouse.scroll = new Vector2(0, -3);
            Stage.Play(1);
            if (!DialogManager.main.dialogRunning) return;
            Tap(Words() is [.., var last] ? last : Screen / 2);
        }
    }

    /// <summary>Nobody talks, and the player may go where he likes.</summary>
    protected static void ExpectFreedom() =>
        Assert.True(WaitFor(() => Actor.current == null && Marker.main.unlocked && !GameStateManager.paused, 20),
            $"{Actor.current} keeps the player; talking {DialogManager.main.dialogRunning}; paused {GameStateManager.paused}; locks {Marker.main.lockCount}; {string.Join(" / ", Sight.Texts())}");

    /// <summary>Taps a thing, waits until something of that name is offered there, and takes it.</summary>
    protected static void Choose(string thing, string offer)
    {
        Tap(Sight.OfNode(thing) ?? throw new InvalidOperationException($"{thing} is out of sight"));
        Assert.True(WaitFor(() => Sight.OfText(offer) != null, 15), $"{thing} does not offer \"{offer}\"; one reads {string.Join(" / ", Sight.Texts())}");
        Stage.Play(0.5f);
        Tap(Sight.OfText(offer).Value);
    }

    /// <summary>500 taps, on whatever can be read or anywhere else; who leaves the scene begins it anew.</summary>
    protected static void TapAnywhere(string scene, int seed)
    {
        Stage.Enter(scene);
        Stage.Play(0.5f);
        TapAnywhere(seed, () => Stage.Enter(scene));
    }

    protected static void TapAnywhere(int seed, Action comeBack)
    {
        string scene = Stage.SceneName;
        var random = new Random(seed);
        Chance.Seed(seed);
        for (int i = 0; i < 500; i++)
        {
            var words = Words();
            bool reads = words.Count > 0 && random.Next(3) == 0;
            Tap(reads ? words[random.Next(words.Count)] : new Vector2(random.NextSingle(), random.NextSingle()) * Screen);
            Stage.Play(random.NextSingle() * random.NextSingle());
            if (Stage.SceneName != scene) comeBack();
        }
    }
}
