using Clv;

namespace Tests.Input;

/// <summary>Uses two boxes in front of a camera, A on the left and B on the right, which record their events.</summary>
public class PointerTests : TestStage
{
    static readonly List<string> heard = [];

    class Ear : Behaviour
    {
        void OnPointerEnter() => heard.Add(name + "+");
        void OnPointerOver() => heard.Add(name + "=");
        void OnPointerExit() => heard.Add(name + "-");
        void OnPointerPress() => heard.Add(name + " press");
        void OnPointerDrag() => heard.Add(name + " drag");
        void OnPointerRelease() => heard.Add(name + " release");
        void OnPointerReleaseAsButton() => heard.Add(name + " click");
        void OnTap() => heard.Add(name + " tap");
    }

    public PointerTests()
    {
        heard.Clear();
        Devices.ReleaseAll();
        Devices.Touches.Clear();
        Devices.Mouse.position = default;
        Cursor.Disable();
        Touches.Disable();
        Stage.Build(() =>
        {
            new Node("Events").Add<EventManager>();
            new Node("Input").Add<InputManager>();
            new Node("Camera") { tag = "MainCamera", LocalPosition = new Vector3(0, 0, -10) }.Add<Camera>();
            Box("A", -3);
            Box("B", 3);
        });

        static void Box(string name, float x)
        {
            var box = new Node(name) { LocalPosition = new Vector3(x, 0, 0) };
            box.Add<BoxCollider>();
            box.Add<Ear>();
        }
    }

    static Vector2 Place(char name) => name == '.' ? Pixel(new Vector2(0.5f, 0.9f)) : Pixel(Flat(Camera.Main.WorldToViewport(Stage.Find(name.ToString()).Position)));
    static Vector2 Flat(Vector3 v) => new(v.X, v.Y);
    static Vector2 Pixel(Vector2 share) => share * new Vector2(Devices.Display.Width, Devices.Display.Height);

    static string Heard()
    {
        string all = string.Join(", ", heard);
        heard.Clear();
        return all;
    }

    static void Mouse(char place, bool down)
    {
        var pixel = Place(place);
        Devices.Mouse.delta += pixel - Devices.Mouse.position;
        Devices.Mouse.position = pixel;
        Devices.Mouse.left.Set(down);
    }

    [Theory]
    [InlineData(2, "A+, A press")]
    [InlineData(0, "")]
    public void WhoeverWalksPastIsInNobodysWayButAWallIs(int layer, string expected)
    {
        var passing = new Node("Henk") { layer = layer, LocalPosition = new Vector3(-2.7f, 0, -1) };
        passing.Add(new BoxCollider { size = new Vector3(2) });
        Stage.Step();
        Mouse('A', false);
        Stage.Step();
        Mouse('A', true);
        Stage.Step();
        Assert.Equal(expected, Heard().Replace("A=, ", ""));
    }

    [Fact]
    public void TheInterfaceAroundTheOriginIsNotInTheWayOfTheScene()
    {
        var radio = new Node("Radio") { layer = 6, LocalPosition = new Vector3(-2, 0, -3) };
        ((BoxCollider)radio.Add<BoxCollider>()).size = new Vector3(9);
        Mouse('A', false);
        Stage.Step();
        Assert.Equal("A+", Heard());
    }

    // The mouse position in each frame, with "!" while the button is pressed.
    [Theory]
    [InlineData("A A A! A! A", "A+, A=, A=, A press, A=, A drag, A=, A release, A click")]
    [InlineData("A! B! B", "A+, A press, A-, B+, A drag, B=, A release")]
    [InlineData(".! A! A A!", "A+, A=, A=, A press")]
    public void TheMouseTellsWhatItDoes(string frames, string expected)
    {
        foreach (string frame in frames.Split(' '))
        {
            Mouse(frame[0], frame.EndsWith('!'));
            Stage.Step();
        }
        Assert.Equal(expected, Heard());
    }

    [Fact]
    public void AClickBetweenTwoFramesIsNotLost()
    {
        Mouse('A', false);
        Stage.Step();
        heard.Clear();
        Devices.Mouse.left.Set(true);
        Devices.Mouse.left.Set(false);
        Stage.Step();
        Stage.Step();
        Assert.Equal("A=, A press, A=, A release, A click", Heard());
    }

    [Fact]
    public void AMouseThatHasNotMovedYetClicksWhereItIs()
    {
        Stage.Step();
        Devices.Mouse.position = Place('B');
        Devices.Mouse.left.Set(true);
        Stage.Step();
        Devices.Mouse.left.Set(false);
        Stage.Step();
        Assert.Equal("B+, B press, B=, B release, B click", Heard());
    }

    [Fact]
    public void AShortTouchTapsAndALongOnePresses()
    {
        Stage.Step();
        Devices.TouchDown(1, Place('A'));
        Devices.TouchUp(1);
        Stage.Step();
        Stage.Step();
        Assert.True(Tap.main.pinging);
        Assert.Equal("A tap", Heard());

        Stage.Play(0.3f);
        Devices.TouchDown(2, Place('B'));
        Stage.Play(0.2f);
        Assert.StartsWith("A-, B+, B press, B=, B drag", Heard());
        Devices.TouchUp(2);
        Stage.Step();
        Assert.Equal("B=, B release, B click", Heard());
        Stage.Play(0.5f);
        Assert.Equal("", Heard());
    }

    [Fact]
    public void TwoFingersNeverTap()
    {
        Devices.TouchDown(1, Place('A'));
        Stage.Step();
        Devices.TouchDown(2, Place('B'));
        Stage.Step();
        Devices.TouchUp(1);
        Stage.Step();
        Devices.TouchUp(2);
        Stage.Play(0.2f);
        Assert.Equal("", Heard());
    }

    [Fact]
    public void AFingerTakesOverFromTheMouseAtOnce()
    {
        Mouse('B', false);
        Stage.Step();
        Assert.Equal(InputManager.Device.Mouse, InputManager.device);
        heard.Clear();
        Devices.TouchDown(1, Place('A'));
        Stage.Step();
        Devices.TouchUp(1);
        Stage.Step();
        Assert.Equal(InputManager.Device.Touchscreen, InputManager.device);
        Assert.Equal("B-, A tap", Heard());
    }

    [Fact]
    public void APointerOfItsOwnTellsTheSame()
    {
        Devices.Touches.Clear();
        var pointer = new EmulatedPointer(Place('A') / new Vector2(Devices.Display.Width, Devices.Display.Height));
        foreach (bool press in (bool[])[false, true, true, false])
        {
            pointer.press = press;
            pointer.Dispatch();
        }
        pointer.Cancel();
        Assert.Equal("A+, A=, A press, A=, A drag, A=, A release, A click, A-", Heard());
    }

    // Steps of scripts and windows, whether objects react to the mouse afterwards, and the events that were raised.
    [Theory]
    [InlineData("lock", false, "disabled")]
    [InlineData("lock lock release", true, "disabled disabled enabled")]
    [InlineData("lock escape", true, "disabled escaped")]
    [InlineData("escape lock", true, "escaped")]
    [InlineData("escape lock return", false, "escaped returned")]
    [InlineData("lock escape release return", true, "disabled escaped returned")]
    public void ScriptsTakeTheInputAndWindowsHaveItAllTheSame(string steps, bool hears, string told)
    {
        Mouse('.', false);
        Stage.Step();
        var events = new List<string>();
        foreach (string name in (string[])["disabled", "enabled", "escaped", "returned"])
            EventManager.AddEventListener("input-" + name, () => events.Add(name));
        foreach (string step in steps.Split(' '))
            ((Action)(step switch { "lock" => InputManager.Lock, "release" => InputManager.Release, "escape" => InputManager.Escape, _ => InputManager.Return }))();
        Mouse('A', false);
        Stage.Step();
        Assert.Equal(hears ? "A+" : "", Heard());
        Assert.Equal(told, string.Join(" ", events));
    }

    [Fact]
    public void TheWheelOfAMouseThatIsGoneStandsStill()
    {
        float Turn()
        {
            Devices.Mouse.scroll = Vector2.UnitY;
            Stage.Step();
            return InputGlobal.scrollDelta;
        }
        Assert.Equal(1, Turn());
        Devices.Mouse.present = false;
        float turned = Turn();
        Devices.Mouse.present = true;
        Assert.Equal(0, turned);
    }
}
