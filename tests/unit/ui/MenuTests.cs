/*
 * Drives the settings menu and popups as a player would, with clicks, drags, Escape and a gamepad,
 * and checks pages, saved values and layout. A test usually enters a form, clicks rows found by
 * name and then saves or escapes. Page changes and popups take time, so the helpers play 0.6
 * seconds before the next step reads or clicks anything. Settings and display callbacks are
 * static; several tests therefore restore them at their end.
 */
using Clv;
using Clv.UI;
using Clv.UI.Modern;

namespace Tests.UI;

public class MenuTests : InterfaceStage
{
    static MenuWindow Window => ((UIManager_Modern)UIManager.main).mainMenuWindow;
    static MenuElement FindRow(string name) => Window.menuPage.elements.Find(element => element.name == name);
    static MainMenu Menu => MainMenu.main;

    /// <summary>
    /// Opens the form directly, without the clicks that lead to it, and waits until the page change
    /// is over. Calling Menu.EnterMenu alone leaves the change in progress.
    /// </summary>
    static void Enter(Form form)
    {
        Menu.EnterMenu(form);
        Stage.Play(0.6f);
    }

    /// <summary>
    /// The x fraction chooses the half of the row, which matters for option rows: one side selects
    /// the previous option and the other the next.
    /// </summary>
    static void ClickRow(string name, float x = 0.5f)
    {
        Click(GetPointOn(FindRow(name).node, x, 0.4f));
        Stage.Play(0.6f);
    }

    /// <summary>
    /// Press and release fall into different frames, so the key is seen as down for one frame and a
    /// later call counts as a new press.
    /// </summary>
    static void Escape()
    {
        Devices.GetKey(Key.Escape).Set(true);
        Stage.Step();
        Devices.GetKey(Key.Escape).Set(false);
        Stage.Play(0.6f);
    }

    /// <summary>
    /// Escape first opens the menu, and from "audio" it goes to "options", then to the root page,
    /// then closes. The last Escape opens it again at "root", which shows that the earlier path was
    /// forgotten.
    /// </summary>
    [Fact]
    public void EscapeOpensMenuAndGoesBackPageByPage()
    {
        Escape();
        Assert.True(Menu.isOpened && GameStateManager.paused && InputManager.main.escaped);
        ClickRow("options");
        ClickRow("audio");
        Assert.Equal("audio", Window.form.name);
        Escape();
        Assert.Equal("options", Window.form.name);
        Escape();
        Escape();
        Assert.False(Menu.isOpened || GameStateManager.paused || InputManager.main.escaped);
        Escape();
        Assert.Equal("root", Window.form.name);
    }

    [Fact]
    public void RowsWrapInNarrowWindow()
    {
        GameSettings.main.language = LanguageNames.German;
        // Changing the language setting does not replace texts that are already loaded, so they
        // are loaded again before the pages are built.
        LocManager.main.ForceLoadData();
        Devices.Display.Resize(720, 1280);
        Stage.Step();
        foreach (var page in (Form[])[Menu.textMenu, Menu.audioMenu, Menu.videoMenu, Menu.controlsMenu, Menu.loggingMenu])
        {
            Enter(page);
            float width = Window.panelRect.Width;
            Assert.True(width <= Canvas.Width);
            Assert.All(Window.menuPage.elements, row => Assert.True(row.rectTransform.Size.X <= width + 0.1f, $"{page.name}: {row.name}"));
            // The first layout is already final.
            float height = Window.menuPage.rectTransform.Size.Y;
            // A second layout pass must give the same height. A difference would mean that the
            // first pass used sizes, such as those of wrapped text, that were not settled yet.
            Window.menuPage.RefreshLayout();
            Assert.Equal(height, Window.menuPage.rectTransform.Size.Y, 0.1f);
        }
    }

    /// <summary>
    /// Both ways out of a page are covered. EscapeMenu brings back captions and the volume of 0.73
    /// although both changes were already live; SaveMenu keeps the change, which is then read back
    /// from storage.
    /// </summary>
    [Fact]
    public void OptionAppliesAtOnceAndCancelRestoresPreviousValue()
    {
        GameSettings.main.volume = 0.73f;
        Enter(Menu.audioMenu);
        ClickRow("captions");
        Assert.True(GameSettings.main.captions);
        // Drag the slider to its end.
        MoveMouseTo(GetPointOn(FindRow("volume").Find("Slider"), 0.7f));
        Press();
        // The button is still down, so this move drags the handle. The release at 0.99 of the
        // slider's width must give exactly 1, so the end can be reached without hitting the last
        // pixel.
        MoveMouseTo(GetPointOn(FindRow("volume").Find("Slider"), 0.99f));
        Press(false);
        Assert.Equal(1, GameSettings.main.volume);
        Menu.EscapeMenu();
        Stage.Play(0.6f);
        Assert.Equal((false, 0.73f), (GameSettings.main.captions, GameSettings.main.volume));

        Enter(Menu.audioMenu);
        ClickRow("captions");
        Menu.SaveMenu();
        // Load the settings as after a restart.
        GameSettings.main.captions = GameSettings.settingsLoaded = false;
        // Captions were set to false just before, so a true value afterwards can only come from
        // the saved settings.
        GameSettings.LoadSettings();
        Assert.True(GameSettings.main.captions);
    }

    [Fact]
    public void ConfirmButtonStaysVisibleWhenTextGrows()
    {
        Enter(Menu.textMenu);
        ModernSettings.mainScale = 2;
        Stage.Play(0.6f);
        // The panel is centred vertically, so its lower edge is half of the height left over: on a
        // canvas of 1080 a panel of 800 ends at 140. Both values are read before the scale goes
        // back to 1, and the assertion comes after that, so a failure does not leave the large
        // scale behind.
        float confirmY = GetPointOn(FindRow("confirm").node, 0.5f, 0.4f).Y, windowBottom = (Canvas.Height - Window.panelSize.Y) / 2;
        ModernSettings.mainScale = 1;
        Assert.True(confirmY > windowBottom, $"The button is at {confirmY}, the window ends at {windowBottom}");
    }

    /// <summary>
    /// In English the right part of the row (0.9) selects the next option, Left, and the left part
    /// (0.1) wraps back to the last one, Right. Arabic reads from right to left, so there 0.1 is
    /// the side of the next option.
    /// </summary>
    [Theory]
    [InlineData("english", 0.9f, Handedness.Left)]
    [InlineData("english", 0.1f, Handedness.Right)]
    [InlineData("arabic", 0.1f, Handedness.Left)]
    public void RowHalvesSelectPreviousAndNextOptionInReadingOrder(string language, float x, Handedness expected)
    {
        GameSettings.main.language = language;
        LocManager.main.ForceLoadData();
        Enter(Menu.controlsMenu);
        ClickRow("handedness", x);
        Assert.Equal(expected, ModernSettings.handedness);
        ModernSettings.handedness = Handedness.Any;
        GameSettings.main.language = "english";
    }

    /// <summary>
    /// The nullable tuple tells "no request yet" from any requested mode. Clicking the row must
    /// leave it null; only SaveMenu asks for 1920 by 1080, the size set by the base constructor, in
    /// fullscreen.
    /// </summary>
    [Fact]
    public void FullscreenChangesOnlyWhenSettingsAreSaved()
    {
        (int, int, bool)? requested = null;
        Devices.Display.Request = (width, height, full) => requested = (width, height, full);
        GameSettings.main.targetFrameRate = 144;
        Enter(Menu.videoMenu);
        ClickRow("fullscreen");
        Assert.Null(requested);
        Menu.SaveMenu();
        Assert.Equal((1920, 1080, true), requested);
        // A frame rate that is not among the options stays until the player selects another one.
        Assert.Equal(144, GameSettings.main.targetFrameRate);
        Devices.Display.Request = (_, _, _) => { };
    }

    /// <summary>
    /// The window has a size the player chose by dragging. Saving without touching a video option
    /// must not ask for a display mode, which would undo that size.
    /// </summary>
    [Fact]
    public void SavingVideoSettingsKeepsManualWindowSize()
    {
        bool isRequested = false;
        Devices.Display.Request = (_, _, _) => isRequested = true;
        Devices.Display.Resize(1500, 844);
        Enter(Menu.videoMenu);
        Menu.SaveMenu();
        Assert.False(isRequested);
        Devices.Display.Request = (_, _, _) => { };
    }

    /// <summary>
    /// Runs the page's first action field directly instead of clicking its row. The comparison is
    /// for the exact type, so fields of derived types are passed over; a page without such a field
    /// fails here with a null reference.
    /// </summary>
    static void ResetToDefaults(Form page)
    {
        ((ActionField)page.fields.Find(field => field.GetType() == typeof(ActionField))).action();
        Stage.Step();
    }

    [Fact]
    public void ResetToDefaultsRestoresVolume()
    {
        // Read before the value is changed, so the test does not depend on what the default is.
        float defaultVolume = GameSettings.main.volume;
        GameSettings.main.volume = 0.2f;
        Enter(Menu.audioMenu);
        ResetToDefaults(Menu.audioMenu);
        Assert.Equal(defaultVolume, GameSettings.main.volume);
    }

    /// <summary>
    /// The frame rate passes through 144, 30 by the click, 60 by the reset and 144 again by the
    /// cancel. Cancel must go back to the value from before the page was entered, not to the
    /// defaults, and must also reach the display.
    /// </summary>
    [Fact]
    public void CancelRestoresFrameRateAfterResetToDefaults()
    {
        GameSettings.main.targetFrameRate = 144;
        Enter(Menu.videoMenu);
        ClickRow("framerate", 0.9f);
        Assert.Equal(30, Devices.Display.FrameRate);
        ResetToDefaults(Menu.videoMenu);
        Assert.Equal(60, Devices.Display.FrameRate);
        Menu.EscapeMenu();
        Assert.Equal((144, 144), (GameSettings.main.targetFrameRate, Devices.Display.FrameRate));
    }

    [Fact]
    public void MenuWorksAfterInterruptedPageChange()
    {
        ModernSettings.preferredLayout = Layout.Compact;
        Enter(Menu.rootMenu);
        Menu.EnterMenu(Menu.optionsMenu);
        // Much shorter than the 0.6 seconds a change is given elsewhere, so ClearMenus interrupts
        // it halfway. Anything left over from that change would spoil the next visit.
        Stage.Play(0.05f);
        Menu.ClearMenus();
        Stage.Play(0.6f);
        Enter(Menu.rootMenu);
        ClickRow("options");
        Assert.Equal("options", Window.form.name);
        ModernSettings.preferredLayout = Layout.Auto;
    }

    [Fact]
    public void HoverPlaysSoundAndDoubleClickConfirmsOnce()
    {
        int confirmations = 0;
        UIManager.main.ShowPopup("Really?", new PopupOptions { onConfirm = () => confirmations++, onCancel = () => { } });
        Stage.Play(0.6f);
        // The last confirm element found is taken to be the popup's. The position is stored once,
        // because the second click must hit the same point even when the popup is already closing.
        var confirmPosition = GetPointOn(Stage.FindAll<MenuElementConfirm>()[^1].Find("Center/LeftOption"), 0.9f);
        var sound = AudioManager.main.Get<SoundSource>();
        Assert.False(sound.IsPlaying);
        MoveMouseTo(confirmPosition);
        Assert.True(sound.IsPlaying);
        // An impatient double click.
        Click(confirmPosition);
        Click(confirmPosition);
        Assert.Equal(1, confirmations);
    }

    /// <summary>
    /// Sixty lines are meant to overflow the popup so that it scrolls. At the start and after each
    /// of two scroll steps, neither edge of the visible area may cut through a line.
    /// </summary>
    [Fact]
    public void LongTextIsNeverClippedWithinLine()
    {
        UIManager.main.ShowPopup(string.Join('\n', Enumerable.Repeat("One line.", 60)), new PopupOptions());
        Stage.Play(0.6f);
        var window = Stage.FindAll<MenuWindow>().Single(window => window.layer == Layer.Popups);
        var text = window.menuPage.elements[0].Get<SdfText>();
        for (int i = 0; i < 3; i++)
        {
            var visibleArea = window.scrollRect.view.Get<Clipping>().Area;
            // Line positions are relative to the text node, which moves while scrolling, so they
            // are converted anew for each check.
            float ToCanvasY(float y) => text.node.PointToWorld(new Vector3(0, y, 0)).Y;
            // A line is cut if an edge lies more than one unit inside it: with an edge at 300, a
            // line from 290 to 320 is cut, but one from 300 to 330 only touches it.
            Assert.DoesNotContain(text.Layout.Lines, line => new[] { visibleArea.Y, visibleArea.Top }.Any(edge => ToCanvasY(line.bottom) < edge - 1 && ToCanvasY(line.top) > edge + 1));
            window.OnGamepadScroll(-Vector2.UnitY * 0.5f);
            Stage.Play(0.6f);
        }
    }

    /// <summary>
    /// A popup must accept the gamepad even though a script holds the input lock. Opening and
    /// leaving the menu while the popup is shown must not disturb this, and the lock must still be
    /// held after the popup is confirmed.
    /// </summary>
    [Fact]
    public void PopupReceivesInputWhileScriptLocksIt()
    {
        InputManager.Lock();
        var pad = Devices.Gamepad = new GamepadState();
        pad.LeftStick = Vector2.UnitX;
        Stage.Step();
        pad.LeftStick = default;
        var popup = UIManager.main.ShowPopup("Really?", new PopupOptions { onConfirm = () => { }, onCancel = () => { } });
        Enter(Menu.rootMenu);
        Menu.EscapeMenu();
        Stage.Play(0.6f);
        pad[GamepadButton.South].Set(true);
        Stage.Play(0.6f);
        Assert.True(popup.wasConfirmed);
        Assert.True(Gamepad.locked);
        // The gamepad is static state and would otherwise be present in the next test.
        Devices.Gamepad = null;
    }

    /// <summary>
    /// The first save fails and shows a popup. Confirming it tries again: while the folder blocks
    /// writing, a popup returns; once the folder is gone, the file is written, the popup closes and
    /// the fader is released.
    /// </summary>
    [Fact]
    public void FailedSettingsWriteCanBeRetried()
    {
        var fader = camera.node.Add<CameraFader>();
        Stage.Step();
        string file = GetPath("settings.clv");
        // Without the old file, the text read at the end can only come from the successful retry.
        System.IO.File.Delete(file);
        // A folder of this name prevents writing: new files are first created under that name.
        Directory.CreateDirectory(file + ".next");
        GameSettings.SaveSettings();
        ConfirmPopup();
        // Writing still fails, so the popup appears again.
        Assert.True(Layer.IsPresent(Layer.Popups) && fader.suppressed);
        Directory.Delete(file + ".next");
        ConfirmPopup();
        Assert.False(Layer.IsPresent(Layer.Popups) || fader.suppressed);
        Assert.Contains("invertMouse", System.IO.File.ReadAllText(file));

        static void ConfirmPopup()
        {
            // Waits for the popup to open before clicking, and afterwards long enough for it to
            // close or for a new one to appear.
            Stage.Play(0.6f);
            Click(GetPointOn(Stage.FindAll<MenuElementConfirm>()[^1].Find("Center/LeftOption")));
            Stage.Play(0.6f);
        }
    }

    /// <summary>
    /// Escape calls onCancel even when validate refuses, but the popup then stays open and onClose
    /// is not called. The two presses therefore record "no", then "no" and "gone". The menu below
    /// must stay open both times.
    /// </summary>
    [Fact]
    public void PopupOverMenuClosesOnlyWhenValid()
    {
        Enter(Menu.rootMenu);
        bool isValid = false;
        var calls = new List<string>();
        var popup = UIManager.main.ShowPopup("Really?", new PopupOptions { validate = () => isValid, onConfirm = () => calls.Add("yes"), onCancel = () => calls.Add("no"), onClose = () => calls.Add("gone") });
        Stage.Play(0.6f);
        Assert.True(Layer.IsPresent(Layer.Popups));
        Escape();
        Assert.False(popup.isClosed);
        isValid = true;
        Escape();
        Assert.True(popup.isClosed && popup.wasCanceled && Menu.isOpened);
        Assert.False(Layer.IsPresent(Layer.Popups));
        Assert.Equal(["no", "no", "gone"], calls);
    }

    [Theory]
    [InlineData(Layout.Regular)]
    [InlineData(Layout.Compact)]
    public void OpenMenuAdaptsToResizedDisplay(Layout layout)
    {
        ModernSettings.preferredLayout = layout;
        Devices.Display.Resize(1024, 768);
        Enter(Menu.rootMenu);
        // Reading the bounds at the first size makes the panel compute them once, so bounds kept
        // from then would fail the check after the resize.
        _ = Window.Get<WindowPanel>().Bounds;
        Devices.Display.Resize(2560, 1080);
        Stage.Play(0.6f);
        var backdrop = Window.Get<WindowPanel>().Bounds;
        Assert.True(backdrop.Min.X <= 0 && backdrop.Max.X >= Canvas.Width);
        // The minimum width of a fifth of the canvas is checked only for the compact layout.
        Assert.True(layout == Layout.Regular || Window.panelSize.X >= 0.2f * Canvas.Width);
        ModernSettings.preferredLayout = Layout.Auto;
    }

    /// <summary>
    /// The spaces divide what the text leaves over in the ratio 1 to 3. With a text row of 40 the
    /// rest is 1040, so "a" gets 260 and "b" gets 780.
    /// </summary>
    [Fact]
    public void FlexibleSpacesShareExtraHeightByWeight()
    {
        SpaceField CreateSpace(string name, float weight) => new() { name = name, isFlexible = true, getFlexibleHeight = () => weight };
        var form = new Form { fields = [CreateSpace("a", 1), new TextField { name = "text", getText = () => "One line" }, CreateSpace("b", 3)] };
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

    /// <summary>
    /// Completion is not reported at once: 0.1 seconds after progress reaches 1 the callback has
    /// not run, and after another 0.5 seconds it has, with the popup confirmed and closed.
    /// </summary>
    [Fact]
    public void ProgressPopupClosesWhenComplete()
    {
        float progress = 0;
        bool isComplete = false;
        var popup = UIUtility.ShowProgressInfo(() => progress, value => $"{value}", () => isComplete = true);
        Stage.Play(0.6f);
        progress = 1;
        Stage.Play(0.1f);
        Assert.False(isComplete);
        Stage.Play(0.5f);
        Assert.True(isComplete && popup.wasConfirmed && popup.isClosed);
    }

    [Fact]
    public void DismissingProgressPopupCancels()
    {
        bool isCancelled = false;
        // Progress stays at 0.3, so the popup cannot complete by itself and only Escape can end
        // it.
        UIUtility.ShowProgressInfo(() => 0.3f, onCancel: () => isCancelled = true, allowDismiss: true);
        Stage.Play(0.6f);
        Escape();
        Assert.True(isCancelled);
    }
}
