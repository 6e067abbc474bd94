/*
 * Tests how gamepad and keyboard input reaches windows and selectable targets, and when the motors
 * stop. Fake windows and targets write each call to a shared static log, which the tests compare
 * as text. The constructor builds an event manager and an input manager and presses a button, so
 * each test starts with the gamepad enabled and an empty log. Input goes to the window added last;
 * without a window, it chooses among the Selectable objects by direction and priority.
 */
using Clv;

namespace Tests.Input;

public class GamepadTests : TestStage
{
    readonly GamepadState pad = new();
    static readonly List<string> log = [];

    /// <summary>
    /// Implements no interface, so the methods are found by their names. Renaming one would
    /// silently end its calls.
    /// </summary>
    class FakeWindow(string name)
    {
        public override string ToString() => name;
        public void OnGamepadFocus() => log.Add(name + " has it");
        public void OnGamepadDefocus() => log.Add(name + " loses it");
        public void OnGamepadAction() => log.Add(name + " acts");
        public void OnGamepadSelect(Vector2 direction) => log.Add($"{name} {direction.X} {direction.Y}");
    }

    class FakeTarget(string name)
    {
        public override string ToString() => name;
        /// <summary>
        /// The log tells a selection made by the game, marked "(auto)", from other ones.
        /// </summary>
        public void Focus(bool auto) => log.Add(name + (auto ? " (auto)" : ""));
        public void Action() => log.Add(name + "!");
    }

    public GamepadTests()
    {
        log.Clear();
        Devices.ReleaseAll();
        Devices.Touches.Clear();
        Devices.Gamepad = pad;
        Stage.Build(() =>
        {
            new Node("Events").Add<EventManager>();
            new Node("Input").Add<InputManager>();
        });
        // The first press only switches the game to the gamepad. What it causes is removed from
        // the log, so that the tests see just their own events.
        Press(GamepadButton.West);
        log.Clear();
    }

    /// <summary>
    /// The rumble cases take away the focus and the setting, and other tests remove the pad, so all
    /// of this is put back for the next test.
    /// </summary>
    public override void Dispose()
    {
        Devices.Gamepad = null;
        if (Gamepad.enabled) Gamepad.Disable();
        Devices.Display.IsFocused = true;
        GameSettings.main.enableRumble = true;
        base.Dispose();
    }

    /// <summary>
    /// The extra step after the release lets the game see the button up. Without it, two calls in a
    /// row could look like one long press.
    /// </summary>
    void Press(GamepadButton button, float seconds = 0.01f)
    {
        pad[button].Set(true);
        Stage.Play(seconds);
        pad[button].Set(false);
        Stage.Step();
    }

    /// <summary>
    /// Empties the log as well, so each assertion covers only what happened since the previous one.
    /// </summary>
    static string TakeLog()
    {
        string all = string.Join(", ", log);
        log.Clear();
        return all;
    }

    [Fact]
    public void MouseClickDisablesGamepadAfterSceneChange()
    {
        // Replacing the input manager imitates a scene change. The enabled gamepad has to survive
        // it, and the new manager must still react to the mouse.
        InputManager.main.node.DestroyNow();
        Stage.Build(() => new Node("Input").Add<InputManager>());
        Stage.Play(0.1f);
        Assert.True(Gamepad.enabled);
        Devices.Mouse.Left.Set(true);
        Stage.Step();
        Devices.Mouse.Left.Set(false);
        Stage.Step();
        Assert.Equal(InputManager.Device.Mouse, InputManager.device);
        Assert.False(Gamepad.enabled);
    }

    [Theory]
    [InlineData(false, "")]
    [InlineData(true, "menu 1 0")]
    public void ArrowKeysWorkOnlyInMenus(bool isMenuScene, string expectedLog)
    {
        // Without a pad, only the keyboard can be the source of the logged direction.
        Devices.Gamepad = null;
        new Node("Keys").Add(new KeysInMenus { isAlwaysActive = isMenuScene });
        Stage.Play(0.1f);
        Gamepad.Add(new FakeWindow("menu"));
        log.Clear();
        Devices.GetKey(Key.Right).Set(true);
        Stage.Step();
        Devices.GetKey(Key.Right).Set(false);
        Stage.Step();
        Assert.Equal(expectedLog, TakeLog());
    }

    [Fact]
    public void CycleKeysSelectActionsWhileMovementKeysDoNot()
    {
        Devices.Gamepad = null;
        Gamepad.actions.BindKeys();
        // Has the higher priority and is therefore selected at first. D must leave it selected, E
        // moves on to the other target, and Enter then acts on that one.
        _ = new Selectable(new FakeTarget("left"), 2, 0) { rect = new Rect(0, 0, 0.1f, 0.1f) };
        _ = new Selectable(new FakeTarget("right"), 1, 0) { rect = new Rect(0.5f, 0, 0.1f, 0.1f) };
        log.Clear();
        foreach (var key in (Key[])[Key.D, Key.E, Key.Enter])
        {
            Devices.GetKey(key).Set(true);
            Stage.Play(0.05f);
            Devices.GetKey(key).Set(false);
            Stage.Step();
        }
        Assert.Equal("right, right!", TakeLog());
    }

    [Fact]
    public void SelectionIsFocusedAfterSceneChange()
    {
        InputManager.main.node.DestroyNow();
        Stage.Build(() => new Node("Input").Add<InputManager>());
        _ = new Selectable(new FakeTarget("Joseph"), 1, 0);
        Stage.Play(0.1f);
        Assert.StartsWith("Joseph", TakeLog());
        Assert.Equal(InputManager.Device.Gamepad, InputManager.device);
    }

    [Fact]
    public void LastAddedWindowReceivesGamepadInput()
    {
        FakeWindow below = new("list"), above = new("popup");
        Gamepad.Add(below);
        Gamepad.Add(above);
        Assert.Equal("list has it, list loses it, popup has it", TakeLog());
        Press(GamepadButton.South);
        Gamepad.Remove(above);
        // The second press of a double click would not count.
        Stage.Play(0.5f);
        Press(GamepadButton.South);
        Assert.Equal("popup acts, popup loses it, list has it, list acts", TakeLog());
        // Removing a window that is no longer there must change nothing; in particular, the list
        // must not get the focus a second time.
        Gamepad.Remove(above);
        Assert.Equal("", TakeLog());
    }

    // Without a window, the left stick moves the character, even after the key bindings were removed.
    [Fact]
    public void LeftStickSelectsOnlyInWindows()
    {
        _ = new Selectable(new FakeTarget("left"), 0, 0) { rect = new Rect(0, 0, 0.1f, 0.1f) };
        _ = new Selectable(new FakeTarget("right"), 0, 1) { rect = new Rect(0.5f, 0, 0.1f, 0.1f) };
        Gamepad.actions.RemoveKeyboardBindings();
        log.Clear();
        // The stick stays tilted from here on. It does nothing until the window is added, and then
        // counts in the very next step.
        pad.LeftStick = Vector2.UnitX;
        Stage.Play(0.1f);
        Assert.Equal("", TakeLog());
        Gamepad.Add(new FakeWindow("list"));
        Stage.Step();
        Assert.Equal("list has it, list 1 0", TakeLog());
    }

    [Theory]
    [InlineData(0.05f, -0.8f, "list 0 -0.8")]
    [InlineData(-0.8f, 0.3f, "list -0.8 0")]
    public void DiagonalStickInputSelectsAlongOneAxis(float x, float y, string expectedLog)
    {
        // The axis with the larger amount wins and keeps its value, while the other becomes 0:
        // (-0.8, 0.3) arrives as (-0.8, 0).
        Gamepad.Add(new FakeWindow("list"));
        log.Clear();
        pad.LeftStick = new Vector2(x, y);
        Stage.Step();
        Assert.Equal(expectedLog, TakeLog());
    }

    [Fact]
    public void DisabledGamepadIsIgnored()
    {
        Gamepad.Add(new FakeWindow("list"));
        log.Clear();
        GameSettings.main.enableGamepad = false;
        pad.LeftStick = Vector2.UnitX;
        Press(GamepadButton.South);
        Assert.Equal("", TakeLog());
        GameSettings.main.enableGamepad = true;
        Press(GamepadButton.South);
        // The stick is still tilted, so a direction may follow the action. Only the start of the
        // log is compared.
        Assert.StartsWith("list acts", TakeLog());
    }

    [Fact]
    public void HeldDirectionRepeatsAfterHalfSecondThenFaster()
    {
        Gamepad.Add(new FakeWindow("w"));
        log.Clear();
        Press(GamepadButton.Left, 0.45f);
        Assert.Equal("w -1 0", TakeLog());
        // The first event comes at once and repeats begin after 0.5 seconds. Five of them fit into
        // the remaining 0.55 seconds, so they are roughly a tenth of a second apart.
        Press(GamepadButton.Left, 1.05f);
        Assert.Equal(1 + 5, log.Count);
    }

    [Fact]
    public void DpadSelectsNextTargetInDirection()
    {
        Selectable CreateSelectable(string name, float x, float y, float priority) => new(new FakeTarget(name), priority, 0) { rect = new Rect(x, y, 0.1f, 0.1f) };
        CreateSelectable("left", 0.1f, 0.5f, 1);
        var right = CreateSelectable("right", 0.6f, 0.5f, 2);
        CreateSelectable("top", 0.15f, 0.9f, 0);
        // The first target is selected because it is alone, and the second takes over because of
        // its higher priority.
        Assert.Equal("left (auto), right", TakeLog());
        Press(GamepadButton.Left);
        Press(GamepadButton.Up);
        // Nothing lies above the top target, so this press adds nothing to the log.
        Press(GamepadButton.Up);
        Press(GamepadButton.South);
        Assert.Equal("left, top, top!", TakeLog());
        Press(GamepadButton.Right);
        right.Expire();
        // Expiring twice has to count once. The first call hands the selection to "left", whose
        // priority 1 beats the 0 of "top", and two targets remain.
        right.Expire();
        Assert.Equal("right, left (auto)", TakeLog());
        Assert.Equal(2, Selectable.count);
    }

    /// <summary>The player may still be holding the stick when the first options appear.</summary>
    [Fact]
    public void HeldDirectionIsIgnoredUntilReleased()
    {
        Gamepad.Add(new FakeWindow("talk"));
        pad.LeftStick = -Vector2.UnitY;
        Stage.Play(0.1f);
        // Silences the direction that is being held. It counts again only after the game has seen
        // the stick at rest for a step.
        Gamepad.StopRepeats();
        log.Clear();
        Stage.Play(3);
        Assert.Equal("", TakeLog());
        pad.LeftStick = default;
        Stage.Step();
        pad.LeftStick = -Vector2.UnitY;
        Stage.Step();
        Assert.Equal("talk 0 -1", TakeLog());
    }

    [Fact]
    public void PlayerSelectionSurvivesPriorityChanges()
    {
        object joseph = new FakeTarget("Joseph"), dog = new FakeTarget("dog");
        Selectable CreateSelectable(object context, float x, float priority) => new(context, priority, 0) { rect = new Rect(x, 0, 0.1f, 0.1f) };
        var selectables = (CreateSelectable(joseph, 0.2f, 1), CreateSelectable(dog, 0.4f, 2));
        // The dog was selected for its higher priority, so this press turns Joseph into the
        // player's own choice.
        Press(GamepadButton.Left);
        // Another priority increases, a new object appears, and a menu covers everything.
        selectables.Item2.priority = 3;
        CreateSelectable(new FakeTarget("lamp"), 0.6f, 2.5f);
        selectables.Item1.Expire();
        selectables.Item2.Expire();
        // These are new Selectable objects for the same two contexts. The choice is remembered by
        // context, so Joseph is selected again in spite of the higher priorities of the dog and
        // the lamp.
        CreateSelectable(dog, 0.4f, 3);
        CreateSelectable(joseph, 0.2f, 1);
        log.Clear();
        Press(GamepadButton.South);
        Assert.Equal("Joseph!", TakeLog());
    }

    [Fact]
    public void ManualOnlyTargetIsNeverSelectedAutomatically()
    {
        Selectable CreateSelectable(string name, float x, float priority) => new(new FakeTarget(name), priority, 0) { rect = new Rect(x, 0, 0.1f, 0.1f) };
        CreateSelectable("lamp", 0.9f, Selectable.ManualOnly);
        Press(GamepadButton.South);
        Assert.Equal("", TakeLog());
        var joseph = CreateSelectable("Joseph", 0.2f, 0);
        // With Joseph gone, only the lamp is left, and it must not take over by itself. The next
        // press has no target until Right selects the lamp.
        joseph.Expire();
        Press(GamepadButton.South);
        Assert.Equal("Joseph", TakeLog());
        Press(GamepadButton.Right);
        Press(GamepadButton.South);
        Assert.Equal("lamp, lamp!", TakeLog());
        // Forgets the player's choice. The lamp still exists but loses the selection, as nothing
        // else may select it.
        Selectable.ResetChoice();
        Press(GamepadButton.South);
        Assert.Equal("", TakeLog());
    }

    [Fact]
    public void PriorityLinesRankActionsFromLastToFirst()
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
        // The last line sets 5 for both actions of Joseph and for one of the gate. The comment
        // line takes no rank, so the first line gets 5 + 1 = 6, and actions that are not listed
        // stay at 0.
        string[] lines = ["Hound.Talk", "# nobody", "5 Joseph, Gate.Look"];
        Selectable.Prioritize(lines, 0, 1, false);
        string GetPriorities() => string.Join(" ", Stage.FindAll<ActorAction>().Select(a => a.priority));
        Assert.Equal("0 6 5 5 5 0", GetPriorities());
        Assert.Equal("Hound.Talk", lines[0]);
        // Puts the action one above the 6 of the other, at 7. The returned number is 9 and thus
        // not the new priority.
        Assert.Equal(8, Selectable.PrioritizeRelative("Gate.Talk", "Hound.Talk", 1) - 1);
        Assert.Equal("0 6 5 5 5 7", GetPriorities());
    }

    [Theory]
    [InlineData("coroutine")]
    [InlineData("focus")]
    [InlineData("scene")]
    [InlineData("setting")]
    public void InterruptedRumbleStopsMotors(string interruption)
    {
        var rumble = InputManager.main.StartCoroutine(Gamepad.AnimateVibrations([1], [1], [1], false));
        Stage.Play(0.5f);
        // Makes sure that the motor is running before the interruption, since a rumble that never
        // began would also end at 0.
        Assert.InRange(pad.LowMotor, 0.3f, 0.7f);
        switch (interruption)
        {
            case "coroutine": rumble.Stop(); break;
            case "focus": Devices.Display.IsFocused = false; break;
            case "scene": Stage.Clear(); break;
            case "setting": GameSettings.main.enableRumble = false; break;
        }
        // One step is all the game gets to stop both motors, whichever way the rumble was
        // interrupted.
        Stage.Step();
        Assert.Equal(0, pad.LowMotor + pad.HighMotor);
    }
}
