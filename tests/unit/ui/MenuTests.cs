using Clv;
using Clv.UI;
using Clv.UI.Modern;

namespace Tests.UI;

public class MenuTests : InterfaceStage
{
    static MenuWindow Window => ((UIManager_Modern)UIManager.main).mainMenuWindow;
    static MenuElement Row(string name) => Window.menuPage.elements.Find(element => element.name == name);
    static MainMenu menu => MainMenu.main;

    static void Enter(Form form)
    {
        menu.EnterMenu(form);
        Stage.Play(0.6f);
    }

    static void ClickRow(string name, float x = 0.5f)
    {
        Click(Place(Row(name).node, x, 0.4f));
        Stage.Play(0.6f);
    }

    static void Escape()
    {
        Devices.Keyboard(Key.Escape).Set(true);
        Stage.Step();
        Devices.Keyboard(Key.Escape).Set(false);
        Stage.Play(0.6f);
    }

    [Fact]
    public void EscapeOpensTheMenuAndLeadsBackStepByStep()
    {
        Escape();
        Assert.True(menu.isOpened && GameStateManager.paused && InputManager.main.escaped);
        ClickRow("options");
        ClickRow("audio");
        Assert.Equal("audio", Window.form.name);
        Escape();
        Assert.Equal("options", Window.form.name);
        Escape();
        Escape();
        Assert.False(menu.isOpened || GameStateManager.paused || InputManager.main.escaped);
        Escape();
        Assert.Equal("root", Window.form.name);
    }

    [Fact]
    public void InANarrowWindowRowsBreakInsteadOfLosingTheirEnds()
    {
        GameSettings.main.language = LanguageNames.German;
        LocManager.main.ForceLoadData();
        Devices.Display.Resize(720, 1280);
        Stage.Step();
        foreach (var page in (Form[])[menu.textMenu, menu.audioMenu, menu.videoMenu, menu.controlsMenu, menu.loggingMenu])
        {
            Enter(page);
            float width = Window.panelRect.Width;
            Assert.True(width <= Canvas.Width);
            Assert.All(Window.menuPage.elements, row => Assert.True(row.rectTransform.Size.X <= width + 0.1f, $"{page.name}: {row.name}"));
            // The first layout is already final.
            float height = Window.menuPage.rectTransform.Size.Y;
            Window.menuPage.RefreshLayout();
            Assert.Equal(height, Window.menuPage.rectTransform.Size.Y, 0.1f);
        }
    }

    [Fact]
    public void AnOptionWorksAtOnceAndUndoingBringsItBack()
    {
        GameSettings.main.volume = 0.73f;
        Enter(menu.audioMenu);
        ClickRow("captions");
        Assert.True(GameSettings.main.captions);
        // Drag the slider to its end.
        Point(Place(Row("volume").Find("Slider"), 0.7f));
        Press();
        Point(Place(Row("volume").Find("Slider"), 0.99f));
        Press(false);
        Assert.Equal(1, GameSettings.main.volume);
        menu.EscapeMenu();
        Stage.Play(0.6f);
        Assert.Equal((false, 0.73f), (GameSettings.main.captions, GameSettings.main.volume));

        Enter(menu.audioMenu);
        ClickRow("captions");
        menu.SaveMenu();
        // Load the settings as after a restart.
        GameSettings.main.captions = GameSettings.settingsLoaded = false;
        GameSettings.LoadSettings();
        Assert.True(GameSettings.main.captions);
    }

    [Fact]
    public void WhoMakesTheLettersLargerCanKeepThem()
    {
        Enter(menu.textMenu);
        ModernSettings.mainScale = 2;
        Stage.Play(0.6f);
        float keep = Place(Row("confirm").node, 0.5f, 0.4f).Y, end = (Canvas.Height - Window.panelSize.Y) / 2;
        ModernSettings.mainScale = 1;
        Assert.True(keep > end, $"It stands at {keep}, the window ends at {end}");
    }

    [Theory]
    [InlineData("english", 0.9f, Handedness.Left)]
    [InlineData("english", 0.1f, Handedness.Right)]
    [InlineData("arabic", 0.1f, Handedness.Left)]
    public void AChoiceGoesRoundInReadingOrder(string language, float x, Handedness expected)
    {
        LocManager.main.activeLanguage = LocManager.main.GetLanguageByName(language);
        GameSettings.main.language = language;
        LocManager.main.ForceLoadData();
        Enter(menu.controlsMenu);
        ClickRow("handedness", x);
        Assert.Equal(expected, ModernSettings.handedness);
        ModernSettings.handedness = Handedness.Any;
        GameSettings.main.language = "english";
    }

    [Fact]
    public void TheScreenChangesWhenThePictureIsKept()
    {
        (int, int, bool)? asked = null;
        Devices.Display.Request = (width, height, full) => asked = (width, height, full);
        GameSettings.main.targetFrameRate = 144;
        Enter(menu.videoMenu);
        ClickRow("fullscreen");
        Assert.Null(asked);
        menu.SaveMenu();
        Assert.Equal((1920, 1080, true), asked);
        // A frame rate that is not among the options stays until the player selects another one.
        Assert.Equal(144, GameSettings.main.targetFrameRate);
        Devices.Display.Request = (_, _, _) => { };
    }

    [Fact]
    public void AWindowSizedByHandStaysAsItIs()
    {
        bool asked = false;
        Devices.Display.Request = (_, _, _) => asked = true;
        Devices.Display.Resize(1500, 844);
        Enter(menu.videoMenu);
        menu.SaveMenu();
        Assert.False(asked);
        Devices.Display.Request = (_, _, _) => { };
    }

    [Fact]
    public void UndoingBringsBackTheFrameRateAlsoAfterTheDefaults()
    {
        GameSettings.main.targetFrameRate = 144;
        Enter(menu.videoMenu);
        ClickRow("framerate", 0.9f);
        Assert.Equal(30, Devices.Display.FrameRate);
        ((ActionField)menu.videoMenu.fields.Find(field => field.GetType() == typeof(ActionField))).action();
        Stage.Step();
        Assert.Equal(60, Devices.Display.FrameRate);
        menu.EscapeMenu();
        Assert.Equal((144, 144), (GameSettings.main.targetFrameRate, Devices.Display.FrameRate));
    }

    [Fact]
    public void AnInterruptedChangeOfPagesLeavesTheMenuUsable()
    {
        ModernSettings.preferredLayout = Layout.Compact;
        Enter(menu.rootMenu);
        menu.EnterMenu(menu.optionsMenu);
        Stage.Play(0.05f);
        menu.ClearMenus();
        Stage.Play(0.6f);
        Enter(menu.rootMenu);
        ClickRow("options");
        Assert.Equal("options", Window.form.name);
        ModernSettings.preferredLayout = Layout.Auto;
    }

    [Fact]
    public void AnAnswerIsHeardWhenPointedAtAndCountsOnce()
    {
        int answers = 0;
        UIManager.main.ShowPopup("Really?", new PopupOptions { onConfirm = () => answers++, onCancel = () => { } });
        Stage.Play(0.6f);
        var yes = Place(Stage.All<MenuElementConfirm>()[^1].Find("Center/LeftOption"), 0.9f);
        var sound = AudioManager.main.Get<SoundSource>();
        Assert.False(sound.isPlaying);
        Point(yes);
        Assert.True(sound.isPlaying);
        // An impatient double click.
        Click(yes);
        Click(yes);
        Assert.Equal(1, answers);
    }

    [Fact]
    public void ALongTextIsNeverCutThroughALine()
    {
        UIManager.main.ShowPopup(string.Join('\n', Enumerable.Repeat("One line.", 60)), new PopupOptions());
        Stage.Play(0.6f);
        var window = Stage.All<MenuWindow>().Single(window => window.layer == Layer.Popups);
        var text = window.menuPage.elements[0].Get<SdfText>();
        for (int i = 0; i < 3; i++)
        {
            var seen = window.scrollRect.view.Get<Clipping>().Area;
            float Height(float y) => text.node.PointToWorld(new Vector3(0, y, 0)).Y;
            Assert.DoesNotContain(text.Layout.lines, line => new[] { seen.Y, seen.Top }.Any(edge => Height(line.bottom) < edge - 1 && Height(line.top) > edge + 1));
            window.OnGamepadScroll(-Vector2.UnitY * 0.5f);
            Stage.Play(0.6f);
        }
    }

    [Fact]
    public void APopupHasTheInputWhateverScriptsHaveTaken()
    {
        InputManager.Lock();
        var pad = Devices.Gamepad = new GamepadState();
        pad.leftStick = Vector2.UnitX;
        Stage.Step();
        pad.leftStick = default;
        var popup = UIManager.main.ShowPopup("Really?", new PopupOptions { onConfirm = () => { }, onCancel = () => { } });
        Enter(menu.rootMenu);
        menu.EscapeMenu();
        Stage.Play(0.6f);
        pad[GamepadButton.South].Set(true);
        Stage.Play(0.6f);
        Assert.True(popup.wasConfirmed);
        Assert.True(Gamepad.locked);
        Devices.Gamepad = null;
    }

    [Fact]
    public void SettingsThatCouldNotBeWrittenAreTriedAgain()
    {
        var fader = camera.node.Add<CameraFader>();
        Stage.Step();
        string file = File("settings.clv");
        System.IO.File.Delete(file);
        // A folder of this name prevents writing: new files are first created under that name.
        Directory.CreateDirectory(file + ".next");
        GameSettings.SaveSettings();
        GoOn();
        // Writing still fails, so the popup appears again.
        Assert.True(Layer.IsPresent(Layer.Popups) && fader.suppressed);
        Directory.Delete(file + ".next");
        GoOn();
        Assert.False(Layer.IsPresent(Layer.Popups) || fader.suppressed);
        Assert.Contains("invertMouse", System.IO.File.ReadAllText(file));

        static void GoOn()
        {
            Stage.Play(0.6f);
            Click(Place(Stage.All<MenuElementConfirm>()[^1].Find("Center/LeftOption")));
            Stage.Play(0.6f);
        }
    }

    [Fact]
    public void APopupAsksAboveTheMenuAndWaitsForAValidAnswer()
    {
        Enter(menu.rootMenu);
        bool valid = false;
        var heard = new List<string>();
        var popup = UIManager.main.ShowPopup("Really?", new PopupOptions { validate = () => valid, onConfirm = () => heard.Add("yes"), onCancel = () => heard.Add("no"), onClose = () => heard.Add("gone") });
        Stage.Play(0.6f);
        Assert.True(Layer.IsPresent(Layer.Popups));
        Escape();
        Assert.False(popup.isClosed);
        valid = true;
        Escape();
        Assert.True(popup.isClosed && popup.wasCanceled && menu.isOpened);
        Assert.False(Layer.IsPresent(Layer.Popups));
        Assert.Equal(["no", "no", "gone"], heard);
    }

    [Theory]
    [InlineData(Layout.Regular)]
    [InlineData(Layout.Compact)]
    public void AnOpenMenuFollowsTheShapeOfTheWindow(Layout layout)
    {
        ModernSettings.preferredLayout = layout;
        Devices.Display.Resize(1024, 768);
        Enter(menu.rootMenu);
        _ = Window.Get<WindowPanel>().Bounds;
        Devices.Display.Resize(2560, 1080);
        Stage.Play(0.6f);
        var backdrop = Window.Get<WindowPanel>().Bounds;
        Assert.True(backdrop.Min.X <= 0 && backdrop.Max.X >= Canvas.Width);
        Assert.True(layout == Layout.Regular || Window.panelSize.X >= 0.2f * Canvas.Width);
        ModernSettings.preferredLayout = Layout.Auto;
    }

    [Fact]
    public void SpareHeightGoesToFlexibleRowsByTheirShares()
    {
        SpaceField Space(string name, float share) => new() { name = name, isFlexible = true, getFlexibleHeight = () => share };
        var form = new Form { fields = [Space("a", 1), new TextField { name = "text", getText = () => "One line" }, Space("b", 3)] };
        var page = Window.menuPage;
        page.useFlexibleSpace = true;
        page.SetContainerSize(new(0, 1080));
        page.LoadForm(form);
        page.RefreshLayout();
        float text = page.elements[1].rectTransform.Size.Y;
        Assert.Equal(1080, page.rectTransform.Size.Y, 0.1f);
        Assert.Equal((1080 - text) / 4, page.elements[0].rectTransform.Size.Y, 0.1f);
        Assert.Equal((1080 - text) * 3 / 4, page.elements[2].rectTransform.Size.Y, 0.1f);
    }

    [Fact]
    public void AProgressPopupClosesWhenItIsThere()
    {
        float progress = 0;
        bool complete = false;
        var popup = UIUtility.ShowProgressInfo(() => progress, share => $"{share}", () => complete = true);
        Stage.Play(0.6f);
        progress = 1;
        Stage.Play(0.1f);
        Assert.False(complete);
        Stage.Play(0.5f);
        Assert.True(complete && popup.wasConfirmed && popup.isClosed);
    }

    [Fact]
    public void WavingAProgressPopupAwayCancels()
    {
        bool cancelled = false;
        UIUtility.ShowProgressInfo(() => 0.3f, onCancel: () => cancelled = true, allowDismiss: true);
        Stage.Play(0.6f);
        Escape();
        Assert.True(cancelled);
    }
}
