using Clv;
using Tests.State;
using Walks;

namespace Tests;

/// <summary>For tests that play with a mouse, and do not always know what they want.</summary>
public abstract partial class PlayerStage : StoryStage
{
    string Usual => File("usual settings");

    /// <summary>Who taps anywhere also finds the settings: they are put back at the end.</summary>
    protected PlayerStage()
    {
        GameSettings.WriteSettingsToFile();
        System.IO.File.Copy(GameSettings.GetSettingsFilePath(), Usual);
    }

    void PutSettingsBack()
    {
        System.IO.File.Copy(Usual, GameSettings.GetSettingsFilePath(), true);
        GameSettings.ReadSettingsFromFile();
    }

    public override void Dispose()
    {
        Stage.Reset();
        PutSettingsBack();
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

    /// <summary>Places of everything that can be read, the last words last. The menu's sign comes to whoever is near, and says nothing.</summary>
    protected static List<Vector2> TextPositions() =>
        ScreenContent.Texts().Where(text => text != Symbol.lookup["MainMenu"]).Select(ScreenContent.FindText).OfType<Vector2>().ToList();

    /// <summary>Reads to the end and taps the last words, until nobody has talked for a second.</summary>
    protected static void FinishConversation()
    {
        for (int i = 0; i < 60; i++)
        {
            Devices.Mouse.scroll = new Vector2(0, -3);
            Stage.Play(1);
            if (!DialogManager.main.dialogRunning) return;
            Tap(TextPositions() is [.., var last] ? last : Screen / 2);
        }
    }

    /// <summary>Nobody talks, and the player may go where he likes.</summary>
    protected static void ExpectPlayerCanMove() =>
        Assert.True(WaitFor(() => IsFree, 20),
            $"{Actor.current} keeps the player; talking {DialogManager.main.dialogRunning}; paused {GameStateManager.paused}; locks {Marker.main?.lockCount}; input {InputManager.main.locked}; {string.Join(" / ", ScreenContent.Texts())}");

    /// <summary>Taps a thing, waits until something of that name is offered there, and takes it.</summary>
    protected static void Choose(string thing, string offer)
    {
        Tap(ScreenContent.FindNode(thing) ?? throw new InvalidOperationException($"{thing} is out of sight"));
        Assert.True(WaitFor(() => ScreenContent.FindText(offer) != null, 15), $"{thing} does not offer \"{offer}\"; one reads {string.Join(" / ", ScreenContent.Texts())}");
        Stage.Play(0.5f);
        Tap(ScreenContent.FindText(offer).Value);
    }

    /// <summary>Arrives with these variables of act one set to "true", or any others to a value ("two:museum-floor=upper"), in a slot that can be saved.</summary>
    protected static void EnterScene(string scene, string story = "", GameStateManager.Act? act = null)
    {
        Begin();
        foreach (string name in story.Split('+', StringSplitOptions.RemoveEmptyEntries))
            if (name.Split('=') is [var other, var value]) GameStateManager.SetGameVar(other, value);
            else GameStateManager.SetGameVar("one:" + name, true);
        GlobalPersistentState.saveGame.Commit();
        Assert.True(Stage.Enter(scene));
        GameStateManager.main.currentAct = act ?? GameStateManager.main.currentAct;
        Stage.Step();
    }

    /// <summary>500 deeds of somebody who has no plan: he taps on whatever can be read or anywhere else, answers, looks into every menu, quits and goes on later. Who leaves the scene begins it anew.</summary>
    protected void TapRandomly(int seed, Action comeBack)
    {
        string scene = Stage.SceneName;
        var random = new Random(seed);
        SharedRandom.Seed(seed);
        // Whoever chooses the desktop has quit, too.
        bool quits = false;
        Stage.QuitRequested = () => quits = true;
        Settle();
        for (int i = 0; i < 500; i++)
        {
            switch (random.Next(100))
            {
                case 0: QuitAndGoOn(scene); break;
                case < 4: Press(Key.Escape); break;
                case < 8: Devices.Mouse.scroll = new Vector2(0, random.Next(-3, 4)); break;
                case < 40 when TextPositions() is { Count: > 0 } words: Tap(words[random.Next(words.Count)]); break;
                case < 70 when DialogManager.main.dialogRunning && TextPositions() is [.., var last]: Tap(last); break;
                case > 97 when DrivesSomewhere(random): break;
                default: Tap(new Vector2(random.NextSingle(), random.NextSingle()) * Screen); break;
            }
            Stage.Play(random.NextSingle() * random.NextSingle());
            if (quits) QuitAndGoOn(scene);
            quits = false;
            if (Stage.SceneName == scene) continue;
            PutSettingsBack();
            comeBack();
            Settle();
        }
        // He may still be on his way out.
        Stage.Play(3);
        if (quits) comeBack();
        Stage.QuitRequested = null;
        for (int page = 0; page < 5 && GameStateManager.paused; page++)
        {
            Press(Key.Escape);
            Stage.Play(1);
        }
    }

    /// <summary>Who listens, and does what he is offered when he can do nothing else, is free to go where he likes, or the story has taken him on.</summary>
    protected static void ExpectProgress()
    {
        string scene = Stage.SceneName;
        for (int second = 0; second < 120 && Stage.SceneName == scene && !IsFree; second++)
        {
            if (DialogManager.main.dialogRunning) FinishConversation();
            else if (Offers() is { } offer) Tap(offer);
            Stage.Play(1);
        }
        if (Stage.SceneName != scene) return;
        ExpectPlayerCanMove();
        if (!Marker.main.Exists()) return;
        var before = Marker.main.followerPosition;
        Assert.True(WaitFor(() =>
        {
            // Some roads run across, others ahead.
            var (sin, cos) = MathF.SinCos((int)Clock.Time * MathF.PI / 2);
            Marker.main.Drop(before + new Vector3(cos, 0, sin) * 2, true);
            return Vector3.Distance(before, Marker.main.followerPosition) > 0.5f;
        }, 8), $"Nobody goes anywhere from {before}");
    }

    static bool IsFree => Actor.current == null && Marker.main.OrNull()?.locked != true && !InputManager.main.locked && !GameStateManager.paused;

    /// <summary>The first sign that somebody shows; whoever can get off does.</summary>
    static Vector2? Offers() => ScreenContent.FindText("Cancel") ?? Symbol.lookup.Keys.Select(ScreenContent.FindText).FirstOrDefault(place => place != null);

    static void Press(Key key)
    {
        Devices.Keyboard(key).Set(true);
        Stage.Play(0.05f);
        Devices.Keyboard(key).Set(false);
        Stage.Step();
    }

    /// <summary>From now on the slot leads here.</summary>
    static void Settle()
    {
        if (GameStateManager.main.currentActData is not { startedVar: not "" } act) return;
        GameStateManager.SetGameVar("none:compass-section", act.actName);
        GameStateManager.SetGameVar(act.startedVar, true);
        GameStateManager.SetGameVar("current-scene-name", Stage.SceneName);
        GameStateManager.Save();
    }

    static void QuitAndGoOn(string scene)
    {
        Stage.Reset();
        SaveGame.InitSavesFromDisk();
        Stage.Enter("SaveSlotSelection");
        Stage.Play(0.5f);
        SaveSlotSelection.LoadSave(0);
        WaitFor(() => Stage.SceneName == scene, 30);
    }
}
