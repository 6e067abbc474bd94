using Clv;
using Clv.UI;

namespace Tests.UI;

public class TabTests : InterfaceStage
{
    readonly List<string> chosen = [];
    readonly Node actor;

    public TabTests()
    {
        Stage.Find("_Managers").Add<ScreenManager>();
        actor = new Node("Joseph");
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
        Stage.Play(1);
        return tab;
    }

    /// <summary>Returns a point on the tab, from 0 (left) to 1 (right).</summary>
    static Vector2 On(Tab tab, float share) => (tab.GetViewportPosition() + new Vector2((share - 0.5f) * tab.area.X * View.frag.X, 0)) * Canvas.Size;

    [Fact]
    public void TheMouseLightsAndTakesASignAndMayStillGoAway()
    {
        var tab = Open("Look", "Talk", "Travel");
        var lift = actor.Add<Lift>();
        tab.SetListener(actor);
        Point(On(tab, 0.4f));
        Stage.Step();
        Assert.Equal((1, "focused "), (tab.selected, lift.heard));
        Press();
        Point(new Vector2(5, 5));
        Press(false);
        Stage.Step();
        Assert.Equal((-1, 0), (tab.selected, chosen.Count));
        Assert.False(tab.element.cursorLock);
        Click(On(tab, 1));
        Assert.Equal(["Travel"], chosen);
        Assert.Equal("focused left focused chosen ", lift.heard);
    }

    /// <summary>An object that fills the screen behind everything.</summary>
    class Background : Behaviour
    {
        public int pressed;
        public void OnPointerPress() => pressed++;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatIsPressedWhileItComesIsTakenOnceItStandsAndNothingBelowHearsIt(bool byFinger)
    {
        var ground = new Node("Ground") { Position = camera.ViewportToWorld(new Vector3(0.5f, 0.5f, 20)) };
        ground.Add(new BoxCollider { size = new Vector3(50, 50, 1) });
        var heard = ground.Add<Background>();
        var tab = Open("Look", "Talk");
        var place = On(tab, 0.7f);
        Click(new Vector2(20, 20));
        Assert.Equal(1, heard.pressed);
        Point(place);
        tab.Close();
        Stage.Play(0.5f);
        tab.Open();
        while (!tab.GetVisibleState()) Stage.Step();
        PressOnce(place, byFinger);
        Assert.True(tab.fade < 1);
        Assert.Empty(chosen);
        Stage.Play(0.5f);
        Assert.Equal(["Talk"], chosen);
        Assert.Equal(1, heard.pressed);
    }

    [Fact]
    public void ThePointerRidesAlong()
    {
        var tab = Open("Look", "Talk");
        Point(On(tab, 0.7f));
        Devices.Mouse.delta = default;
        var before = Pointer.position - tab.GetViewportPosition();
        actor.Position += new Vector3(1, 0, 0);
        Stage.Play(0.5f);
        Assert.Equal(1, tab.selected);
        Assert.True(Vector2.Distance(before, Pointer.position - tab.GetViewportPosition()) < 2 * View.frag.X);
    }

    static Rect Plate(Tab tab) => TabPositioner.Around(tab.GetViewportPosition() / View.frag, tab.area);

    /// <summary>Opens a tab for another actor, this many metres to the right of Joseph.</summary>
    (Node node, Tab tab) Neighbour(float metres)
    {
        var node = new Node("Neighbour") { Position = actor.Position + new Vector3(metres, 0, 0) };
        var tab = Open("Look");
        tab.SetTrackTransform(node);
        return (node, tab);
    }

    [Fact]
    public void SignsLieBesideEachOtherAndWhoCameFirstStays()
    {
        var first = Open("Talk");
        var alone = Plate(first);
        var (_, second) = Neighbour(0.3f);
        Stage.Play(1);
        Assert.False(Plate(first).Intersects(Plate(second)), $"{Plate(second)} lies on {Plate(first)}");
        Assert.True(Vector2.Distance(alone.Center, Plate(first).Center) < 1);
    }

    [Fact]
    public void ASignStaysWhileAHandReachesForItAndThenMakesWay()
    {
        var first = Open("Talk");
        var (_, second) = Neighbour(4);
        Stage.Play(1);
        actor.Position += new Vector3(3.7f, 0, 0);
        var before = Plate(second);
        for (int frame = 0; frame < 120; frame++) Point((before.Center + new Vector2(frame % 2, before.Height / 2 + 60)) * View.frag * Canvas.Size);
        Assert.True(Vector2.Distance(before.Center, Plate(second).Center) < 1);
        Point(new Vector2(5, 5));
        Stage.Play(2);
        Assert.False(Plate(first).Intersects(Plate(second)), $"{Plate(second)} lies on {Plate(first)}");
    }

    [Fact]
    public void ASignThatGoesRoundItsActorLeavesNothingOfItsOldWayAsideEvenUnderAHand()
    {
        actor.Position = camera.ViewportToWorld(new Vector3(0.02f, 0.4f, 12));
        var thing = new Node("Thing") { Position = camera.ViewportToWorld(new Vector3(0.08f, 0.46f, 12)) };
        thing.Add<KeepVisible>();
        thing.Add(new Frame { min = new Vector2(1.2f) });
        var tab = Open("Talk");
        Assert.True(Plate(tab).Center.Y < 0.38f * View.height, $"{Plate(tab)} is not below the thing");
        Point(new Vector2(0.3f, 0.4f) * Canvas.Size);
        Stage.Play(1);
        actor.Position = camera.ViewportToWorld(new Vector3(0.3f, 0.4f, 12));
        Stage.Play(2);
        Assert.True(Plate(tab).Y > 0.4f * View.height, $"{Plate(tab)} lies on its actor");
    }

    [Theory]
    [InlineData(0.03f)]
    [InlineData(0.3f)]
    public void AFingerChoosesOnceHoweverLongItStays(float seconds)
    {
        var tab = Open("Look", "Talk");
        foreach (float share in (float[])[0.2f, 0.7f])
        {
            Devices.TouchDown(1, On(tab, share));
            Stage.Play(seconds);
            Devices.TouchUp(1);
            Stage.Play(0.5f);
        }
        Assert.Equal(["Look", "Talk"], chosen);
    }

    [Fact]
    public void AGamepadGoesFromSignToSignAndWhatIsOfferedMayChange()
    {
        var tab = Open("Look", "Talk");
        Devices.Gamepad = new GamepadState();
        void Press(GamepadButton button)
        {
            Devices.Gamepad[button].Set(true);
            Stage.Play(0.1f);
            Devices.Gamepad[button].Set(false);
            Stage.Play(0.1f);
        }
        tab.SetPriorities([1, 2]);
        Press(GamepadButton.Left);
        Assert.True(Hint.current.Exists());
        Press(GamepadButton.South);
        tab.SetContents("Joseph", ["Look", "Travel", "Grab"]);
        tab.SetPriorities([1, 2, 3]);
        Stage.Step();
        Press(GamepadButton.South);
        tab.Close();
        Stage.Play(0.5f);
        Press(GamepadButton.South);
        Devices.Gamepad = null;
        Assert.Equal(["Look", "Grab"], chosen);
        Assert.False(Layer.IsPresent(Layer.Tabs) || Hint.current.Exists());
    }

    [Fact]
    public void NothingIsTakenFromATabThatIsNotFullyThere()
    {
        var tab = Open("Look");
        tab.SetAlpha(0.5f);
        Stage.Play(0.3f);
        Assert.Equal(0.5f, tab.fade);
        Click(On(tab, 0.5f));
        tab.SetAlpha(1);
        Layer.Enable(Layer.MainMenu);
        Stage.Play(0.3f);
        Assert.False(tab.GetVisibleState());
        Click(On(tab, 0.5f));
        Assert.Empty(chosen);
        Layer.Disable(Layer.MainMenu);
        Stage.Play(0.3f);
        tab.Remove();
        Stage.Step();
        Assert.False(Layer.IsPresent(Layer.Tabs));
    }

    class ActionListener : Behaviour
    {
        public int pressed;
        public void OnActionSelected() => pressed++;
    }

    [Fact]
    public void ASignOnTheScreenIsPressedInEveryWayAndGoesWhileSomebodyTalks()
    {
        var node = new Node("Lamp") { Position = new Vector3(0.5f, 0.25f, 0) };
        var lamp = node.Add<ActionListener>();
        var sign = (ScreenAction)node.Add(new ScreenAction { symbol = "Lamp", hideDuringCursorLock = true });
        Stage.Play(0.3f);
        Click(new Vector2(0.5f, 0.25f) * Canvas.Size);
        Assert.Equal(1, lamp.pressed);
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
        Assert.Equal(3, lamp.pressed);

        InputManager.Lock();
        Stage.Play(0.5f);
        Assert.Equal((0, 0), (sign.fade, Selectable.count));
        Assert.False(Layer.IsPresent(Layer.Overlay));
        Devices.Gamepad = null;
    }

    [Fact]
    public void ASignOnTheScreenTakesThePressThatCameTooEarly()
    {
        var node = new Node("Lamp") { Position = new Vector3(0.5f, 0.25f, 0) };
        var lamp = node.Add<ActionListener>();
        var sign = (ScreenAction)node.Add(new ScreenAction { symbol = "Lamp", suppress = true });
        Point(new Vector2(0.5f, 0.25f) * Canvas.Size);
        Stage.Play(0.5f);
        Assert.Equal(0, sign.fade);
        sign.suppress = false;
        Stage.Step();
        Press();
        Press(false);
        Assert.True(sign.fade < 1);
        Assert.Equal(0, lamp.pressed);
        Stage.Play(0.5f);
        Assert.Equal(1, lamp.pressed);
    }

    [Fact]
    public void TheEdgesOfTheScreenAreTypedToo()
    {
        UIManager.main = new Node("Classic").Add<UIManager_Classic>();
        var node = new Node("Lamp");
        int pressed = 0;
        var action = (OverlayAction)node.Add(new OverlayAction { symbolName = "Lamp", placement = OverlayPlacement.BottomLeft });
        var label = (OverlayLabel)new Node("Readout").Add(new OverlayLabel { label = "88.5", placement = OverlayPlacement.BottomLeft });
        OverlayManager.main.Init();
        action.actionHandlers += () => pressed++;
        Stage.Play(0.3f);
        var sign = Stage.Find("/_Overlay_Classic/Lamp_Classic");
        var readout = Stage.Find("/_Overlay_Classic/Readout_Classic");
        var place = new Vector2(sign.Position.X, sign.Position.Y) * Canvas.Size;
        Click(place);
        Layer.Increment(Layer.Popups);
        Click(place);
        Layer.Decrement(Layer.Popups);
        Assert.Equal(1, pressed);
        // After a resize, the positions are the same as if the game had started at that size.
        Devices.Display.Resize(720, 1280);
        Stage.Play(0.2f);
        float narrow = readout.Position.X - sign.Position.X;
        OverlayManager.main.UpdateLayout();
        Assert.Equal(narrow, readout.Position.X - sign.Position.X);
        Devices.Display.Resize(1920, 1080);
        Stage.Play(0.2f);
        // A longer text moves away from the button beside it.
        float before = readout.Position.X;
        label.SetLabel("1700 AM", true);
        Stage.Step();
        Assert.True(readout.Position.X > before);
    }
}
