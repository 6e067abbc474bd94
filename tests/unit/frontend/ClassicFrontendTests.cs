/*
 * Plays the menus as a player would, by gamepad, touch or mouse, and checks the scene, settings,
 * saves and visible texts that result. Tests enter a scene, send input through Press or Touch,
 * which also let the stage play on until animations have passed, and read the screen with Read.
 * Devices, settings and the scene to load are static, so the constructor sets a known start and
 * Dispose restores what tests change.
 */
using Clv;
using Tests.State;
using Walks;

namespace Tests.Frontend;

/// <summary>From the language selection to the title card, in the Classic style.</summary>
public class ClassicFrontendTests : StoryStage
{
    public ClassicFrontendTests()
    {
        // Resets both the device and the game's cursor, so that a pointer left by another test
        // does not rest on a button.
        Devices.Mouse.Position = Cursor.position = default;
        GameSettings.main.epoch = Epoch.Classic;
    }

    public override void Dispose()
    {
        // Runs after each test, also a failed one. Default settings come before
        // ApplyTextSizeSetting, which puts the restored text size into effect, and the base class
        // is disposed last.
        Devices.Gamepad = null;
        Gamepad.Disable();
        Devices.Touches.Clear();
        Touches.Disable();
        Devices.Display.Resize(1280, 720);
        GameSettings.SetDefaultSettings();
        GameSettings.ApplyTextSizeSetting();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Fails at once if the scene can't be entered, then gives it a second to open.
    /// </summary>
    static void Enter(string scene)
    {
        Assert.True(Stage.Enter(scene));
        Stage.Play(1);
    }

    /// <summary>
    /// Presses the buttons one after the other, not together. Each is held for 0.05 s so that a
    /// frame sees it, and the 0.7 s after its release let windows open or close before the next
    /// one. The gamepad is connected on first use.
    /// </summary>
    static void Press(params GamepadButton[] buttons)
    {
        Devices.Gamepad ??= new GamepadState();
        foreach (var button in buttons)
        {
            Devices.Gamepad[button].Set(true);
            Stage.Play(0.05f);
            Devices.Gamepad[button].Set(false);
            Stage.Play(0.7f);
        }
    }

    /// <summary>
    /// Holds one finger down for the given time, then waits as Press does. The same touch number
    /// must be used to lift it.
    /// </summary>
    static void Touch(Vector2 pixel, float seconds)
    {
        Devices.TouchDown(1, pixel);
        Stage.Play(seconds);
        Devices.TouchUp(1);
        Stage.Play(0.7f);
    }

    /// <summary>
    /// Line feeds become spaces, so a phrase is found even where the layout breaks it.
    /// </summary>
    static string Read() => string.Join(" ", ScreenContent.GetTexts()).Replace('\n', ' ');

    /// <summary>Writes a save in which the player character is at the gas station.</summary>
    static void CreateSave(int slot)
    {
        // The slot must be marked as not blank to show its act and scene. Values are set as
        // strings, and Commit comes last to store them.
        var save = SaveGame.slots[slot];
        foreach (var (name, value) in new[] { ("blank", "false"), ("compass-section", "one"), ("save-act-number", "1"), ("save-scene-number", "2"), ("save-scene-name", "GasStation") })
            save.GetGameVar("none:" + name).SetValueFromString(value);
        save.GetGameVar("one:act-one-started").SetValueFromString("true");
        save.Commit();
    }

    [Theory]
    [InlineData("Left", "thai")]
    [InlineData("Left Right", "english")]
    [InlineData("Left Left Right Right Right", "french")]
    public void GamepadCyclesThroughLanguages(string buttons, string expectedLanguage)
    {
        Enter("LanguageSelect");
        // This first press leaves the choice as it is: "Left Right" ends on English again, and two
        // steps left with three right end one further, on French.
        Press(GamepadButton.West);
        Press([.. buttons.Split(' ').Select(Enum.Parse<GamepadButton>), GamepadButton.South]);
        Assert.Equal($"{expectedLanguage} OpeningTitles", $"{GameSettings.main.language} {Stage.SceneName}");
    }

    /// <summary>A tap and a longer press have the same effect, once each.</summary>
    [Theory]
    [InlineData(0.05f)]
    [InlineData(0.3f)]
    public void TouchSelectsLanguageSlotAndAct(float seconds)
    {
        Enter("LanguageSelect");
        // One step from English is French. A longer press that repeated would go past it.
        Touch(ScreenContent.FindText(">").Value, seconds);
        Touch(ScreenContent.FindNode("Play").Value, seconds);
        Assert.Equal("french", GameSettings.main.language);
        Enter("SaveSlotSelection");
        Touch(ScreenContent.FindNode("Slot2").Value, seconds);
        // The labels are looked up by id, because the game is in French by now.
        Touch(ScreenContent.FindText(SaveSlot("start")).Value, seconds);
        Stage.Play(2);
        Assert.Equal("Revidod 2", $"{Stage.SceneName} {GameSettings.main.lastSaveSlot}");
        Stage.Play(2);
        Touch(ScreenContent.FindText(DududurOvod._("action:play")).Value, seconds);
        Stage.Play(3);
        Assert.Equal("TitleScene", Stage.SceneName);

        static string SaveSlot(string id) => Stage.FindAll<SaveSlotSelection>()[0]._(id).body;
    }

    [Fact]
    public void ClearingSlotRequiresConfirmation()
    {
        CreateSave(1);
        // Makes slot 1 the one that the buttons below act on.
        GameSettings.main.lastSaveSlot = 1;
        Enter("SaveSlotSelection");
        Assert.Contains("ACT I, SCENE II", Read());
        // After West, South opens the slot's menu, Down moves to clearing and South asks the
        // question.
        Press(GamepadButton.West, GamepadButton.South, GamepadButton.Down, GamepadButton.South);
        Assert.Contains("cannot be undone", Read());
        // Cancel the question and the menu.
        Press(GamepadButton.East, GamepadButton.East);
        Assert.Contains("ACT I, SCENE II", Read());
        Assert.False(SaveGame.slots[1].GetGameVar("none:blank").ToBoolean());
        // Pressing the button twice must not confirm the question.
        Press(GamepadButton.South, GamepadButton.Down, GamepadButton.South, GamepadButton.South);
        Assert.Contains("ACT I, SCENE II", Read());
        // The menu is still open on the clearing entry: South asks again, and only Down before the
        // second South confirms.
        Press(GamepadButton.South, GamepadButton.Down, GamepadButton.South);
        Assert.Contains("BLANK VIDEOTAPE", Read());
        Assert.True(SaveGame.slots[1].GetGameVar("none:blank").ToBoolean());
        // Clearing a slot writes a blank save; the file stays.
        Assert.True(System.IO.File.Exists(GetPath("save-1.clv")));
    }

    [Fact]
    public void ConfirmedSlotIsLoadedOnce()
    {
        CreateSave(2);
        Enter("SaveSlotSelection");
        // Left moves to slot 2, the first South opens its menu and the second one confirms.
        Press(GamepadButton.West, GamepadButton.Left, GamepadButton.South, GamepadButton.South);
        // The window is closing, and must ignore further input.
        Press(GamepadButton.Left, GamepadButton.South);
        Stage.Play(2);
        // The scene to load is the one written by CreateSave. Slot 2 shows that the late presses
        // chose nothing else.
        Assert.Equal("TitleScene 2 GasStation", $"{Stage.SceneName} {GameSettings.main.lastSaveSlot} {GlobalPersistentState.sceneNameToLoad}");
    }

    [Fact]
    public void RestartingActRequiresConfirmation()
    {
        Begin();
        // The lamp variable stands for progress in the act: it must survive a refused restart and
        // be gone after a confirmed one.
        GameStateManager.ApplyVariableChange("one:act-one-started=true,one:lamp-given=true");
        GlobalPersistentState.saveGame.Commit();
        Enter("Revidod");
        Stage.Play(1);
        Press(GamepadButton.West, GamepadButton.Down, GamepadButton.South);
        Assert.Contains("will be lost", Read());
        // Pressing the button twice must not confirm the question.
        Press(GamepadButton.South);
        Assert.Contains("Continue", Read());
        Assert.True(GameStateManager.CheckCondition("one:lamp-given"));
        // South asks again, Down leaves the preselected refusal and South confirms.
        Press(GamepadButton.South, GamepadButton.Down, GamepadButton.South);
        Stage.Play(3);
        Assert.Equal("TitleScene", Stage.SceneName);
        Assert.False(GameStateManager.CheckCondition("one:lamp-given"));
    }

    [Fact]
    public void SceneWithoutTitleIsLoaded()
    {
        (GlobalPersistentState.sceneNameToLoad, GlobalPersistentState.showTitles) = ("WalkGallery", true);
        Enter("TitleScene");
        Stage.Play(1);
        // Cleared before the assertion, so that a failure does not leave the scene name to later
        // tests.
        GlobalPersistentState.sceneNameToLoad = null;
        Assert.Equal("WalkGallery", Stage.SceneName);
    }

    [Fact]
    public void GamepadSelectsSlotAfterMenuCloses()
    {
        Enter("SaveSlotSelection");
        var window = Stage.FindAll<SaveWindow_Classic>()[0];
        var slot = window.slots[1].node.Position;
        // The slot's position is a fraction of the screen, here 1280 by 720.
        Devices.Mouse.Position = new Vector2(slot.X * 1280, slot.Y * 720);
        // The mouse must also seem to move.
        Devices.Mouse.Delta = Vector2.One;
        // Hovers first, then presses and releases, with time in between for the slot to notice the
        // pointer.
        foreach (bool isDown in (bool[])[false, true, false])
        {
            Devices.Mouse.Left.Set(isDown);
            Stage.Play(0.1f);
        }
        Stage.Play(0.7f);
        Assert.True(window.menuw.visible);
        Press(GamepadButton.West, GamepadButton.East);
        // Once East has closed the menu that the mouse opened, the gamepad needs a selected slot
        // and its hint to go on from.
        Assert.Equal((false, window.slots[1], true), (window.menuw.visible, window.selected, Hint.current.Exists()));
    }

    [Theory]
    [InlineData(1280, 720, "Small")]
    [InlineData(1920, 1080, "Medium")]
    [InlineData(3840, 2160, "Large")]
    [InlineData(720, 1280, "Small")]
    [InlineData(360, 640, "Tiny")]
    public void SaveSlotsFitEveryWindowSize(int width, int height, string size)
    {
        Devices.Display.Resize(width, height);
        // Must follow the resize and precede the scene, which picks its textures as it opens.
        GraphicsManager.PostResolutionChange();
        Enter("SaveSlotSelection");
        var window = Stage.FindAll<SaveWindow_Classic>()[0];
        // The texture's suffix shows the chosen size. Portrait 720 by 1280 gets the same one as
        // landscape 1280 by 720, so width alone does not decide.
        Assert.Equal("SaveSlot_2_" + size, window.slots[2].texture.Name);
        Assert.InRange(window.width, 1, width);
        Assert.InRange(window.height, 1, height);
    }
}
