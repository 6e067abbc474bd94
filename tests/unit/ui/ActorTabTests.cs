/*
 * Checks how an ActorTab is placed, shown and operated by mouse, finger, scripted cursor and
 * gamepad. Open builds a tab that follows the actor and waits until it has finished opening. Tests
 * then send input at points relative to the tab and compare chosenActions, which the tab's action
 * handler fills in order. Symbols share the width of the tab from left to right, so the horizontal
 * fraction of a point decides which action it hits.
 */
using Clv;
using Clv.UI;
using Clv.UI.Modern;

namespace Tests.UI;

public class ActorTabTests : InterfaceStage
{
    readonly List<string> chosenActions = [];
    readonly Node actor;

    public ActorTabTests() => actor = new Node("Joseph");

    ActorTab Open(ActorTabPlacement rest = ActorTabPlacement.Above, params string[] symbols)
    {
        var tab = ActorTab.Create("Tab", rest);
        tab.SetTrackTransform(actor);
        tab.SetLocking(ActorTabLocking.Orbit);
        tab.SetActionHandler(chosenActions.Add);
        tab.SetContents("Joseph", symbols);
        tab.Open();
        // Leaves time for the opening to finish, since a press during it takes effect only later.
        Stage.Play(1);
        return tab;
    }

    /// <summary>Places the actor where the camera shows it at this viewport position.</summary>
    void PlaceActor(float x, float y) => actor.Position = camera.ViewportToWorld(new Vector3(x, y, 12));

    [Fact]
    public void PressAndReleaseOnSameActionChoosesIt()
    {
        PlaceActor(0.5f, 0.4f);
        var tab = Open(symbols: ["Look", "Talk", "Travel"]);
        Assert.True(Layer.IsPresent(Layer.Tabs));
        // Setting the same contents again must not cancel the press.
        void RepeatContents() => tab.SetContents("Joseph", ["Look", "Talk", "Travel"]);
        // With three symbols, 0.5 lies on Talk, 0.1 on Look and 0.9 on Travel.
        MoveMouseTo(GetPointOn(tab.node, 0.5f, 0.3f));
        RepeatContents();
        Press();
        RepeatContents();
        // The press alone chooses nothing. The action follows only after the release.
        Assert.Empty(chosenActions);
        Press(false);
        RepeatContents();
        Stage.Step();
        Assert.Equal(["Talk"], chosenActions);

        MoveMouseTo(GetPointOn(tab.node, 0.1f, 0.3f));
        Press();
        // The press began on Look and ends on Travel, so neither may be chosen.
        MoveMouseTo(GetPointOn(tab.node, 0.9f, 0.3f));
        Press(false);
        Stage.Step();
        Assert.Equal(["Talk"], chosenActions);
    }

    [Fact]
    public void TabIsHiddenWhileMainMenuIsOpen()
    {
        PlaceActor(0.5f, 0.4f);
        var tab = Open(symbols: "Look");
        Layer.Enable(Layer.MainMenu);
        Stage.Play(0.3f);
        // The tab was not closed, only hidden, and has to reappear by itself when the menu goes
        // away.
        Assert.False(tab.GetVisibleState());
        Layer.Disable(Layer.MainMenu);
        Stage.Play(0.3f);
        Assert.True(tab.GetVisibleState());
    }

    [Fact]
    public void TapChoosesActionUnderFinger()
    {
        PlaceActor(0.5f, 0.4f);
        var tab = Open(symbols: ["Look", "Talk"]);
        // With two symbols, 0.2 falls on Look and 0.7 on Talk.
        foreach (float x in (float[])[0.2f, 0.7f])
        {
            Devices.TouchDown(1, GetPointOn(tab.node, x, 0.3f));
            // Time passes between touch and release, so that the tab sees them in different
            // frames.
            Stage.Play(0.1f);
            Devices.TouchUp(1);
            Stage.Play(0.1f);
        }
        Assert.Equal(["Look", "Talk"], chosenActions);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EarlyPressTakesEffectWhenTabIsVisible(bool byFinger)
    {
        PlaceActor(0.5f, 0.4f);
        var tab = Open(symbols: ["Look", "Talk"]);
        var position = GetPointOn(tab.node, 0.7f, 0.3f);
        MoveMouseTo(position);
        // Closes and reopens the tab to catch it at the first step where it is visible but still
        // opening.
        tab.Close();
        Stage.Play(0.5f);
        tab.Open();
        while (!tab.GetVisibleState()) Stage.Step();
        PressOnce(position, byFinger);
        // The press is remembered rather than lost: nothing is chosen yet, and Talk follows once
        // the tab has opened.
        Assert.Empty(chosenActions);
        Stage.Play(0.5f);
        Assert.Equal(["Talk"], chosenActions);
    }

    /// <summary>
    /// A touch belongs to the opening of the tab in which it began. Lifting the finger while the
    /// tab is closed, or after it has reopened, must not choose the action underneath.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TabClosedUnderFingerChoosesNothingWhenReopened(bool fingerStays)
    {
        PlaceActor(0.5f, 0.4f);
        var tab = Open(symbols: ["Look", "Talk"]);
        Devices.TouchDown(1, GetPointOn(tab.node, 0.7f, 0.3f));
        Stage.Play(0.1f);
        tab.Close();
        Stage.Play(0.5f);
        if (!fingerStays) Devices.TouchUp(1);
        Stage.Play(0.1f);
        tab.Open();
        Stage.Play(0.5f);
        if (fingerStays) Devices.TouchUp(1);
        Stage.Play(0.1f);
        Assert.Empty(chosenActions);
    }

    [Fact]
    public void ObjectInFrontOfTabBlocksPress()
    {
        PlaceActor(0.5f, 0.4f);
        var tab = Open(symbols: "Look");
        var position = GetPointOn(tab.node);
        var above = LayerUtility.GetLayerCamera(Layer.Widgets);
        // Projects the tab's canvas point through the camera of the Widgets layer, so that the
        // radio covers exactly the spot that is clicked.
        var radio = new Node("Radio") { layer = 6, LocalPosition = above.ViewportToWorld(new Vector3(position / Canvas.Size, 1)) };
        radio.Add<BoxCollider>();
        Stage.Step();
        Click(position);
        Assert.Empty(chosenActions);
        // The same click works once the radio is inactive, which proves that its collider was the
        // obstacle.
        radio.IsActive = false;
        Click(position);
        Assert.Equal(["Look"], chosenActions);
    }

    [Fact]
    public void ScriptedCursorChoosesActionWhileInputIsLocked()
    {
        PlaceActor(0.5f, 0.4f);
        var tab = Open(symbols: ["Look", "Talk"]);
        var listener = actor.Add<TabListener>();
        tab.SetListener(actor);
        var position = GetPointOn(tab.node, 0.7f, 0.3f);
        InputManager.Lock();
        Click(position);
        // Moves the real mouse off the tab, so that later events can come only from the scripted
        // cursor.
        MoveMouseTo(default);
        Assert.Equal(("", 0), (listener.events, chosenActions.Count));

        // The scripted cursor uses viewport coordinates from 0 to 1, hence the division by the
        // canvas size.
        var input = InputManager.main;
        (input.fakeCursor, input.fakeCursorPosition) = (true, position / Canvas.Size);
        Stage.Play(0.1f);
        // Press and release are separated by playing time, because the choice needs both to be
        // seen on the same symbol.
        input.fakeCursorPressed = true;
        Stage.Play(0.1f);
        input.fakeCursorPressed = false;
        Stage.Play(0.1f);
        // Removing the cursor counts as leaving the tab and produces the final "left".
        input.fakeCursor = false;
        Stage.Play(0.1f);
        Assert.Equal(["Talk"], chosenActions);
        Assert.Equal("focused chosen left ", listener.events);
    }

    [Fact]
    public void GamepadSelectsSymbolsOnlyWhileTabIsOpen()
    {
        PlaceActor(0.5f, 0.4f);
        var tab = Open(symbols: ["Look", "Talk"]);
        // The higher number is selected first, so the first Exec chooses Talk, and cycling by -1
        // moves to Look.
        tab.SetPriorities([1, 2]);
        Selectable.Enable();
        Selectable.Exec();
        Selectable.Cycle(-1);
        Selectable.Exec();
        tab.Close();
        Stage.Play(0.5f);
        // The tab is closed by now, so this call must not add a third action.
        Selectable.Exec();
        Selectable.Disable();
        Assert.Equal(["Talk", "Look"], chosenActions);
    }

    /// <summary>
    /// The resting side is kept if the tab fits there. Near the top it moves to the side with more
    /// room: right at x = 0.2, left at x = 0.8. At x = 0.98 there is no room on the right, so it
    /// flips to the left.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0.5f, ActorTabPlacement.Above, ActorTabPlacement.Above)]
    [InlineData(0.2f, 0.85f, ActorTabPlacement.Above, ActorTabPlacement.Right)]
    [InlineData(0.8f, 0.85f, ActorTabPlacement.Above, ActorTabPlacement.Left)]
    [InlineData(0.98f, 0.5f, ActorTabPlacement.Right, ActorTabPlacement.Left)]
    public void TabChoosesFreeSideAtEveryDisplaySize(float x, float y, ActorTabPlacement rest, ActorTabPlacement expected)
    {
        foreach (int height in (int[])[576, 1080, 2160])
        {
            // Keeps the ratio 16:9, for example 1024 by 576, so only the resolution varies.
            Devices.Display.Resize(height * 16 / 9, height);
            PlaceActor(x, y);
            var tab = Open(rest, "Look");
            Assert.Equal(expected, tab.placement);
            var box = tab.Get<Rectangle>().WorldBox;
            Assert.True(box.X >= 0 && box.Y >= 0 && box.Right <= Canvas.Width && box.Top <= Canvas.Height);
            // Removed at once, so that the next size is tested with a single tab.
            tab.node.DestroyNow();
        }
    }
}
