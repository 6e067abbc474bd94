/*
 * Plays the scenes from the opening titles to the first title card with simulated mouse, touch,
 * keyboard and gamepad input, and compares scene names, menu rows and texts with expected ones. A
 * test first prepares its state (settings, story variables, files or a replaced service), then
 * enters a scene and lets simulated time pass, because windows and scene changes need some of it
 * before they can be inspected. Windows are found by their layer: menus in Layer.Windows,
 * questions in Layer.Popups. The pack service, display size and settings are global, so Dispose
 * puts them back after each test.
 */
using Clv;
using Clv.UI;
using Clv.UI.Modern;
using Tests.State;
using Walks;

namespace Tests.Frontend;

/// <summary>The scenes from the start of the game to the first location.</summary>
public class FrontendTests : StoryStage
{
    // The position from an earlier test could be over a menu.
    public FrontendTests() => Devices.Mouse.Position = Cursor.position = default;

    /// <summary>
    /// xUnit creates an instance for each test case and disposes it afterwards. Without these
    /// resets, the failing pack service, the portrait window or the other epoch would remain for
    /// the next case.
    /// </summary>
    public override void Dispose()
    {
        PackService.Main = new PackService();
        Devices.Display.Resize(1280, 720);
        GameSettings.SetDefaultSettings();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Gives null if the layer has no visible window. Some tests assert exactly that, while the
    /// others use the result directly and so fail if the window is missing.
    /// </summary>
    static MenuWindow FindVisibleWindow(int layer) => Stage.FindAll<MenuWindow>().Find(window => window.layer == layer && window.isVisible);
    /// <summary>
    /// Joins the names in the order of the rows, so that an expected text such as "act action:play
    /// back" checks which three rows exist and also their order.
    /// </summary>
    static string DescribeRows(MenuWindow window) => string.Join(" ", window.menuPage.elements.Select(row => row.formField.name));

    static void Enter(string scene, float seconds)
    {
        // A scene that cannot be entered fails here, before a missing window could hide the cause.
        Assert.True(Stage.Enter(scene));
        Stage.Play(seconds);
    }

    /// <summary>
    /// Play is expected before the act has started. Afterwards, continue is offered only while the
    /// act is unfinished and its saved scene exists: the third case is finished and the fourth
    /// names a scene that cannot be found, so both leave only restart.
    /// </summary>
    [Theory]
    [InlineData("act-one-started=false", "act action:play back")]
    [InlineData("act-one-started=true", "act action:continue action:restart back")]
    [InlineData("act-one-started=true,act-one-finished=true", "act action:restart back")]
    [InlineData("act-one-started=true,current-scene-name=NotBuiltYet", "act action:restart back")]
    public void ActMenuOffersPossibleActions(string variables, string rows)
    {
        Begin();
        GameStateManager.ApplyVariableChange(variables);
        GlobalPersistentState.saveGame.Commit();
        Enter("Revidod", 1);
        Assert.Equal(rows, DescribeRows(FindVisibleWindow(Layer.Windows)));
    }

    [Theory]
    [InlineData("gallery-hours", "two")]
    [InlineData("va-zuzivo-ze-zazi", "one")]
    public void NextAvailableActIsSelectedIfSavedActIsUnavailable(string savedAct, string selectedAct)
    {
        Begin();
        // The same text is an assignment here and a condition at the end, where it holds only if
        // entering the scene has not overwritten the saved value.
        GameStateManager.ApplyVariableChange("none:compass-section=" + savedAct);
        GlobalPersistentState.saveGame.Commit();
        Enter("Revidod", 1);
        Assert.Equal(selectedAct, CompassSection.lastSelected.data.actName);
        Assert.Equal("act action:play back", DescribeRows(FindVisibleWindow(Layer.Windows)));
        // The variable stays as it is, because the act may be available in a later version.
        Assert.True(GameStateManager.CheckCondition("none:compass-section=" + savedAct));
    }

    [Theory]
    [InlineData(Epoch.Modern, false)]
    [InlineData(Epoch.Modern, true)]
    [InlineData(Epoch.Classic, false)]
    [InlineData(Epoch.Classic, true)]
    public void PressOnOtherActChangesMenu(Epoch style, bool withFinger)
    {
        GameSettings.main.epoch = style;
        Enter("Revidod", 1);
        // The pixel comes from the label of the second act, so the test does not depend on the
        // layout of the epoch. It stops here if the label is not found.
        Press(ScreenContent.FindNode("/Dial/Null/Revidod/03_Act2_Name/Letters").Value);
        Assert.Contains("ACT II", ScreenContent.GetTexts());
        // A press beside the dial only closes the menu.
        Press(new Vector2(20, 20));
        Assert.DoesNotContain("ACT II", ScreenContent.GetTexts());
        // Closing the menu has to give back the input as well, or the dial would no longer react.
        Assert.False(InputManager.main.locked);

        // Goes through released, pressed and released for 0.05 seconds each, so that the game sees
        // both changes in separate frames, then waits a second for the menu to open or close.
        void Press(Vector2 pixel)
        {
            Devices.Mouse.Position = pixel;
            Devices.Mouse.Delta = Vector2.One;
            foreach (bool isDown in (bool[])[false, true, false])
            {
                if (!withFinger) Devices.Mouse.Left.Set(isDown);
                else if (isDown) Devices.TouchDown(1, pixel);
                else Devices.TouchUp(1);
                Stage.Play(0.05f);
            }
            Stage.Play(1);
        }
    }

    /// <summary>
    /// Has no pack and answers each download with a request that has already failed, so the error
    /// path runs without a network.
    /// </summary>
    class EmptyStore : PackService
    {
        public override bool IsDownloaded(string pack) => false;
        public override PackRequest Download(string pack) => new() { Status = PackStatus.Failed };
    }

    [Fact]
    public void FailedDownloadReturnsToActSelection()
    {
        Enter("Revidod", 1);
        // Replaced only after the scene has been entered, so that the failure concerns the
        // download for PlayAct and not the scene itself.
        PackService.Main = new EmptyStore();
        DududurOvod.PlayAct();
        Stage.Play(6);
        Assert.Equal("Revidod", Stage.SceneName);
        Assert.False(InputManager.main.locked);
        // These are the rows of an act that has started: the attempt counts as a start even though
        // the download failed.
        Assert.Equal("act action:continue action:restart back", DescribeRows(FindVisibleWindow(Layer.Windows)));
    }

    [Fact]
    public void RetryStartsGameWhenFirstFileCanBeWritten()
    {
        string blockingFile = GetPath("saves");
        // An ordinary file now occupies the path that is about to become the data folder, so no
        // save can be created below it. The variable has to be set before the scene is entered,
        // because saving is tried there.
        System.IO.File.WriteAllText(blockingFile, "");
        Environment.SetEnvironmentVariable("CLVDATA", blockingFile);
        Enter("DuvavurozeVavu", 1);
        // The first confirmation fails again and must bring back the same question after a second.
        // Before the second one the file is deleted, so saving works, and 4 seconds leave time for
        // the next scene.
        for (int i = 0; i < 2; i++)
        {
            Assert.Contains("Saving failed", GetQuestion());
            // The second retry succeeds.
            if (i == 1) System.IO.File.Delete(blockingFile);
            FindVisibleWindow(Layer.Popups).form.onConfirm();
            Stage.Play(i == 0 ? 1 : 4);
        }
        Assert.Equal("LanguageSelect", Stage.SceneName);
    }

    [Fact]
    public void DamagedSaveIsReportedOnce()
    {
        System.IO.File.WriteAllText(GetPath("save.clv"), "<save>");
        // The element in the save is not closed, so it cannot be read as XML. The folder occupies
        // the name save.clv.damaged, so no file can be stored under it either, and the player must
        // still get the message and be able to go on.
        Directory.CreateDirectory(GetPath("save.clv.damaged"));
        Enter("DuvavurozeVavu", 1);
        Assert.Contains("could not be loaded", GetQuestion());
        FindVisibleWindow(Layer.Popups).form.onConfirm();
        Stage.Play(1);
        // One confirmation is enough to reach the next scene, which shows that the message does
        // not come a second time.
        Assert.Equal("LanguageSelect", Stage.SceneName);
    }

    /// <summary>
    /// Relies on the message being the first field of the popup form. The cast fails if another
    /// kind of field is put before it.
    /// </summary>
    static string GetQuestion() => ((TextField)FindVisibleWindow(Layer.Popups).form.fields[0]).getText();

    [Fact]
    public void InvalidSceneNumberDoesNotStopTravel()
    {
        Begin();
        // One number is not whole and the other is empty, so neither can be read as an integer.
        // Travelling has to arrive regardless.
        GameStateManager.ApplyVariableChange("scene-number=12.5,act-number=");
        GlobalPersistentState.saveGame.Commit();
        SceneChangeManager.TravelToScene("GasStation", noincrement: true);
        Stage.Play(30);
        Assert.Equal("GasStation", Stage.SceneName);
    }

    [Fact]
    public void FailedClearingOfSlotCanBeRetried()
    {
        Enter("SaveSlotSelection", 0.5f);
        var slots = Stage.FindAll<SaveSlotSelection>()[0];
        // Slot 1 is made to look used, and its metadata is set again so that the open scene knows
        // of it before the slot is cleared.
        SaveGame.slots[1].GetGameVar("none:blank").SetValueFromString("false");
        slots.SetSaveMetadata(SaveGame.slots[1], 1);
        // A folder with this name prevents a file of the same name from being written, which makes
        // the saving of the cleared slot fail.
        string blockingFolder = GetPath("save-1.clv.next");
        Directory.CreateDirectory(blockingFolder);
        slots.ClearSave(1);
        Stage.Play(0.5f);
        // The slot already counts as empty although its file could not be written. The popup then
        // only has to repeat the writing, which can succeed once the folder is gone.
        Assert.False(slots.haveSave[1]);
        Directory.Delete(blockingFolder);
        FindVisibleWindow(Layer.Popups).form.onConfirm();
        Stage.Play(0.5f);
        Assert.True(System.IO.File.Exists(GetPath("save-1.clv")));
        Assert.Null(FindVisibleWindow(Layer.Popups));
    }

    [Fact]
    public void GamepadLeadsFromStartToFirstTitleCard()
    {
        var pad = Devices.Gamepad = new GamepadState();
        Press(GamepadButton.West);
        Enter("DuvavurozeVavu", 1);
        // Three steps to the left and one back to the right end two steps left of the start, which
        // also checks that Right undoes a Left.
        Press(GamepadButton.Left, GamepadButton.Left, GamepadButton.Left, GamepadButton.Right, GamepadButton.South);
        Assert.Equal("thai", GameSettings.main.language);
        Stage.Play(2);
        Press(GamepadButton.South);
        Stage.Play(2);
        Press(GamepadButton.Right, GamepadButton.Down, GamepadButton.South);
        Assert.Equal("Revidod 1", $"{Stage.SceneName} {GameSettings.main.lastSaveSlot}");
        Stage.Play(1);
        Press(GamepadButton.Down, GamepadButton.South);
        Assert.Equal("Revidod", Stage.SceneName);
        // The last press chose the row that closes the menu. The next South therefore opens it
        // again, and the one after that starts the act.
        Assert.Null(FindVisibleWindow(Layer.Windows));
        Press(GamepadButton.South);
        Press(GamepadButton.South);
        Stage.Play(3);
        Assert.Equal("TitleScene", Stage.SceneName);
        Devices.Gamepad = null;
        Gamepad.Disable();

        void Press(params GamepadButton[] buttons)
        {
            foreach (var button in buttons)
            {
                pad[button].Set(true);
                Stage.Play(0.05f);
                pad[button].Set(false);
                // After a shorter pause, a press could be the second one of a double click, which does not count in a new window.
                Stage.Play(0.5f);
            }
        }
    }

    [Fact]
    public void AnyKeyShortensOpeningTitles()
    {
        Enter("OpeningTitles", 1);
        // The key stays down while the titles play on, and 3 seconds after their start the next
        // scene must have been reached.
        Devices.GetKey(Key.A).Set(true);
        Stage.Play(2);
        Devices.GetKey(Key.A).Set(false);
        Assert.Equal("SaveSlotSelection", Stage.SceneName);
    }

    [Fact]
    public void TitleFitsPortraitWindow()
    {
        Devices.Display.Resize(720, 1280);
        Enter("OpeningTitles", 1);
        foreach (var text in ClvTitle.main.node.GetAllInChildren<SdfText>())
        {
            // The bounds are local to each text, so they are converted before the comparison. Only
            // the horizontal position matters, as a portrait window is short of width.
            Assert.InRange(text.node.PointToWorld(new Vector3(text.DrawnBounds.Min, 0)).X, 0, Canvas.Width);
            Assert.InRange(text.node.PointToWorld(new Vector3(text.DrawnBounds.Max, 0)).X, 0, Canvas.Width);
        }
    }
}
