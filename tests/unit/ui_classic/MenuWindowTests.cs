/*
 * Drives the classic menu window through a small menu definition with simulated mouse, touch and
 * gamepad. Strings in the definition that start with "|" call methods of Provider, which writes
 * each call to a static list. A test enters a menu, lets time pass with Wait, acts on a row, and
 * compares the text from TakeCalls with the calls it expects. TakeCalls also empties the list, so
 * it is often called just to discard what opening the menu recorded.
 */
using Clv;
using MenuWindow = Clv.UI.Classic.MenuWindow;

namespace Tests.UI;

public class MenuWindowTests : ConversationStage
{
    /// <summary>
    /// After "|" comes the method and after the colon its argument, so "|Say:top" calls Say("top").
    /// An update passes the row's new value as a further argument: "|Keep:size" with 0 records
    /// "size=0". Blocking entries are script commands, with [INDEX] replaced by the chosen option.
    /// The comments and the "//" inside a text check that comments are removed without damaging
    /// strings.
    /// </summary>
    const string Definition = """
        /* Two pages
           and two questions. */
        { "name": "Menus", "menus": [ // "//" in a text stays: "see http://x"
          { "name": "Top", "title": "Top", "enter": ["|Say:top", "Menu Set temp:page top"], "exit": ["|Say:-top"], "widgets": [
            { "type": "Enum", "options": ["|Sizes"], "initial": "|Size", "update": "|Keep:size", "blocking": ["Menu Set temp:size [INDEX]"] },
            { "type": "Text", "text": "see http://x" },
            { "type": "Toggle", "text": "Sound", "initial": "true", "update": "|Keep:sound", "delayed": true },
            { "type": "Toggle", "text": "Lamp", "update": "|Keep:lamp", "locked": "|Locked" },
            { "type": "Button", "text": "Gone", "condition": "temp:shown" },
            { "type": "Button", "text": "Next", "update": "|Say:next", "blocking": ["[m] Enter Page"] } ] },
          { "name": "Page", "parent": "Top", "close": true, "enter": ["|Say:page"], "exit": ["|Say:-page"], "widgets": [ { } ] },
          { "name": "Ask", "parent": "Top", "playerCanDismiss": false, "widgets": [
            { "type": "Confirm", "options": ["stay", "go"], "update": "|Keep:stay", "blocking": ["Menu Set temp:a 1; Menu Set temp:b 1", "[m] Exit"] } ] },
          { "name": "Erase", "parent": "Top", "widgets": [
            { "type": "Text", "text": "Everything?", "wrapText": true },
            { "type": "Button", "text": "All of it", "update": "|Say:erased" } ] } ] }
        """;

    readonly GamepadState pad = new();
    /// <summary>
    /// Static, because the nested Provider has no reference to the test instance. The values
    /// therefore outlive a test, and the constructor resets them.
    /// </summary>
    static readonly List<string> calls = [];
    static string size = "1", locked = "false";
    MenuWindow window;

    class Provider : VexelBehavior
    {
        /// <summary>
        /// Registration happens when the component is created, so the window must already be on the
        /// same node.
        /// </summary>
        protected override void Create() => Get<MenuWindow>().Register(this);
        [Menu.Method] public void Say(string what) => calls.Add(what);
        [Menu.Method] public void Keep(string name, string value) => calls.Add($"{name}={value}");
        [Menu.Method] public static string[] Sizes() => ["Bug", "Cat", "Human"];
        [Menu.Method] public string Size() => size;
        [Menu.Method] public string Locked() => locked;
        /// <summary>
        /// Public but without the attribute, so that InvalidReferencesAreRejected can show that the
        /// attribute decides what a menu may call.
        /// </summary>
        public void Unmarked() { }
    }

    public MenuWindowTests()
    {
        calls.Clear();
        (size, locked) = ("1", "false");
        Devices.ReleaseAll();
        BeginConversation(addComponents: () =>
        {
            Stage.Nodes[^1].Add<InputManager>();
            Stage.Nodes[^1].Add<ScreenManager>();
            new Node("Camera") { tag = "MainCamera" }.Add<Camera>();
        });
        window = Open("Menu");
        Stage.Step();
    }

    public override void Dispose()
    {
        // Gamepad mode and game variables are not bound to this instance. "temp:shown" has to be
        // reset because a leftover "true" would show the hidden button and change the rows in the
        // next test.
        Devices.Gamepad = null;
        if (Gamepad.enabled) Gamepad.Disable();
        GameStateManager.SetGameVar("temp:shown", "false");
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    static MenuWindow Open(string name)
    {
        var window = Templates.Create("MenuWindow").Get<MenuWindow>();
        window.node.name = name;
        // The data must be set before Load reads it, and the provider is added last because it
        // registers with the window.
        window.data = new TextAsset("Trial", Definition);
        window.Load();
        window.node.Add<Provider>();
        return window;
    }

    static string TakeCalls()
    {
        string all = string.Join(" ", calls);
        calls.Clear();
        return all;
    }

    static void Wait(float seconds = 0.5f) => Stage.Play(seconds);

    /// <summary>
    /// Searches the menu now shown by the first window and takes the first row whose name ends like
    /// this, so a bare "Button" is exact only in a menu with one button. First throws if there is
    /// no such row.
    /// </summary>
    MenuWidget FindRow(string name) => window.menu.widgets.First(row => row.node.name.EndsWith(name));

    void Press(GamepadButton button)
    {
        Devices.Gamepad = pad;
        // Pressing and releasing each get a step of their own; without a step in between the press
        // would go unseen.
        pad[button].Set(true);
        Stage.Step();
        pad[button].Set(false);
        Stage.Step();
    }

    static void Click(Vector2 point)
    {
        var pixel = point * new Vector2(Devices.Display.Width, Devices.Display.Height);
        // The point is a fraction of the screen. The added unit keeps the movement from being zero
        // when the mouse is already there, so each click also counts as mouse movement. The first
        // step lets the row under the pointer be found before the button goes down.
        Devices.Mouse.Delta = pixel - Devices.Mouse.Position + Vector2.UnitX;
        Devices.Mouse.Position = pixel;
        Stage.Step();
        Devices.Mouse.Left.Set(true);
        Stage.Step();
        Devices.Mouse.Left.Set(false);
        Stage.Step();
    }

    void Click(string row) => Click(FindRow(row).GetHintRect().Centre);

    [Theory]
    [InlineData("Top Page", "Page", "top -top page")]
    [InlineData("Top Page Ask Page", "Page", "top -top page")]
    [InlineData("Top Page Top", "Top", "top -top top")]
    [InlineData("Top Page exit", null, "top -top")]
    // A window that was closed during a change of menus and is opened again at once shows the next menu.
    [InlineData("Top Page exit Top", "Top", "top -top top")]
    [InlineData("Top exit exit Page", "Page", "top -top page")]
    public void MenuWindowFollowsLastRequest(string requests, string expectedMenu, string expectedCalls)
    {
        // Just one step lies between requests, so each arrives while the previous change is still
        // running. Menus that were passed over must leave no trace: "Top Page Ask Page" never
        // records an entry to a menu other than Top and Page, and Page only once.
        foreach (string request in requests.Split(' '))
        {
            if (request == "exit") window.Exit();
            else window.Enter(request);
            Stage.Step();
        }
        Wait();
        Assert.Equal((expectedMenu, expectedMenu != null, expectedMenu == null ? 0 : 1f), (window.menu?.name, window.visible, window.visibility));
        Assert.Equal(expectedCalls, TakeCalls());
        Assert.Equal(expectedMenu != null, InputManager.main.escaped);
        window.Exit();
        Wait();
        // After closing, the window must have given back the input and left the stack, or the game
        // would stay blocked.
        Assert.Equal((false, null, 0), (InputManager.main.escaped, Gamepad.context, MenuWindow.stack.Count));
    }

    [Fact]
    public void PressActsOnceAndOutsidePressClosesDismissableMenu()
    {
        window.Enter("Top");
        Wait();
        TakeCalls();
        // The update "next" is recorded at once, while the change to Page follows through the
        // blocking command. The second click falls into that change and must not add another
        // "next".
        Click("7_Button");
        Assert.Equal("next", TakeCalls());
        // Its menu is already fading out.
        Click("7_Button");
        Wait();
        Assert.Equal("-top page", TakeCalls());
        // The row also accepts presses beside its text.
        Click(FindRow("Close").GetHintRect() is var row ? new Vector2(row.X + row.Width * 0.1f, row.Centre.Y) : default);
        Wait();
        Assert.Equal(("Top", "-page top"), (window.menu.name, TakeCalls()));
        window.Enter("Ask");
        Wait();
        // This point is outside the window. "Ask" sets playerCanDismiss to false and ignores it,
        // but Escape still leaves the question, after which the same press closes the window.
        Click(new Vector2(0.9f));
        Assert.Equal("Ask", window.menu.name);
        window.Escape();
        Wait();
        Click(new Vector2(0.9f));
        Wait();
        Assert.Null(window.menu);
    }

    [Fact]
    public void NewQuestionIgnoresFirstPresses()
    {
        // Only questions are protected: other rows react as soon as they are visible.
        window.Enter("Top");
        Wait(0.1f);
        TakeCalls();
        Click("7_Button");
        Assert.Equal("next", TakeCalls());
        window.Enter("Erase");
        Wait(0.3f);
        TakeCalls();
        // Each round tries both mouse and gamepad, so somebody who hurriedly presses through the
        // menus cannot confirm by accident. After another half second the same click has to work.
        for (int i = 0; i < 3; i++)
        {
            Click("Button");
            Press(GamepadButton.South);
            Wait(0.2f);
        }
        Assert.Equal("", TakeCalls());
        Wait();
        Click("Button");
        Assert.Equal("erased", TakeCalls());
    }

    [Theory, InlineData(0.03f), InlineData(0.3f)]
    public void TouchOfAnyDurationTogglesOnce(float seconds)
    {
        window.Enter("Top");
        Wait();
        TakeCalls();
        // The lamp has no initial value and starts switched off. A touch that acted both on coming
        // down and on lifting would record two values at once.
        foreach (string expected in new[] { "lamp=true", "lamp=false" })
        {
            Devices.TouchDown(1, FindRow("005_Toggle").GetHintRect().Centre * new Vector2(Devices.Display.Width, Devices.Display.Height));
            Wait(seconds);
            Devices.TouchUp(1);
            Wait();
            Assert.Equal(expected, TakeCalls());
        }
        Devices.Touches.Clear();
    }

    [Fact]
    public void GamepadSkipsRowsThatCannotBeSelected()
    {
        window.Enter("Top");
        Wait();
        // This press brings the gamepad into use without moving the selection, so the list starts
        // at the first row.
        Press(GamepadButton.West);
        var rows = new List<string>();
        for (int i = 0; i < 5; i++)
        {
            rows.Add(window.menu.selected.node.name);
            Press(GamepadButton.Down);
        }
        // Row 003 is plain text and 006 is hidden by its condition, so both are skipped, and after
        // 007 the selection starts over. The fifth press of Down has moved on to 004, hence the Up
        // before the enum is changed from 1 to 0 and back.
        Assert.Equal(["002_Enum", "004_Toggle", "005_Toggle", "007_Button", "002_Enum"], rows);
        Press(GamepadButton.Up);
        TakeCalls();
        Press(GamepadButton.Left);
        Press(GamepadButton.Right);
        Assert.Equal("size=0 size=1", TakeCalls());
        Press(GamepadButton.East);
        Assert.Null(window.menu);
    }

    [Fact]
    public void ReturningFromSubmenuRestoresSelection()
    {
        // Going back from Page selects the button that led there. Closing the whole window forgets
        // this, and the next entry starts at the first row.
        window.Enter("Top");
        Wait();
        Click("7_Button");
        Wait();
        Press(GamepadButton.East);
        Wait();
        Assert.Equal("007_Button", window.menu.selected.node.name);
        Press(GamepadButton.East);
        Wait();
        window.Enter("Top");
        Assert.Equal("002_Enum", window.menu.selected.node.name);
    }

    [Fact]
    public void DelayedValueAppliesOnLeavingMenu()
    {
        window.Enter("Top");
        Wait();
        TakeCalls();
        var sound = (MenuToggle)FindRow("004_Toggle");
        // From "true", three changes end at false. Nothing is recorded until the menu is left, and
        // then just the final value, before the exit call "-top".
        for (int i = 0; i < 3; i++) sound.OnSelect();
        Assert.EndsWith(MenuToggle.unselected, sound.text.text);
        Assert.Equal("", TakeCalls());
        window.Enter("Page");
        Wait();
        Assert.Equal("sound=false -top page", TakeCalls());
        // The checkbox is aligned with the end of the widest row.
        Assert.Equal(window.menus.lookup["Top"].span, sound.text.text.Length);
    }

    // Settings may have values that the menu does not offer.
    [Theory, InlineData("7", "Human"), InlineData("-1", "Bug"), InlineData("none", "Bug"), InlineData("2", "Human")]
    public void ValueShowsNearestOptionAndStaysUntilChanged(string value, string expectedText)
    {
        size = value;
        window.Enter("Top");
        // With three options, 7 is shown as the last, and -1 or unreadable text as the first.
        // Opening records "top" alone, so the corrected value is not written back until the player
        // changes the row.
        Wait();
        var row = (MenuEnum)FindRow("Enum");
        Assert.Equal((expectedText, "top"), (row.label.text, TakeCalls()));
        row.SelectNext();
        Wait();
        Assert.Equal($"size={row.cursor}", TakeCalls());
        Assert.Equal(row.cursor, GameStateManager.GetGameVar("temp:size").ToInteger());
    }

    [Fact]
    public void OpenMenuUpdatesRowConditions()
    {
        window.Enter("Top");
        Wait();
        var lamp = (MenuToggle)FindRow("005_Toggle");
        int rows = window.menu.height;
        locked = "true";
        GameStateManager.SetGameVar("temp:shown", "true");
        // The lock and the condition change while the menu is open and take effect with Refresh:
        // the hidden button adds a row, and the lamp is dimmed to 0.25 and no longer reacts.
        window.menu.Refresh();
        TakeCalls();
        Click("005_Toggle");
        Assert.Equal((rows + 1, "", 0.25f), (window.menu.height, TakeCalls(), lamp.fade));
        Assert.Equal("Gone", ((MenuButton)FindRow("006_Button")).text.text);
    }

    [Fact]
    public void LargeMenuReducesTextSizeToFit()
    {
        int originalScale = TextSettings.scale["Menu"];
        TextSettings.scale["Menu"] = 1;
        TextSettings.Refresh();
        window.Enter("Top");
        Wait();
        var defaultFont = window.text.font;
        Show(320, 240);
        // At 320 by 240 the default font would be too large, so a smaller one is chosen and the
        // window still covers less than the whole screen. Returning to 1280 by 720 must restore
        // the first font, not just a larger one.
        Assert.True(window.text.font.LineHeight < defaultFont.LineHeight);
        Assert.InRange(window.trigger.GetSize().X, 0.1f, 0.99f);
        Assert.InRange(window.trigger.GetSize().Y, 0.1f, 0.99f);
        Show(1280, 720);
        Assert.Equal(defaultFont, window.text.font);
        TextSettings.scale["Menu"] = originalScale;

        static void Show(int width, int height)
        {
            Devices.Display.Resize(width, height);
            GraphicsManager.Downsample(false);
            Wait(1);
        }
    }

    [Fact]
    public void TopWindowHasInputUntilItCloses()
    {
        window.Enter("Top");
        Wait();
        var above = Open("Above");
        above.Enter("Ask");
        Wait();
        // The covered window fades to 0.1 but stays open behind the other one, at a larger Z, and
        // its rows ignore clicks. Closing the upper window hands the input back to it rather than
        // to the game.
        Assert.Equal((above, above, 0.1f), (MenuWindow.current, Gamepad.context, FindRow("Enum").visibility));
        Assert.True(above.node.Position.Z < FindRow("Enum").node.Position.Z);
        TakeCalls();
        Click("Enum");
        Assert.Equal("", TakeCalls());
        above.Exit();
        Wait();
        Assert.Equal((window, true, true), (Gamepad.context, InputManager.main.escaped, window.outside.enabled));
    }

    [Fact]
    public void ConfirmationRunsAllScriptCommands()
    {
        window.Enter("Ask");
        Wait();
        var question = (MenuConfirm)FindRow("Confirm");
        Assert.Equal("STAY • GO", question.yea.text + question.div.text + question.nay.text);
        question.SelectYea();
        Wait();
        // The first entry under "blocking" holds two commands separated by a semicolon; "11" means
        // that both variables were set. The second entry belongs to the other answer and closes
        // the menu.
        Assert.Equal("11", GameStateManager.GetGameVar("temp:a").ToString() + GameStateManager.GetGameVar("temp:b"));
        question.SelectNay();
        Wait();
        Assert.Equal((null, "stay=true stay=false"), (window.menu, TakeCalls()));
    }

    [Fact]
    public void InvalidReferencesAreRejected()
    {
        // The three cases are a method without the attribute, a parent that does not exist and an
        // unknown widget type. Each must throw rather than produce a menu that lacks something.
        Assert.Throws<Menu.Exception>(() => window.Call("Unmarked"));
        Assert.Throws<KeyNotFoundException>(() => MenuGroupData.Load("""{ "menus": [{ "name": "A", "parent": "B" }] }""").Instantiate());
        Assert.Throws<Menu.Exception>(() => MenuGroupData.Load("""{ "menus": [{ "widgets": [{ "type": "Lamp" }] }] }""").Instantiate());
    }
}
