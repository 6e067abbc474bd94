using Clv;
using Tests.State;
using Walks;

namespace Tests;

/// <summary>Base class of tests that give input as a player would, some of them at random.</summary>
public abstract partial class PlayerStage : StoryStage
{
    string SettingsBackup => GetPath("usual settings");

    /// <summary>Random taps may also change the settings, so they are restored at the end.</summary>
    protected PlayerStage()
    {
        GameSettings.WriteSettingsToFile();
        System.IO.File.Copy(GameSettings.GetSettingsFilePath(), SettingsBackup);
    }

    void RestoreSettings()
    {
        System.IO.File.Copy(SettingsBackup, GameSettings.GetSettingsFilePath(), true);
        GameSettings.ReadSettingsFromFile();
    }

    public override void Dispose()
    {
        Stage.Reset();
        RestoreSettings();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    protected static Vector2 Screen => new(Devices.Display.Width, Devices.Display.Height);

    protected static void Tap(Vector2 pixel)
    {
        Devices.Mouse.Delta = pixel - Devices.Mouse.Position;
        Devices.Mouse.Position = pixel;
        Stage.Step();
        Devices.Mouse.Left.Set(true);
        Stage.Play(0.05f);
        Devices.Mouse.Left.Set(false);
        Stage.Step();
    }

    /// <summary>Returns the positions of all visible texts except the menu symbol.</summary>
    protected static List<Vector2> GetTextPositions() =>
        ScreenContent.GetTexts().Where(text => text != Symbol.lookup["MainMenu"]).Select(ScreenContent.FindText).OfType<Vector2>().ToList();

    /// <summary>Scrolls down and taps the last text once a second, until no conversation is running, or for a minute.</summary>
    protected static void FinishConversation()
    {
        for (int i = 0; i < 60; i++)
        {
            Devices.Mouse.Scroll = new Vector2(0, -3);
            Stage.Play(1);
            if (!DialogManager.main.dialogRunning) return;
            Tap(GetTextPositions() is [.., var last] ? last : Screen / 2);
        }
    }

    /// <summary>Fails unless the player can move within 20 seconds.</summary>
    protected static void ExpectPlayerCanMove() =>
        Assert.True(WaitFor(() => IsFree, 20),
            $"{Actor.current} locks the player; conversation {DialogManager.main.dialogRunning}; paused {GameStateManager.paused}; locks {Marker.main?.lockCount}; input {InputManager.main.locked}; {string.Join(" / ", ScreenContent.GetTexts())}");

    /// <summary>Taps an object, waits until it offers the action, and chooses it.</summary>
    protected static void Choose(string nodeName, string action)
    {
        Tap(ScreenContent.FindNode(nodeName) ?? throw new InvalidOperationException($"{nodeName} is out of sight"));
        Assert.True(WaitFor(() => ScreenContent.FindText(action) != null, 15), $"{nodeName} does not offer \"{action}\"; the screen shows {string.Join(" / ", ScreenContent.GetTexts())}");
        Stage.Play(0.5f);
        Tap(ScreenContent.FindText(action).Value);
    }

    /// <summary>Starts a scene with the given variables, separated by "+", such as "two:museum-floor=upper". Those without a value belong to act 1, and become true.</summary>
    protected static void EnterScene(string scene, string variables = "", GameStateManager.Act? act = null)
    {
        Begin();
        foreach (string name in variables.Split('+', StringSplitOptions.RemoveEmptyEntries))
            if (name.Split('=') is [var variable, var value]) GameStateManager.SetGameVar(variable, value);
            else GameStateManager.SetGameVar("one:" + name, true);
        GlobalPersistentState.saveGame.Commit();
        Assert.True(Stage.Enter(scene));
        GameStateManager.main.currentAct = act ?? GameStateManager.main.currentAct;
        Stage.Step();
    }

    /// <summary>Plays 500 random actions: taps, scrolls, chooses options, drives to stops, opens menus, quits and resumes. After leaving the scene, calls <paramref name="returnToScene"/> to start it again.</summary>
    protected void TapRandomly(int seed, Action returnToScene)
    {
        string scene = Stage.SceneName;
        var random = new Random(seed);
        SharedRandom.Seed(seed);
        // The menu may also quit to the desktop.
        bool hasQuit = false;
        Stage.QuitRequested = () => hasQuit = true;
        SaveHere();
        for (int i = 0; i < 500; i++)
        {
            switch (random.Next(100))
            {
                case 0: QuitAndResume(scene); break;
                case < 4: Press(Key.Escape); break;
                case < 8: Devices.Mouse.Scroll = new Vector2(0, random.Next(-3, 4)); break;
                case < 40 when GetTextPositions() is { Count: > 0 } positions: Tap(positions[random.Next(positions.Count)]); break;
                case < 70 when DialogManager.main.dialogRunning && GetTextPositions() is [.., var last]: Tap(last); break;
                case > 97 when TryDriveToRandomStop(random): break;
                default: Tap(new Vector2(random.NextSingle(), random.NextSingle()) * Screen); break;
            }
            Stage.Play(random.NextSingle() * random.NextSingle());
            if (hasQuit) QuitAndResume(scene);
            hasQuit = false;
            if (Stage.SceneName == scene) continue;
            RestoreSettings();
            returnToScene();
            SaveHere();
        }
        // The player may still be about to leave.
        Stage.Play(3);
        if (hasQuit) returnToScene();
        Stage.QuitRequested = null;
        for (int page = 0; page < 5 && GameStateManager.paused; page++)
        {
            Press(Key.Escape);
            Stage.Play(1);
        }
    }

    /// <summary>Reads conversations and takes offered actions until the player can move, or the story continues in another scene. Fails otherwise.</summary>
    protected static void ExpectProgress()
    {
        string scene = Stage.SceneName;
        for (int second = 0; second < 120 && Stage.SceneName == scene && !IsFree; second++)
        {
            if (DialogManager.main.dialogRunning) FinishConversation();
            else if (FindFirstSymbol() is { } symbolPosition) Tap(symbolPosition);
            Stage.Play(1);
        }
        if (Stage.SceneName != scene) return;
        ExpectPlayerCanMove();
        if (!Marker.main.Exists()) return;
        var start = Marker.main.followerPosition;
        Assert.True(WaitFor(() =>
        {
            // Roads run in different directions.
            var (sin, cos) = MathF.SinCos((int)Clock.Time * MathF.PI / 2);
            Marker.main.Drop(start + new Vector3(cos, 0, sin) * 2, true);
            return Vector3.Distance(start, Marker.main.followerPosition) > 0.5f;
        }, 8), $"The player cannot move from {start}");
    }

    static bool IsFree => Actor.current == null && Marker.main.OrNull()?.locked != true && !InputManager.main.locked && !GameStateManager.paused;

    /// <summary>Returns the position of a symbol on screen, or null. "Cancel" comes first, to get off a vehicle.</summary>
    static Vector2? FindFirstSymbol() => ScreenContent.FindText("Cancel") ?? Symbol.lookup.Keys.Select(ScreenContent.FindText).FirstOrDefault(position => position != null);

    static void Press(Key key)
    {
        Devices.GetKey(key).Set(true);
        Stage.Play(0.05f);
        Devices.GetKey(key).Set(false);
        Stage.Step();
    }

    /// <summary>Makes the save slot resume in this scene.</summary>
    static void SaveHere()
    {
        if (GameStateManager.main.currentActData is not { startedVar: not "" } act) return;
        GameStateManager.SetGameVar("none:compass-section", act.actName);
        GameStateManager.SetGameVar(act.startedVar, true);
        GameStateManager.SetGameVar("current-scene-name", Stage.SceneName);
        GameStateManager.Save();
    }

    static void QuitAndResume(string scene)
    {
        Stage.Reset();
        SaveGame.InitSavesFromDisk();
        Stage.Enter("SaveSlotSelection");
        Stage.Play(0.5f);
        SaveSlotSelection.LoadSave(0);
        WaitFor(() => Stage.SceneName == scene, 30);
    }
}
