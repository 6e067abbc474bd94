using Clv;

namespace Tests.Input;

public class GamepadTests : TestStage
{
    readonly GamepadState pad = new();
    static readonly List<string> heard = [];

    class Window(string name)
    {
        public override string ToString() => name;
        public void OnGamepadFocus() => heard.Add(name + " has it");
        public void OnGamepadDefocus() => heard.Add(name + " loses it");
        public void OnGamepadAction() => heard.Add(name + " acts");
        public void OnGamepadSelect(Vector2 way) => heard.Add($"{name} {way.X} {way.Y}");
    }

    class Place(string name)
    {
        public override string ToString() => name;
        public void Focus(bool auto) => heard.Add(name + (auto ? " (auto)" : ""));
        public void Action() => heard.Add(name + "!");
    }

    public GamepadTests()
    {
        heard.Clear();
        Devices.ReleaseAll();
        Devices.Touches.Clear();
        Devices.Gamepad = pad;
        Stage.Build(() =>
        {
            new Node("Events").Add<EventManager>();
            new Node("Input").Add<InputManager>();
        });
        Press(GamepadButton.West);
        heard.Clear();
    }

    public override void Dispose()
    {
        Devices.Gamepad = null;
        if (Gamepad.enabled) Gamepad.Disable();
        Devices.Display.Focused = true;
        GameSettings.main.enableRumble = true;
        base.Dispose();
    }

    void Press(GamepadButton button, float seconds = 0.01f)
    {
        pad[button].Set(true);
        Stage.Play(seconds);
        pad[button].Set(false);
        Stage.Step();
    }

    static string Heard()
    {
        string all = string.Join(", ", heard);
        heard.Clear();
        return all;
    }

    [Fact]
    public void WhoTakesTheMouseInTheNextSceneHasPutTheGamepadAway()
    {
        InputManager.main.node.DestroyNow();
        Stage.Build(() => new Node("Input").Add<InputManager>());
        Stage.Play(0.1f);
        Assert.True(Gamepad.enabled);
        Devices.Mouse.left.Set(true);
        Stage.Step();
        Devices.Mouse.left.Set(false);
        Stage.Step();
        Assert.Equal(InputManager.Device.Mouse, InputManager.device);
        Assert.False(Gamepad.enabled);
    }

    [Theory]
    [InlineData(false, "")]
    [InlineData(true, "menu 1 0")]
    public void KeysChooseInMenusWithoutAGamepad(bool always, string expected)
    {
        Devices.Gamepad = null;
        new Node("Keys").Add(new KeysInMenus { always = always });
        Stage.Play(0.1f);
        Gamepad.Add(new Window("menu"));
        heard.Clear();
        Devices.Keyboard(Key.Right).Set(true);
        Stage.Step();
        Devices.Keyboard(Key.Right).Set(false);
        Stage.Step();
        Assert.Equal(expected, Heard());
    }

    [Fact]
    public void KeysChooseBetweenSignsWithoutAGamepadAndThoseThatWalkDoNot()
    {
        Devices.Gamepad = null;
        Gamepad.actions.BindKeys();
        _ = new Selectable(new Place("left"), 2, 0) { rect = new Rect(0, 0, 0.1f, 0.1f) };
        _ = new Selectable(new Place("right"), 1, 0) { rect = new Rect(0.5f, 0, 0.1f, 0.1f) };
        heard.Clear();
        foreach (var key in (Key[])[Key.D, Key.E, Key.Enter])
        {
            Devices.Keyboard(key).Set(true);
            Stage.Play(0.05f);
            Devices.Keyboard(key).Set(false);
            Stage.Step();
        }
        Assert.Equal("right, right!", Heard());
    }

    [Fact]
    public void WhoComesToAnotherPlaceWithAGamepadSeesWhatIsChosenThere()
    {
        InputManager.main.node.DestroyNow();
        Stage.Build(() => new Node("Input").Add<InputManager>());
        _ = new Selectable(new Place("Joseph"), 1, 0);
        Stage.Play(0.1f);
        Assert.StartsWith("Joseph", Heard());
        Assert.Equal(InputManager.Device.Gamepad, InputManager.device);
    }

    [Fact]
    public void TheLastWindowHasTheGamepadUntilItGivesItBack()
    {
        Window below = new("list"), above = new("popup");
        Gamepad.Add(below);
        Gamepad.Add(above);
        Assert.Equal("list has it, list loses it, popup has it", Heard());
        Press(GamepadButton.South);
        Gamepad.Remove(above);
        Press(GamepadButton.South);
        Assert.Equal("popup acts, popup loses it, list has it, list acts", Heard());
        Gamepad.Remove(above);
        Assert.Equal("", Heard());
    }

    // Without a window, the left stick moves the character, even after the key bindings were removed.
    [Fact]
    public void TheLeftStickSelectsOnlyForWindows()
    {
        _ = new Selectable(new Place("left"), 0, 0) { rect = new Rect(0, 0, 0.1f, 0.1f) };
        _ = new Selectable(new Place("right"), 0, 1) { rect = new Rect(0.5f, 0, 0.1f, 0.1f) };
        Gamepad.actions.RemoveKeyboardBindings();
        heard.Clear();
        pad.leftStick = Vector2.UnitX;
        Stage.Play(0.1f);
        Assert.Equal("", Heard());
        Gamepad.Add(new Window("list"));
        Stage.Step();
        Assert.Equal("list has it, list 1 0", Heard());
    }

    [Theory]
    [InlineData(0.05f, -0.8f, "list 0 -0.8")]
    [InlineData(-0.8f, 0.3f, "list -0.8 0")]
    public void WhoPushesTheStickAslantMeansOneWay(float x, float y, string expected)
    {
        Gamepad.Add(new Window("list"));
        heard.Clear();
        pad.leftStick = new Vector2(x, y);
        Stage.Step();
        Assert.Equal(expected, Heard());
    }

    [Fact]
    public void AGamepadThatIsSwitchedOffDoesNothing()
    {
        Gamepad.Add(new Window("list"));
        heard.Clear();
        GameSettings.main.enableGamepad = false;
        pad.leftStick = Vector2.UnitX;
        Press(GamepadButton.South);
        Assert.Equal("", Heard());
        GameSettings.main.enableGamepad = true;
        Press(GamepadButton.South);
        Assert.StartsWith("list acts", Heard());
    }

    [Fact]
    public void AHeldDirectionComesAgainAfterHalfASecondThenFaster()
    {
        Gamepad.Add(new Window("w"));
        heard.Clear();
        Press(GamepadButton.Left, 0.45f);
        Assert.Equal("w -1 0", Heard());
        Press(GamepadButton.Left, 1.05f);
        Assert.Equal(1 + 5, heard.Count);
    }

    [Fact]
    public void DirectionsMoveBetweenPlacesOnTheScreen()
    {
        Selectable At(string name, float x, float y, float priority) => new(new Place(name), priority, 0) { rect = new Rect(x, y, 0.1f, 0.1f) };
        At("left", 0.1f, 0.5f, 1);
        var right = At("right", 0.6f, 0.5f, 2);
        At("top", 0.15f, 0.9f, 0);
        Assert.Equal("left (auto), right", Heard());
        Press(GamepadButton.Left);
        Press(GamepadButton.Up);
        Press(GamepadButton.Up);
        Press(GamepadButton.South);
        Assert.Equal("left, top, top!", Heard());
        Press(GamepadButton.Right);
        right.Expire();
        right.Expire();
        Assert.Equal("right, left (auto)", Heard());
        Assert.Equal(2, Selectable.count);
    }

    /// <summary>A player who walks to someone may still be holding the stick when the first options appear.</summary>
    [Fact]
    public void WhatWasHeldBeforeCountsOnceItHasBeenLetGo()
    {
        Gamepad.Add(new Window("talk"));
        pad.leftStick = -Vector2.UnitY;
        Stage.Play(0.1f);
        Gamepad.StopRepeats();
        heard.Clear();
        Stage.Play(3);
        Assert.Equal("", Heard());
        pad.leftStick = default;
        Stage.Step();
        pad.leftStick = -Vector2.UnitY;
        Stage.Step();
        Assert.Equal("talk 0 -1", Heard());
    }

    [Fact]
    public void WhoeverIsChosenByHandStaysChosen()
    {
        object joseph = new Place("Joseph"), dog = new Place("dog");
        Selectable At(object who, float x, float priority) => new(who, priority, 0) { rect = new Rect(x, 0, 0.1f, 0.1f) };
        var signs = (At(joseph, 0.2f, 1), At(dog, 0.4f, 2));
        Press(GamepadButton.Left);
        // Another priority increases, a new object appears, and a menu covers everything.
        signs.Item2.priority = 3;
        At(new Place("lamp"), 0.6f, 2.5f);
        signs.Item1.Expire();
        signs.Item2.Expire();
        At(dog, 0.4f, 3);
        At(joseph, 0.2f, 1);
        heard.Clear();
        Press(GamepadButton.South);
        Assert.Equal("Joseph!", Heard());
    }

    [Fact]
    public void WhatWaitsIsOnlyChosenByWhoeverGoesThere()
    {
        Selectable At(string name, float x, float priority) => new(new Place(name), priority, 0) { rect = new Rect(x, 0, 0.1f, 0.1f) };
        At("lamp", 0.9f, Selectable.Waiting);
        Press(GamepadButton.South);
        Assert.Equal("", Heard());
        var joseph = At("Joseph", 0.2f, 0);
        joseph.Expire();
        Press(GamepadButton.South);
        Assert.Equal("Joseph", Heard());
        Press(GamepadButton.Right);
        Press(GamepadButton.South);
        Assert.Equal("lamp, lamp!", Heard());
        Selectable.ResetChoice();
        Press(GamepadButton.South);
        Assert.Equal("", Heard());
    }

    [Fact]
    public void LinesOfTextOrderActionsFromTheLastUpAndStayAsTheyAre()
    {
        Stage.Build(() =>
        {
            new Node("Manager").Add<ActorManager>();
            foreach (string name in (string[])["Hound", "Joseph", "Gate"])
            {
                var node = new Node(name);
                node.Add<Actor>();
                node.Add(new ActorAction { symbol = "Look" });
                node.Add(new ActorAction { symbol = "Talk" });
            }
        });
        string[] lines = ["Hound.Talk", "# nobody", "5 Joseph, Gate.Look"];
        Selectable.Prioritize(lines, 0, 1, false);
        string Priorities() => string.Join(" ", Stage.All<ActorAction>().Select(a => a.priority));
        Assert.Equal("0 6 5 5 5 0", Priorities());
        Assert.Equal("Hound.Talk", lines[0]);
        Assert.Equal(8, Selectable.PrioritizeRelative("Gate.Talk", "Hound.Talk", 1) - 1);
        Assert.Equal("0 6 5 5 5 7", Priorities());
    }

    // Whatever interrupts a vibration must also stop the motors.
    [Theory]
    [InlineData("routine")]
    [InlineData("focus")]
    [InlineData("scene")]
    [InlineData("setting")]
    public void ARumbleThatIsCutShortDoesNotBuzzOn(string end)
    {
        var rumble = InputManager.main.StartCoroutine(Gamepad.AnimateVibrations([1], [1], [1], false));
        Stage.Play(0.5f);
        Assert.InRange(pad.lowMotor, 0.3f, 0.7f);
        switch (end)
        {
            case "routine": rumble.Stop(); break;
            case "focus": Devices.Display.Focused = false; break;
            case "scene": Stage.Clear(); break;
            case "setting": GameSettings.main.enableRumble = false; break;
        }
        Stage.Step();
        Assert.Equal(0, pad.lowMotor + pad.highMotor);
    }
}
