/*
 * Checks the action tabs that follow an actor, and the screen and overlay actions, with simulated
 * mouse, touch and gamepad. Open builds a tab whose handler appends the chosen symbol to a shared
 * list, and tests compare that list after each input. GetPoint and GetTabRect turn the tab's place
 * in the view into pixels or a rectangle, so that tests can aim at an action or detect overlaps.
 * Many checks depend on fading: Stage.Step advances a little, to act in the middle of a fade, and
 * Stage.Play lets it finish.
 */
using Clv;
using Clv.UI;

namespace Tests.UI;

public class TabTests : InterfaceStage
{
    /// <summary>
    /// Holds the symbols in the order they were chosen. Tabs opened in the same test all add to it.
    /// </summary>
    readonly List<string> chosen = [];
    readonly Node actor;

    public TabTests()
    {
        Stage.Find("_Managers").Add<ScreenManager>();
        actor = new Node("Joseph");
        // Twelve units in front of the camera and a little below the middle, which leaves room for
        // a tab above the actor.
        actor.Position = camera.ViewportToWorld(new Vector3(0.5f, 0.4f, 12));
    }

    Tab Open(params string[] symbols)
    {
        var tab = Tab.Create("Tab", ActorTabPlacement.Above);
        tab.SetTrackTransform(actor);
        tab.SetLocking(ActorTabLocking.Orbit);
        tab.SetActionHandler(chosen.Add);
        tab.SetContents("Joseph", symbols);
        tab.Open();
        // Gives the tab time to fade in completely. Tests that need a half-faded tab close it and
        // open it again themselves.
        Stage.Play(1);
        return tab;
    }

    /// <summary>Returns a point on the tab, from 0 (left) to 1 (right).</summary>
    static Vector2 GetPoint(Tab tab, float fraction) => (tab.GetViewportPosition() + new Vector2((fraction - 0.5f) * tab.area.X * View.frag.X, 0)) * Canvas.Size;

    [Fact]
    public void MouseSelectsActionUnlessReleasedOutside()
    {
        var tab = Open("Look", "Talk", "Travel");
        var listener = actor.Add<TabListener>();
        tab.SetListener(actor);
        // 0.4 of the width falls on the second of three actions, which has index 1.
        MoveMouseTo(GetPoint(tab, 0.4f));
        Stage.Step();
        Assert.Equal((1, "focused "), (tab.selected, listener.events));
        Press();
        // Releasing outside the tab must drop the selection to -1, choose nothing and end the
        // cursor lock.
        MoveMouseTo(new Vector2(5, 5));
        Press(false);
        Stage.Step();
        Assert.Equal((-1, 0), (tab.selected, chosen.Count));
        Assert.False(tab.element.cursorLock);
        // Exactly the right edge still belongs to the last action.
        Click(GetPoint(tab, 1));
        Assert.Equal(["Travel"], chosen);
        Assert.Equal("focused left focused chosen ", listener.events);
    }

    /// <summary>
    /// Counts the presses that reach the object behind the tab.
    /// </summary>
    class Background : Behaviour
    {
        public int pressCount;
        public void OnPointerPress() => pressCount++;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EarlyPressTakesEffectWhenTabIsVisible(bool byFinger)
    {
        // Lies behind the tab, at 20 units against 12, and is large enough to take presses beside
        // it.
        var ground = new Node("Ground") { Position = camera.ViewportToWorld(new Vector3(0.5f, 0.5f, 20)) };
        ground.Add(new BoxCollider { size = new Vector3(50, 50, 1) });
        var background = ground.Add<Background>();
        var tab = Open("Look", "Talk");
        var point = GetPoint(tab, 0.7f);
        // A click beside the tab proves that the background does receive presses. Its count must
        // then stay at 1.
        Click(new Vector2(20, 20));
        Assert.Equal(1, background.pressCount);
        MoveMouseTo(point);
        tab.Close();
        Stage.Play(0.5f);
        tab.Open();
        while (!tab.GetVisibleState()) Stage.Step();
        // The tab is visible but still fading in. The press must be kept until the fade ends, then
        // choose "Talk" once without reaching the background.
        PressOnce(point, byFinger);
        Assert.True(tab.fade < 1);
        Assert.Empty(chosen);
        Stage.Play(0.5f);
        Assert.Equal(["Talk"], chosen);
        Assert.Equal(1, background.pressCount);
    }

    [Fact]
    public void PointerFollowsMovingTab()
    {
        var tab = Open("Look", "Talk");
        MoveMouseTo(GetPoint(tab, 0.7f));
        // With no mouse movement left over, the pointer is at rest and is expected to travel with
        // the tab.
        Devices.Mouse.Delta = default;
        var initialOffset = Pointer.position - tab.GetViewportPosition();
        actor.Position += new Vector3(1, 0, 0);
        Stage.Play(0.5f);
        Assert.Equal(1, tab.selected);
        // Compares the distance to the tab before and after the move and allows a drift of two
        // pixels.
        Assert.True(Vector2.Distance(initialOffset, Pointer.position - tab.GetViewportPosition()) < 2 * View.frag.X);
    }

    /// <summary>
    /// Dividing by View.frag brings the position into the same units as the tab's area.
    /// </summary>
    static Rect GetTabRect(Tab tab) => TabPositioner.CreateCentredRect(tab.GetViewportPosition() / View.frag, tab.area);

    /// <summary>Opens a tab for another actor, this many metres to the right of Joseph.</summary>
    (Node node, Tab tab) OpenNeighbour(float metres)
    {
        var node = new Node("Neighbour") { Position = actor.Position + new Vector3(metres, 0, 0) };
        var tab = Open("Look");
        // Open attaches the tab to Joseph first, so it moves to the neighbour only from here on.
        // Callers play on until it has settled.
        tab.SetTrackTransform(node);
        return (node, tab);
    }

    [Fact]
    public void NewTabAvoidsExistingTab()
    {
        var first = Open("Talk");
        var alone = GetTabRect(first);
        var (_, second) = OpenNeighbour(0.3f);
        Stage.Play(1);
        Assert.False(GetTabRect(first).Intersects(GetTabRect(second)), $"{GetTabRect(second)} overlaps {GetTabRect(first)}");
        // Only the newcomer may give way; the first tab must stay within one unit of where it was
        // alone.
        Assert.True(Vector2.Distance(alone.Centre, GetTabRect(first).Centre) < 1);
    }

    [Fact]
    public void TabMovesAsideOnlyWhenPointerIsAway()
    {
        var first = Open("Talk");
        var (_, second) = OpenNeighbour(4);
        Stage.Play(1);
        // The actors were 4 metres apart and are now 0.3, so their tabs would overlap unless one
        // of them moves.
        actor.Position += new Vector3(3.7f, 0, 0);
        var initialRect = GetTabRect(second);
        // Shifts the pointer by one unit on alternate frames, 60 units above the tab, so it keeps
        // moving nearby. The tab must hold its place meanwhile.
        for (int frame = 0; frame < 120; frame++) MoveMouseTo((initialRect.Centre + new Vector2(frame % 2, initialRect.Height / 2 + 60)) * View.frag * Canvas.Size);
        Assert.True(Vector2.Distance(initialRect.Centre, GetTabRect(second).Centre) < 1);
        MoveMouseTo(new Vector2(5, 5));
        Stage.Play(2);
        Assert.False(GetTabRect(first).Intersects(GetTabRect(second)), $"{GetTabRect(second)} overlaps {GetTabRect(first)}");
    }

    [Fact]
    public void TabOnNewSideDropsItsEarlierOffset()
    {
        actor.Position = camera.ViewportToWorld(new Vector3(0.02f, 0.4f, 12));
        // Stands just above and to the right of the actor at the edge of the view, so the tab has
        // to go below.
        var obstacle = new Node("Thing") { Position = camera.ViewportToWorld(new Vector3(0.08f, 0.46f, 12)) };
        obstacle.Add<KeepVisible>();
        obstacle.Add(new Frame { min = new Vector2(1.2f) });
        var tab = Open("Talk");
        Assert.True(GetTabRect(tab).Centre.Y < 0.38f * View.height, $"{GetTabRect(tab)} is not below the object");
        MoveMouseTo(new Vector2(0.3f, 0.4f) * Canvas.Size);
        Stage.Play(1);
        actor.Position = camera.ViewportToWorld(new Vector3(0.3f, 0.4f, 12));
        Stage.Play(2);
        // There is room above the actor now. An offset kept from the earlier side would leave the
        // tab too low, over the actor.
        Assert.True(GetTabRect(tab).Y > 0.4f * View.height, $"{GetTabRect(tab)} covers the actor");
    }

    [Theory]
    [InlineData(0.03f)]
    [InlineData(0.3f)]
    public void TouchOfAnyDurationSelectsOnce(float seconds)
    {
        var tab = Open("Look", "Talk");
        // With two actions, 0.2 falls on the first and 0.7 on the second. Each touch must choose
        // exactly once, whether short or long.
        foreach (float fraction in (float[])[0.2f, 0.7f])
        {
            Devices.TouchDown(1, GetPoint(tab, fraction));
            Stage.Play(seconds);
            Devices.TouchUp(1);
            Stage.Play(0.5f);
        }
        Assert.Equal(["Look", "Talk"], chosen);
    }

    [Fact]
    public void GamepadSelectsAmongChangingActions()
    {
        var tab = Open("Look", "Talk");
        Devices.Gamepad = new GamepadState();
        // Holds the button for 0.1 s and leaves a gap after it, so repeated presses count
        // separately.
        void Press(GamepadButton button)
        {
            Devices.Gamepad[button].Set(true);
            Stage.Play(0.1f);
            Devices.Gamepad[button].Set(false);
            Stage.Play(0.1f);
        }
        // The higher priority makes "Talk" the starting selection, so Left is needed to reach
        // "Look".
        tab.SetPriorities([1, 2]);
        Press(GamepadButton.Left);
        Assert.True(Hint.current.Exists());
        Press(GamepadButton.South);
        tab.SetContents("Joseph", ["Look", "Travel", "Grab"]);
        // After the contents change, the selection must go to "Grab", which has the highest
        // priority of the new actions.
        tab.SetPriorities([1, 2, 3]);
        Stage.Step();
        Press(GamepadButton.South);
        tab.Close();
        Stage.Play(0.5f);
        // The tab is closed, so this press must not add a third entry.
        Press(GamepadButton.South);
        Devices.Gamepad = null;
        Assert.Equal(["Look", "Grab"], chosen);
        Assert.False(Layer.IsPresent(Layer.Tabs) || Hint.current.Exists());
    }

    [Fact]
    public void PartlyVisibleTabIgnoresPresses()
    {
        var tab = Open("Look");
        tab.SetAlpha(0.5f);
        Stage.Play(0.3f);
        Assert.Equal(0.5f, tab.fade);
        Click(GetPoint(tab, 0.5f));
        tab.SetAlpha(1);
        // An enabled main menu layer must hide the tab although its alpha is back at 1.
        Layer.Enable(Layer.MainMenu);
        Stage.Play(0.3f);
        Assert.False(tab.GetVisibleState());
        Click(GetPoint(tab, 0.5f));
        Assert.Empty(chosen);
        Layer.Disable(Layer.MainMenu);
        Stage.Play(0.3f);
        // Removing the tab without closing it first must still release its layer.
        tab.Remove();
        Stage.Step();
        Assert.False(Layer.IsPresent(Layer.Tabs));
    }

    class ActionListener : Behaviour
    {
        public int pressCount;
        public void OnActionSelected() => pressCount++;
    }

    [Fact]
    public void ScreenActionAcceptsAllDevicesAndHidesWhileInputIsLocked()
    {
        var node = new Node("Lamp") { Position = new Vector3(0.5f, 0.25f, 0) };
        var lamp = node.Add<ActionListener>();
        var action = (ScreenAction)node.Add(new ScreenAction { symbol = "Lamp", hideDuringCursorLock = true });
        Stage.Play(0.3f);
        Click(new Vector2(0.5f, 0.25f) * Canvas.Size);
        Assert.Equal(1, lamp.pressCount);
        // The text holds the priority and the symbol together: "5 Lamp" gives the lamp priority 5.
        Selectable.Prioritize("5 Lamp", 0, 1);
        Stage.Step();
        Assert.Equal(5, Selectable.top.priority);

        Devices.Gamepad = new GamepadState();
        foreach (var button in (GamepadButton[])[GamepadButton.South, GamepadButton.West])
        {
            Devices.Gamepad[button].Set(true);
            Stage.Play(0.1f);
            Devices.Gamepad[button].Set(false);
            Stage.Play(0.1f);
        }
        // One click and one press each of South and West add up to 3.
        Assert.Equal(3, lamp.pressCount);

        // Locked input must fade the action out, take it off the list of selectable items and
        // release the overlay layer.
        InputManager.Lock();
        Stage.Play(0.5f);
        Assert.Equal((0, 0), (action.fade, Selectable.count));
        Assert.False(Layer.IsPresent(Layer.Overlay));
        Devices.Gamepad = null;
    }

    [Fact]
    public void EarlyPressTakesEffectWhenScreenActionIsVisible()
    {
        var node = new Node("Lamp") { Position = new Vector3(0.5f, 0.25f, 0) };
        var lamp = node.Add<ActionListener>();
        // Starts suppressed, so it is fully faded out while the pointer already rests on it.
        var action = (ScreenAction)node.Add(new ScreenAction { symbol = "Lamp", suppress = true });
        MoveMouseTo(new Vector2(0.5f, 0.25f) * Canvas.Size);
        Stage.Play(0.5f);
        Assert.Equal(0, action.fade);
        action.suppress = false;
        Stage.Step();
        // Pressed and released in the middle of the fade. The press must wait and then count once
        // when the action is fully visible.
        Press();
        Press(false);
        Assert.True(action.fade < 1);
        Assert.Equal(0, lamp.pressCount);
        Stage.Play(0.5f);
        Assert.Equal(1, lamp.pressCount);
    }

    [Fact]
    public void OverlayElementsWorkInClassicStyle()
    {
        // Must be in place before Init, so that the overlay elements are built in the Classic
        // style.
        UIManager.main = new Node("Classic").Add<UIManager_Classic>();
        var node = new Node("Lamp");
        int pressCount = 0;
        var action = (OverlayAction)node.Add(new OverlayAction { symbolName = "Lamp", placement = OverlayPlacement.BottomLeft });
        var label = (OverlayLabel)new Node("Readout").Add(new OverlayLabel { label = "88.5", placement = OverlayPlacement.BottomLeft });
        OverlayManager.main.Init();
        action.actionHandlers += () => pressCount++;
        Stage.Play(0.3f);
        var button = Stage.Find("/_Overlay_Classic/Lamp_Classic");
        var readout = Stage.Find("/_Overlay_Classic/Readout_Classic");
        var point = new Vector2(button.Position.X, button.Position.Y) * Canvas.Size;
        Click(point);
        Layer.Increment(Layer.Popups);
        // A counted popup blocks the overlay, so only the first click reaches the action.
        Click(point);
        Layer.Decrement(Layer.Popups);
        Assert.Equal(1, pressCount);
        // After a resize, the positions are the same as if the game had started at that size.
        Devices.Display.Resize(720, 1280);
        Stage.Play(0.2f);
        float narrow = readout.Position.X - button.Position.X;
        // Computes the layout afresh at the new size. The distance must equal the one that the
        // resize alone produced.
        OverlayManager.main.UpdateLayout();
        Assert.Equal(narrow, readout.Position.X - button.Position.X);
        Devices.Display.Resize(1920, 1080);
        Stage.Play(0.2f);
        // A longer text moves away from the button beside it.
        float initialX = readout.Position.X;
        // Both elements are anchored at the bottom left, so a wider label has to shift right to
        // stay clear of the button.
        label.SetLabel("1700 AM", true);
        Stage.Step();
        Assert.True(readout.Position.X > initialX);
    }
}
