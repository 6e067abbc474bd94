/*
 * Drives the Classic pause menu and its popup pages through simulated keys, touches and mouse,
 * then checks the screen, the settings and the files on disk. The constructor runs before each
 * test and calls Restart, which drops unsaved settings and enters a scene. From there Open presses
 * Escape and walks through pages by name, FindRow and FindChoice pick visible rows, and Answer
 * confirms or cancels the page. Stage.Step and Stage.Play advance the game, so input has no effect
 * until one of them runs. Settings, devices and brightness are static and outlive a test object,
 * so the order of setup calls matters.
 */
using Clv;
using Clv.UI;
using Tests.State;

namespace Tests.Classic;

/// <summary>The Classic pause menu with the game's own pages, in a scene of the game.</summary>
public class PauseMenuTests : StoryStage
{
    /// <summary>
    /// Looked up anew on each use, because entering a scene replaces the menu. A copy kept in a
    /// variable goes on pointing at the old one.
    /// </summary>
    static VexelMenu Pause => VexelMenu.main;
    static Menu Page => Pause.window.menu;

    public PauseMenuTests()
    {
        // Set before Restart, which resets the settings to their defaults and so needs the default
        // style to be in place.
        GameSettings.DefaultEpoch = Epoch.Classic;
        Restart("english");
    }

    public override void Dispose()
    {
        // Brightness is static, so a value set by one test would otherwise carry over into the
        // next.
        GraphicsManager.brightness = 1;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Starts the game anew. Only what was saved remains.</summary>
    static void Restart(string language = null, string scene = "TabGallery")
    {
        Stage.Reset();
        // The defaults first overwrite unsaved values in memory. Clearing the flag then lets
        // LoadSettings read the stored ones again.
        GameSettings.SetDefaultSettings();
        GameSettings.settingsLoaded = false;
        GameSettings.LoadSettings();
        // Null keeps the stored language. A given language is saved as well, so a later Restart
        // without arguments still starts in it.
        if (language != null)
        {
            GameSettings.main.language = language;
            GameSettings.SaveSettings();
        }
        Assert.True(Stage.Enter(scene));
        Stage.Play(0.5f);
    }

    static void Press(Key key)
    {
        // Held for a single step, so it counts as one press. The half second afterwards gives the
        // menu time to open or change page.
        Devices.GetKey(key).Set(true);
        Stage.Step();
        Devices.GetKey(key).Set(false);
        Stage.Play(0.5f);
    }

    static void Open(params string[] pages)
    {
        // Escape is pressed only while the menu is closed, since on an open menu it goes back a
        // level. Without page names this just opens the menu.
        if (!VexelMenu.paused) Press(Key.Escape);
        foreach (string page in pages)
        {
            Pause.window.Enter(page);
            // Rows are searched among the visible widgets of the current page, so each page needs
            // time to appear before the next lookup.
            Stage.Play(0.7f);
        }
    }

    /// <summary>
    /// Takes the first visible match on the current page and throws if there is none, which fails
    /// the test.
    /// </summary>
    static T FindRow<T>(Func<T, bool> matches) where T : MenuWidget => Page.visibleWidgets.OfType<T>().First(matches);
    /// <summary>
    /// Matches the value shown, not the name of the setting. Once the choice changes, the old text
    /// no longer finds the row.
    /// </summary>
    static MenuEnum FindChoice(string value) => FindRow<MenuEnum>(row => row.label.text == value);

    static void Answer(bool confirms)
    {
        // Works only on a page with a confirm row. The other choice in that row cancels the page.
        var row = FindRow<MenuConfirm>(_ => true);
        if (confirms) row.SelectYea();
        else row.SelectNay();
        Stage.Play(0.7f);
    }

    [Fact]
    public void ChangedToggleSurvivesHelpPage()
    {
        Open("Options", "Controls");
        FindRow<MenuToggle>(row => row.label.Contains("keyboard")).OnSelect();
        Stage.Step();
        // The toggle is still unconfirmed when the help page covers the Controls page. Escape
        // leads back there, and confirming must save the toggled value.
        Pause.ShowControls();
        Stage.Play(1);
        Press(Key.Escape);
        Answer(true);
        Assert.True(GameSettings.main.keyboardAsGamepad);
    }

    [Fact]
    public void InterruptedHelpPageKeepsControlSettings()
    {
        Open("Options", "Controls");
        Pause.ShowControls();
        Stage.Play(0.5f);
        // With the menu unavailable, Escape leaves the help page without going back to Controls,
        // so that page is never confirmed or cancelled.
        GameStateManager.main.isMenuAvailable = false;
        Press(Key.Escape);
        Assert.False(VexelMenu.paused);
        Assert.True(Stage.Enter("TabGallery"));
        Stage.Play(0.5f);
        Open("Options", "Controls");
        // No row was touched, so confirming must write back both settings as they were, despite
        // the visit that was cut short.
        Answer(true);
        Assert.True(GameSettings.main.enableGamepad && GameSettings.main.enableRumble);
    }

    [Fact]
    public void EscapeGoesBackOneLevel()
    {
        Press(Key.Escape);
        Assert.True(VexelMenu.paused && GameStateManager.paused && InputManager.main.escaped);
        // The menu is already open, so this presses no key and only enters the two pages.
        Open("Options", "Text");
        Press(Key.Escape);
        Assert.Equal("Options", Page.name);
        Pause.ShowCredits();
        Stage.Play(0.5f);
        // The credits hide the menu itself, while the game stays paused and input stays escaped
        // until the menu is left for good.
        Assert.False(VexelMenu.paused);
        Assert.True(GameStateManager.paused && InputManager.main.escaped);
        Press(Key.Escape);
        Assert.Equal("Options", Page.name);
        // The first press goes from Options to the root page, the second closes the menu and must
        // release all three flags.
        Press(Key.Escape);
        Press(Key.Escape);
        Assert.False(VexelMenu.paused || GameStateManager.paused || InputManager.main.escaped);
    }

    /// <summary>
    /// Two fingers for 0.3 s open the menu; 0.6 s is too long, and three fingers are too many even
    /// for 0.3 s.
    /// </summary>
    [Theory]
    [InlineData(2, 0.3f, true)]
    [InlineData(2, 0.6f, false)]
    [InlineData(3, 0.3f, false)]
    public void OnlyShortTwoFingerTapOpensMenu(int fingers, float seconds, bool opensMenu)
    {
        for (int finger = 0; finger < fingers; finger++)
        {
            // Fingers land 100 pixels apart, at 400, 500 and 600, one step after another. The
            // first one is therefore down slightly longer than the given time.
            Devices.TouchDown(finger, new Vector2(400 + 100 * finger, 300));
            Stage.Step();
        }
        Stage.Play(seconds);
        for (int finger = 0; finger < fingers; finger++)
        {
            Devices.TouchUp(finger);
            Stage.Step();
        }
        Stage.Play(0.5f);
        Assert.Equal(opensMenu, VexelMenu.paused);
        if (!opensMenu) return;
        Tap(global::Walks.ScreenContent.FindText("Settings").Value);
        Assert.Equal("Options", Page.name);
        // The corner lies outside the rows, so each tap goes back one level: from Options to the
        // root page, then out of the menu.
        Tap(new Vector2(20, 20));
        Tap(new Vector2(20, 20));
        Assert.False(VexelMenu.paused);
    }

    static void Tap(Vector2 pixel)
    {
        // Finger 9 does not collide with fingers 0 to 2 of the tap test. One step between down and
        // up makes the touch a short tap.
        Devices.TouchDown(9, pixel);
        Stage.Step();
        Devices.TouchUp(9);
        Stage.Play(0.5f);
    }

    [Fact]
    public void SceneChangeClosesMenuAndAppliesLanguage()
    {
        Open("Options", "Text");
        // Keeps the menu of the first scene, to check at the end that it was destroyed and not
        // reused.
        var menu = Pause;
        Assert.True(Stage.Enter("SaveSlotSelection"));
        Stage.Play(0.5f);
        Assert.False(VexelMenu.paused || menu.window.visible);
        Press(Key.Escape);
        Assert.Equal("Root", Page.name);
        // Changed only in memory, without saving. Entering the next scene must be enough to build
        // the menu in German.
        GameSettings.main.language = "german";
        Assert.True(Stage.Enter("TabGallery"));
        Open("Options");
        Assert.Equal("EINSTELLUNGEN", FindRow<MenuTitle>(_ => true).text.text);
        Assert.False(menu.Exists());
    }

    [Fact]
    public void NewPopupReplacesOpenPopup()
    {
        PopupWindow.ShowControlsWindow();
        var controls = PopupWindow.popup;
        Stage.Play(0.5f);
        PopupWindow.ShowCreditsWindow();
        Stage.Step();
        // Closes a popup that was already replaced. This must not end the pause that the credits
        // still need.
        controls.Close();
        Assert.False(VexelMenu.paused);
        Assert.True(GameStateManager.paused && InputManager.main.escaped);
        PopupWindow.CloseCurrentPopup();
        // The second call finds the credits already closed and must change nothing. Counting one
        // close twice would leave the layer count below at -1 instead of 0.
        PopupWindow.CloseCurrentPopup();
        Stage.Play(0.5f);
        VexelMenu.paused = false;
        Assert.False(GameStateManager.paused || InputManager.main.escaped);
        Assert.Equal(0, Layer.counts[Array.IndexOf(Layer.layers, Layer.Popups)]);
    }

    [Fact]
    public void TapOnTextClosesPageWithoutButton()
    {
        PopupWindow.ShowPressAnyButtonWindow();
        Stage.Play(1);
        var popup = PopupWindow.popup;
        var text = popup.win.area;
        // Adds half the size to the corner to get the middle of the text, then divides by
        // View.frag to get the pixels that Tap expects.
        Tap((new Vector2(text.node.Position.X, text.node.Position.Y) + text.size / 2) / View.frag);
        Assert.True(popup.closed);
    }

    [Fact]
    public void TapsScrollLongPageToItsEnd()
    {
        // The small window leaves fewer lines visible than the page has, so there is something to
        // scroll.
        Devices.Display.Resize(480, 270);
        Stage.Play(1);
        PopupWindow.ShowControlsWindow();
        Stage.Play(1);
        var page = PopupWindow.popup;
        Assert.Equal(0, page.win.area.scroll);
        // The last scroll position is the line count minus the visible lines: 40 lines in a height
        // of 25 would end at 15.
        for (int taps = 0; page.win.area.scroll < page.win.area.lines.Count - page.win.area.height; taps++)
        {
            // Stops an endless loop if taps do not scroll. Counts 0 to 5 pass, so at most six taps
            // may be needed.
            Assert.InRange(taps, 0, 5);
            Tap(new Vector2(240, 100));
        }
        Assert.False(page.closed);
        Tap(new Vector2(5, 5));
        Assert.True(page.closed);
        Devices.Display.Resize(1280, 720);
    }

    [Fact]
    public void MouseWheelScrollsLongPageBothWays()
    {
        Devices.Display.Resize(480, 270);
        Stage.Play(1);
        PopupWindow.ShowControlsWindow();
        Stage.Play(1);
        var text = PopupWindow.popup.win.area;
        int end = text.lines.Count - text.height;
        // At least 1 proves that the page really scrolls. At most 500 ensures that the 1000
        // notches below overshoot the end, where scrolling must stop.
        Assert.InRange(end, 1, 500);
        Assert.Equal(end, TurnWheel(-1000));
        Assert.Equal(end - 1, TurnWheel(1));
        Assert.Equal(end, TurnWheel(-1));
        Devices.Display.Resize(1280, 720);

        int TurnWheel(int notches)
        {
            // The notches are set for one step and then cleared, so a turn counts once. Negative
            // values scroll towards the end, one line per notch.
            Stage.Play(0.2f);
            Devices.Mouse.Scroll = new Vector2(0, notches);
            Stage.Step();
            Devices.Mouse.Scroll = default;
            return text.scroll;
        }
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    public void ControlsPageFitsWithoutScrollingInEveryLanguage(int width, int height)
    {
        Devices.Display.Resize(width, height);
        var scrollingPages = new List<string>();
        // The names are copied into a new list before the loop, because Restart resets the game on
        // each pass.
        foreach (string language in LocManager.main.languages.FindAll(l => l.visibleToPlayer).ConvertAll(l => l.name))
        {
            Restart(language);
            // Some languages start in the Modern style even when Classic is the default, as Arabic
            // does, and have no Classic page to measure.
            if (GameSettings.main.epoch != Epoch.Classic) continue;
            PopupWindow.ShowControlsWindow();
            Stage.Play(0.5f);
            var area = PopupWindow.popup.win.area;
            // Collected instead of asserted at once, so one run reports all languages that do not
            // fit.
            if (area.lines.Count > area.height) scrollingPages.Add($"{language} has {area.lines.Count} lines and shows {area.height}");
        }
        Devices.Display.Resize(1280, 720);
        Assert.Empty(scrollingPages);
    }

    /// <summary>
    /// The second value lists the keys that confirming the page must change, separated by spaces
    /// and in the order of the settings dictionary.
    /// </summary>
    [Theory]
    [InlineData("Text", "textSpeed textSize captionAutoAdvance")]
    [InlineData("Audio", "volume captions")]
    [InlineData("Video", "brightness vSync downsample")]
    [InlineData("Controls", "enableGamepad keyboardAsGamepad enableRumble")]
    [InlineData("Misc", "logging")]
    public void CancelRevertsAndConfirmSavesEveryRow(string page, string settings)
    {
        Devices.Display.Resize(1920, 1080);
        var initialSettings = GameSettings.GetSettingsDict();
        // Cancelling comes first, so the stored settings still equal the snapshot when the
        // confirming pass begins.
        foreach (bool confirms in (bool[])[false, true])
        {
            Open("Options", page);
            // Changes each toggle and choice on the page except the interface style, because
            // confirming a new style leads to a further question instead of back to Options.
            foreach (var row in Page.visibleWidgets)
                if (row is MenuToggle toggle) toggle.OnSelect();
                else if (row is MenuEnum choice && choice.label.text != "Classic style") choice.SelectNext();
            Stage.Play(0.2f);
            Answer(confirms);
            Assert.Equal("Options", Page.name);
            Restart();
            // Except compares whole key and value pairs, so only changed settings remain. After
            // cancelling there are none and the joined string is empty.
            Assert.Equal(confirms ? settings : "", string.Join(' ', GameSettings.GetSettingsDict().Except(initialSettings).Select(changed => changed.Key)));
        }
    }

    [Fact]
    public void RumbleToggleVibratesBeforeSettingIsConfirmed()
    {
        // Starts switched off, so the first toggle turns rumble on and the second turns it off
        // again.
        GameSettings.main.enableRumble = false;
        Devices.Gamepad = new GamepadState();
        Open("Options", "Controls");
        var rumble = FindRow<MenuToggle>(row => row.blocking.Any(line => line.Contains("Rumble")));
        float ToggleRumble()
        {
            rumble.OnSelect();
            Stage.Play(0.3f);
            return Devices.Gamepad.HighMotor;
        }
        // The motor must still be running 0.3 s after switching on, so the player feels the effect
        // before confirming. The setting itself stays false.
        Assert.InRange(ToggleRumble(), 0.1f, 0.6f);
        Assert.Equal(0, ToggleRumble());
        Assert.False(GameSettings.main.enableRumble);
    }

    [Fact]
    public void ConfirmingAudioPageKeepsUnchangedVolume()
    {
        // An uneven value shows that confirming another row of the page leaves the volume exactly
        // as it was.
        GameSettings.main.volume = 0.73f;
        Open("Options", "Audio");
        FindRow<MenuToggle>(_ => true).OnSelect();
        Answer(true);
        Assert.Equal((true, 0.73f), (GameSettings.main.captions, GameSettings.main.volume));
    }

    [Fact]
    public void TextSizeAppliesAtOnceAndRevertsUnlessConfirmed()
    {
        Open("Options", "Text");
        // "Human" is text size 0, so the next choice is 1 and the previous one is -1.
        FindChoice("Human").SelectNext();
        Stage.Play(0.1f);
        Assert.Equal(1, GameSettings.main.textSize);
        // Escape counts as cancelling here: the size that was already applied goes back to 0 and
        // the menu returns to Options.
        Press(Key.Escape);
        Assert.Equal(0, GameSettings.main.textSize);
        Open("Text");
        FindChoice("Human").SelectPrev();
        FindChoice("Steady").SelectNext();
        Stage.Play(0.1f);
        Answer(true);
        Assert.Equal("Options", Page.name);
        Restart();
        // Both rows must survive the restart, and the stored name "Sudden" must also reach
        // TextSettings as speed 4.
        Assert.Equal((-1, "Sudden", 4), (GameSettings.main.textSize, GameSettings.main.textSpeed, TextSettings.speed));
    }

    [Fact]
    public void CancelledOrUnchangedSettingsKeepTheirValues()
    {
        // The rows cannot show values like these exactly: a brightness of 0.1 appears as "1", and
        // the choice after that gives 0.5. Leaving without confirming must restore 0.1.
        GraphicsManager.brightness = 0.1f;
        GameSettings.main.vSyncCount = 7;
        GameSettings.main.textSize = 5;
        Open("Options", "Text", "Video");
        Assert.Equal("1", FindChoice("1").label.text);
        FindChoice("1").SelectNext();
        Assert.Equal(0.5f, GraphicsManager.brightness);
        Answer(false);
        // Closing a page very quickly changes nothing either.
        Pause.window.Enter("Video");
        while (Page.name != "Video") Stage.Step();
        // Closes the menu on the first step at which Video is the current page, so its rows have
        // had hardly any time to set themselves up.
        VexelMenu.paused = false;
        Assert.Equal((0.1f, 7, 5), (GraphicsManager.brightness, GameSettings.main.vSyncCount, GameSettings.main.textSize));
    }

    [Fact]
    public void InterfaceStyleChangesOnNextStart()
    {
        Open("Options", "Video");
        FindChoice("Classic style").SelectPrev();
        Stage.Play(0.1f);
        // Confirming a changed style does not return to Options but asks again on the Epoch page.
        // Declining there keeps the preference and leads back to Video.
        Answer(true);
        Assert.Equal("Epoch", Page.name);
        Answer(false);
        Assert.Equal(Epoch.Classic, GameSettings.main.PreferredEpoch);
        FindChoice("Classic style").SelectPrev();
        Stage.Play(0.1f);
        // The first answer confirms the Video page, the second the Epoch question. The running
        // game stays Classic until it restarts.
        Answer(true);
        Answer(true);
        Assert.Equal("Options", Page.name);
        Assert.Equal(Epoch.Classic, GameSettings.main.epoch);
        Restart();
        Assert.Equal(Epoch.Modern, GameSettings.main.epoch);
        Assert.False(VexelMenu.main.Exists());
    }

    [Fact]
    public void ResolutionListIncludesCurrentWindowSize()
    {
        var request = Devices.Display.Request;
        (int, int, bool) requested = default;
        // Records the requested size in place of the usual handler, which is put back once the
        // page is confirmed.
        Devices.Display.Request = (width, height, full) => requested = (width, height, full);
        // An unusual window size must get its own entry in the list. The choice before it is
        // 1920×1080 in a window, as the request shows.
        Devices.Display.Resize(1000, 700);
        Open("Options", "Video");
        Assert.Equal("2", GameStateManager.GetGameVar("temp:_menu-resolution").stringValue);
        FindChoice("1000×700").SelectPrev();
        Answer(true);
        Devices.Display.Request = request;
        Assert.Equal((1920, 1080, false), requested);
    }

    [Fact]
    public void MenuTextSizeIsIndependentOfPreviousPage()
    {
        Restart("german");
        Devices.Display.Resize(720, 1280);
        Stage.Step();
        GameSettings.main.textSize = 2;
        // Setting the field alone does not apply the size, so this is called by hand before the
        // menu opens.
        GameSettings.ApplyTextSizeSetting();
        Open("Language");
        var font = Pause.window.text.font;
        // Reaches the same page by way of Video. The font must be the same object as on the direct
        // way, so no text size is carried over from the page before.
        Open("Root", "Video", "Language");
        Assert.Same(font, Pause.window.text.font);
    }

    [Fact]
    public void RestartDemoWithoutDemoOnlyClosesMenu()
    {
        Open();
        Pause.RestartDemo();
        // Long enough for a scene change to happen if one had been started. The scene must stay,
        // with neither input nor actors left blocked.
        Stage.Play(4);
        Assert.Equal("TabGallery", Stage.SceneName);
        Assert.False(VexelMenu.paused || InputManager.main.locked || Actor.suppressAll);
        Open();
        Assert.True(VexelMenu.paused);
    }

    [Fact]
    public void ArabicUsesModernStyleOnly()
    {
        Restart("arabic");
        // The first Restart saved Arabic, so this one starts in it from the beginning. Modern is
        // then in use while the preference for Classic is kept.
        Restart();
        Assert.Equal((Epoch.Modern, Epoch.Classic), (GameSettings.main.epoch, GameSettings.main.PreferredEpoch));
        Assert.False(MainMenu.main.videoMenu.GetField("epoch").getAvailable());
    }

    [Fact]
    public void BothStylesHaveSameTexts()
    {
        var modern = ((string[])["MainMenu", "Popups_Misc", "Credits", "Controls", "Multiplayer"])
            .SelectMany(name => new MessageResource(name, true).messages.Values).DistinctBy(message => message.tid).ToDictionary(message => message.tid, message => message.us);
        var classicTexts = new List<(string tid, string text)>();
        foreach (string name in (string[])["PauseMenu", "SystemPrompts"])
            foreach (var menu in MenuGroupData.Load(Resources.Find<TextAsset>(name)).menus)
                classicTexts.AddRange([(menu.title_tid, menu.title), .. menu.widgets.Select(row => (row.tid, row.text))]);
        classicTexts.AddRange(Resources.Find<TextAsset>("PopupText").Xml.Elements().Select(page => (page.Attribute("tid").Value, LocUtility.GetPage(page.Attribute("name").Value))));
        foreach (var (tid, text) in classicTexts)
            if (tid != "") Assert.Equal(modern.GetValueOrDefault(tid, $"The Modern style has no text \"{tid}\""), text);
    }

    [Fact]
    public void ControlsPageFitsInModernStyle()
    {
        // Saved as well as set, because each Restart in the loop loads the stored settings again.
        GameSettings.main.PreferredEpoch = Epoch.Modern;
        GameSettings.SaveSettings();
        var overflowingLanguages = new List<string>();
        foreach (string language in LocManager.main.languages.FindAll(l => l.visibleToPlayer).ConvertAll(l => l.name))
        {
            Restart(language);
            MainMenu.Popup_Controls();
            Stage.Play(1);
            // Single also fails the test unless exactly one window is on the popup layer.
            if (Stage.FindAll<Clv.UI.Modern.MenuWindow>().Single(window => window.layer == Layer.Popups).overflowIndicator.below.hasOverflow) overflowingLanguages.Add(language);
        }
        Assert.Empty(overflowingLanguages);
    }

    // ---- file errors

    static string GetQuestion() => SystemPopupMenus.popupMenu.window.menu.visibleWidgets.OfType<MenuText>().First().text.text.Replace('\n', ' ');

    /// <summary>
    /// Does for the system prompt what Answer does for the pause menu, which is a different menu
    /// object.
    /// </summary>
    static void ConfirmPrompt()
    {
        SystemPopupMenus.popupMenu.window.menu.visibleWidgets.OfType<MenuConfirm>().First().SelectYea();
        Stage.Play(1);
    }

    [Fact]
    public void DamagedSaveIsRenamedAndOtherSavesAreKept()
    {
        SaveGame.slot_1.WriteGameStateToSaveFile();
        // The element is never closed, so this is not valid XML and loading must fail. Slot 1 was
        // written properly before.
        System.IO.File.WriteAllText(GetPath("save.clv"), "<save>");
        // Without this the saves count as loaded already, and the damaged file would not be read.
        SaveGame.savesLoadedFromDisk = false;
        Restart(scene: "DuvavurozeVavu");
        Stage.Play(1);
        Assert.Contains("could not be loaded", GetQuestion());
        // Escape must not dismiss the prompt: ConfirmPrompt still has to find its confirm row
        // afterwards.
        Press(Key.Escape);
        ConfirmPrompt();
        Stage.Play(1);
        Assert.Equal("OpeningTitles", Stage.SceneName);
        Assert.False(InputManager.main.escaped);
        Assert.Equal("<save>", System.IO.File.ReadAllText(GetPath("save.clv.damaged")));
        Assert.True(System.IO.File.Exists(GetPath("save-1.clv")));
    }

    [Fact]
    public void ModernStyleReportsDamagedSaveInItsOwnPopup()
    {
        GameSettings.main.PreferredEpoch = Epoch.Modern;
        GameSettings.SaveSettings();
        System.IO.File.WriteAllText(GetPath("save.clv"), "<save>");
        SaveGame.savesLoadedFromDisk = false;
        Restart(scene: "DuvavurozeVavu");
        // The Classic prompt must not be created at all, while something on the popup layer shows
        // the Modern one.
        Assert.False(SystemPopupMenus.popupMenu.Exists());
        Assert.True(Layer.IsPresent(Layer.Popups));
    }

    [Fact]
    public void LongSaveFolderPathWraps()
    {
        Environment.SetEnvironmentVariable("CLVDATA", System.IO.Path.Combine(GetPath("somebody-with-a-long-name"), "Documents", "CorvaneLaneVexel"));
        Popups_Misc.BadData_FailedRetry();
        Stage.Play(0.5f);
        var text = SystemPopupMenus.popupMenu.window.menu.visibleWidgets.OfType<MenuText>().First();
        // The upper limit fails if the long path stretches the text instead of breaking into
        // lines, the lower one if it gets squeezed.
        Assert.InRange(text.GetWidth(), 20, 40);
    }

    [Fact]
    public void SceneChangeWaitsUntilSaveSucceeds()
    {
        string blockedFolder = GetPath("full");
        // A file with the name of the save folder stands in the way, so nothing can be saved
        // inside it.
        System.IO.File.WriteAllText(blockedFolder, "");
        Environment.SetEnvironmentVariable("CLVDATA", blockedFolder);
        Pause.QuitToLanguageChange();
        GameSettings.SaveSettings();
        // The first retry happens while the file is still there, so the question must come back.
        // The second pass deletes the file first, and the retry succeeds.
        for (int i = 0; i < 2; i++)
        {
            Stage.Play(3);
            Assert.Contains("Saving failed", GetQuestion());
            // The path may be broken across lines. GetQuestion turns line breaks into spaces, so
            // these and zero-width spaces are removed before comparing.
            Assert.Contains(blockedFolder, GetQuestion().Replace(" ", "").Replace("\u200B", ""));
            Assert.Equal("TabGallery", Stage.SceneName);
            if (i == 1) System.IO.File.Delete(blockedFolder);
            ConfirmPrompt();
        }
        Stage.Play(3);
        Assert.Equal("LanguageSelect", Stage.SceneName);
    }
}
