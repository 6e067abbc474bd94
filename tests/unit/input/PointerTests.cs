/*
 * Tests how mouse, touch and emulated input become pointer events on objects of the scene, and how
 * input locks and scrolling behave. Each test moves the simulated devices, advances the stage by
 * single frames and compares the recorded events as text, so their order and number matter. The
 * constructor clears devices and cursor state left by earlier tests before it builds the scene.
 * Pixels are computed from the camera, which must exist before the first GetPixel call for a box.
 */
using Clv;

namespace Tests.Input;

/// <summary>Uses two boxes in front of a camera, A on the left and B on the right, which record their events.</summary>
public class PointerTests : TestStage
{
    static readonly List<string> log = [];

    /// <summary>
    /// The methods are private and called by name. In the log, "+" means enter, "=" over and "-"
    /// exit.
    /// </summary>
    class EventRecorder : Behaviour
    {
        void OnPointerEnter() => log.Add(name + "+");
        void OnPointerOver() => log.Add(name + "=");
        void OnPointerExit() => log.Add(name + "-");
        void OnPointerPress() => log.Add(name + " press");
        void OnPointerDrag() => log.Add(name + " drag");
        void OnPointerRelease() => log.Add(name + " release");
        void OnPointerReleaseAsButton() => log.Add(name + " click");
        void OnTap() => log.Add(name + " tap");
    }

    public PointerTests()
    {
        log.Clear();
        Devices.ReleaseAll();
        Devices.Touches.Clear();
        Devices.Mouse.Position = default;
        Cursor.Disable();
        Touches.Disable();
        Stage.Build(() =>
        {
            new Node("Events").Add<EventManager>();
            new Node("Input").Add<InputManager>();
            new Node("Camera") { tag = "MainCamera", LocalPosition = new Vector3(0, 0, -10) }.Add<Camera>();
            CreateBox("A", -3);
            CreateBox("B", 3);
        });

        static void CreateBox(string name, float x)
        {
            var box = new Node(name) { LocalPosition = new Vector3(x, 0, 0) };
            box.Add<BoxCollider>();
            box.Add<EventRecorder>();
        }
    }

    /// <summary>
    /// The dot stands for a point in the middle near the upper edge, which neither box covers.
    /// Other names are looked up in the scene and projected through the camera.
    /// </summary>
    static Vector2 GetPixel(char name) => name == '.' ? ToPixel(new Vector2(0.5f, 0.9f)) : ToPixel(Flatten(Camera.Main.WorldToViewport(Stage.Find(name.ToString()).Position)));
    static Vector2 Flatten(Vector3 v) => new(v.X, v.Y);
    static Vector2 ToPixel(Vector2 viewportPoint) => viewportPoint * new Vector2(Devices.Display.Width, Devices.Display.Height);

    static string TakeLog()
    {
        string all = string.Join(", ", log);
        log.Clear();
        return all;
    }

    static void MoveMouse(char target, bool isDown)
    {
        var pixel = GetPixel(target);
        // The delta has to be computed before the position is overwritten, or it would always be
        // 0.
        Devices.Mouse.Delta += pixel - Devices.Mouse.Position;
        Devices.Mouse.Position = pixel;
        Devices.Mouse.Left.Set(isDown);
    }

    [Theory]
    [InlineData(2, "A+, A press")]
    [InlineData(0, "")]
    public void ColliderBlocksPointerUnlessItsLayerIsIgnored(int layer, string expectedLog)
    {
        // Stands between the camera at z = -10 and box A at z = 0, and is wide enough to cover the
        // centre of A. In layer 0 it takes the events, while in layer 2 the pointer passes
        // through.
        var blocker = new Node("Henk") { layer = layer, LocalPosition = new Vector3(-2.7f, 0, -1) };
        blocker.Add(new BoxCollider { size = new Vector3(2) });
        Stage.Step();
        MoveMouse('A', false);
        Stage.Step();
        MoveMouse('A', true);
        Stage.Step();
        // The number of "over" events is not the point here, so "A+, A=, A press" is shortened to
        // "A+, A press".
        Assert.Equal(expectedLog, TakeLog().Replace("A=, ", ""));
    }

    [Fact]
    public void InterfaceCollidersDoNotBlockScene()
    {
        // The large collider also lies in front of A, but in layer 6, which must not keep the
        // pointer from the box.
        var radio = new Node("Radio") { layer = 6, LocalPosition = new Vector3(-2, 0, -3) };
        ((BoxCollider)radio.Add<BoxCollider>()).size = new Vector3(9);
        MoveMouse('A', false);
        Stage.Step();
        Assert.Equal("A+", TakeLog());
    }

    // The target of the mouse in each frame ("." is neither box), with "!" while the button is pressed.
    [Theory]
    [InlineData("A A A! A! A", "A+, A=, A=, A press, A=, A drag, A=, A release, A click")]
    [InlineData("A! B! B", "A+, A press, A-, B+, A drag, B=, A release")]
    [InlineData(".! A! A A!", "A+, A=, A=, A press")]
    public void MouseSendsPointerEventsInOrder(string frames, string expectedLog)
    {
        // Drag and release go to the box where the press began, even when the pointer is over the
        // other one, and a click needs the release over that same box. A button that was already
        // down on entering A gives no press; only the next one does.
        foreach (string frame in frames.Split(' '))
        {
            MoveMouse(frame[0], frame.EndsWith('!'));
            Stage.Step();
        }
        Assert.Equal(expectedLog, TakeLog());
    }

    [Fact]
    public void ClickWithinOneFrameIsDetected()
    {
        MoveMouse('A', false);
        Stage.Step();
        log.Clear();
        Devices.Mouse.Left.Set(true);
        // Both changes happen before the next step. They must be spread over two frames, press
        // first, instead of cancelling each other out.
        Devices.Mouse.Left.Set(false);
        Stage.Step();
        Stage.Step();
        Assert.Equal("A=, A press, A=, A release, A click", TakeLog());
    }

    [Fact]
    public void FirstClickHitsCurrentMousePosition()
    {
        Stage.Step();
        // No frame passes between the movement and the press, so the press must use the new
        // position and not the one seen in the previous step.
        Devices.Mouse.Position = GetPixel('B');
        Devices.Mouse.Left.Set(true);
        Stage.Step();
        Devices.Mouse.Left.Set(false);
        Stage.Step();
        Assert.Equal("B+, B press, B=, B release, B click", TakeLog());
    }

    [Fact]
    public void ShortTouchTapsAndLongTouchPresses()
    {
        Stage.Step();
        Devices.TouchDown(1, GetPixel('A'));
        Devices.TouchUp(1);
        Stage.Step();
        Stage.Step();
        Assert.True(Tap.main.pinging);
        // A short touch gives only a tap, without enter, press or click.
        Assert.Equal("A tap", TakeLog());

        Stage.Play(0.3f);
        Devices.TouchDown(2, GetPixel('B'));
        Stage.Play(0.2f);
        // The number of "over" and "drag" events depends on how many frames fit into the 0.2
        // seconds, so only the beginning is compared.
        Assert.StartsWith("A-, B+, B press, B=, B drag", TakeLog());
        Devices.TouchUp(2);
        Stage.Step();
        Assert.Equal("B=, B release, B click", TakeLog());
        // Waits for a late tap, which a touch that has already become a press must not cause.
        Stage.Play(0.5f);
        Assert.Equal("", TakeLog());
    }

    [Fact]
    public void TwoFingerTouchDoesNotTap()
    {
        Devices.TouchDown(1, GetPixel('A'));
        Stage.Step();
        // The second finger comes down while the first is still there. From then on neither may
        // tap, even though they are lifted one after the other.
        Devices.TouchDown(2, GetPixel('B'));
        Stage.Step();
        Devices.TouchUp(1);
        Stage.Step();
        Devices.TouchUp(2);
        Stage.Play(0.2f);
        Assert.Equal("", TakeLog());
    }

    [Fact]
    public void TouchReplacesMouseImmediately()
    {
        MoveMouse('B', false);
        Stage.Step();
        Assert.Equal(InputManager.Device.Mouse, InputManager.device);
        log.Clear();
        Devices.TouchDown(1, GetPixel('A'));
        Stage.Step();
        Devices.TouchUp(1);
        Stage.Step();
        Assert.Equal(InputManager.Device.Touchscreen, InputManager.device);
        // The box under the mouse is left as soon as the finger takes over, and the touch still
        // counts as a tap.
        Assert.Equal("B-, A tap", TakeLog());
    }

    [Fact]
    public void EmulatedPointerSendsSameEventsAsMouse()
    {
        Devices.Touches.Clear();
        // The pointer takes a position from 0 to 1, so the pixel is divided by the display size.
        var pointer = new EmulatedPointer(GetPixel('A') / new Vector2(Devices.Display.Width, Devices.Display.Height));
        foreach (bool isPressed in (bool[])[false, true, true, false])
        {
            pointer.press = isPressed;
            // Each call does the work of one frame, without a step of the stage. Cancel then
            // leaves the box, which adds the final "A-".
            pointer.Dispatch();
        }
        pointer.Cancel();
        Assert.Equal("A+, A=, A press, A=, A drag, A=, A release, A click, A-", TakeLog());
    }

    // Steps of scripts and windows, whether objects react to the mouse afterwards, and the events that were raised.
    [Theory]
    [InlineData("lock", false, "disabled")]
    [InlineData("lock lock release", true, "disabled disabled enabled")]
    [InlineData("lock escape", true, "disabled escaped")]
    [InlineData("escape lock", true, "escaped")]
    [InlineData("escape lock return", false, "escaped returned")]
    [InlineData("lock escape release return", true, "disabled escaped returned")]
    public void InputLockAppliesUnlessWindowEscapes(string steps, bool isHit, string expectedEvents)
    {
        // Starts beside the boxes, so that the later movement to A gives an enter event if the
        // input is not locked.
        MoveMouse('.', false);
        Stage.Step();
        var events = new List<string>();
        foreach (string name in (string[])["disabled", "enabled", "escaped", "returned"])
            EventManager.AddEventListener("input-" + name, () => events.Add(name));
        // Locks do not add up: one release ends two of them. While a window has escaped, locking
        // and releasing raise no events, but the new state applies after the return, as the last
        // two cases show.
        foreach (string step in steps.Split(' '))
            ((Action)(step switch { "lock" => InputManager.Lock, "release" => InputManager.Release, "escape" => InputManager.Escape, _ => InputManager.Return }))();
        MoveMouse('A', false);
        Stage.Step();
        Assert.Equal(isHit ? "A+" : "", TakeLog());
        Assert.Equal(expectedEvents, string.Join(" ", events));
    }

    [Fact]
    public void DisconnectedMouseDoesNotScroll()
    {
        float ScrollOnce()
        {
            Devices.Mouse.Scroll = Vector2.UnitY;
            Stage.Step();
            return InputGlobal.scrollDelta;
        }
        // Shows first that scrolling works with a mouse, so that the 0 afterwards can only come
        // from its absence.
        Assert.Equal(1, ScrollOnce());
        Devices.Mouse.IsPresent = false;
        float scroll = ScrollOnce();
        // Put back before the assertion, so that a failure would not leave the other tests without
        // a mouse.
        Devices.Mouse.IsPresent = true;
        Assert.Equal(0, scroll);
    }
}
