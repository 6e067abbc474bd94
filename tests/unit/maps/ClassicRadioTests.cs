/*
 * Operates the Classic radio window with a simulated mouse and gamepad and compares the result
 * with the state of Radio.main. Open brings up the window over the Overworld scene; GetCentre then
 * turns a control's position into a point on the screen, and Move or Tap acts on it. Input devices
 * are shared, so a test releases the buttons it holds.
 */
using Clv;
using Clv.RadioClassic;

namespace Tests.Maps;

/// <summary>The radio in the Classic style, over the road map.</summary>
public class ClassicRadioTests : PlayerStage
{
    /// <summary>
    /// Runs before each test, as xUnit creates a new instance for every one, and so before Open
    /// enters the scene.
    /// </summary>
    public ClassicRadioTests() => GameSettings.main.epoch = Epoch.Classic;

    public override void Dispose()
    {
        // The gamepad is static and would otherwise still be connected in the next test.
        Devices.Gamepad = null;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    static RadioWindow Window => RadioWindow.main;

    static void Open()
    {
        Assert.True(Stage.Enter("Overworld"));
        Stage.Play(0.5f);
        Radio.main.OpenWindow();
        Stage.Play(0.5f);
    }

    /// <summary>
    /// Node positions are fractions of the screen, and the pointer needs pixels.
    /// </summary>
    static Vector2 GetCentre(Component part) => new Vector2(part.node.Position.X, part.node.Position.Y) * Screen;

    static void Move(Vector2 to)
    {
        // Delta must be calculated before Position is overwritten, or it would be zero.
        Devices.Mouse.Delta = to - Devices.Mouse.Position;
        Devices.Mouse.Position = to;
        Stage.Step();
    }

    [Fact]
    public void OneKnobRevolutionCoversWholeDial()
    {
        Open();
        var knob = GetCentre(Window.trigger_t);
        Vector2 GetPoint(float degrees) => knob + 40 * new Vector2(MathF.Sin(degrees * Rotations.ToRadians), MathF.Cos(degrees * Rotations.ToRadians));
        // The drag starts off the axis to show that only the turn since the press counts: 90
        // degrees further gives 0.25, wherever it began.
        Move(GetPoint(-30));
        Devices.Mouse.Left.Set(true);
        Stage.Step();
        for (int angle = 0; angle <= 360; angle += 12)
        {
            Move(GetPoint(angle - 30));
            Assert.Equal(angle / 360f, Radio.main.frequency, 0.01f);
        }
        Devices.Mouse.Left.Set(false);
        Stage.Step();
        Assert.False(Radio.main.seeking);
    }

    [Fact]
    public void AllControlsReactToPointer()
    {
        Open();
        Tap(GetCentre(Window.trigger_p));
        Tap(GetCentre(Window.trigger_b));
        Assert.True(Radio.main.power && Radio.main.band == Radio.RadioBand.FM);
        Tap(GetCentre(Window.trigger_t));
        Assert.True(Radio.main.seeking);
        Tap(GetCentre(Window.trigger_t));
        // The first and last number of a scale are at its ends.
        var (scale, glyph) = (GetCentre(Window.trigger_s), Window.glyph.X);
        Devices.Mouse.Left.Set(true);
        Move(scale + new Vector2(8 * glyph, 0));
        // The drag goes one glyph too far and back, so the frequency has to follow the pointer in
        // both directions.
        Move(scale + new Vector2(7 * glyph, 0));
        Devices.Mouse.Left.Set(false);
        Stage.Step();
        // Thirty glyphs have 29 gaps between the first and the last, so seven to the right of the
        // centre are 0.5 + 7 / 29 = 0.741.
        Assert.Equal(0.5f + 7f / 29, Radio.main.frequency, 0.01f);
        Tap(new Vector2(0.5f, 0.9f) * Screen);
        Stage.Play(0.5f);
        Assert.False(Window.isOpened || Actor.suppressAll || Stick.locked);
    }

    [Fact]
    public void RadioFitsNarrowWindow()
    {
        Open();
        Devices.Display.Resize(560, 1000);
        Stage.Play(0.5f);
        // The lever is measured at its left edge, half its size from the centre, but the knob at
        // its centre.
        var (lever, knob) = (GetCentre(Window.trigger_p) - Window.trigger_p.GetSize() * Screen / 2, GetCentre(Window.trigger_t));
        Assert.True(lever.X >= 0 && knob.X < Screen.X, $"{lever} {knob}");
    }

    [Fact]
    public void GamepadSelectsControlsAndTunes()
    {
        Open();
        var pad = Devices.Gamepad = new GamepadState();
        Press(pad[GamepadButton.South]);
        Stage.Play(0.5f);
        Assert.Equal(0, Window.selectedControl);
        var selections = new List<int>();
        for (int i = 0; i < 4; i++)
        {
            Press(i < 3 ? pad[GamepadButton.Right] : pad[GamepadButton.Left]);
            selections.Add(Window.selectedControl);
        }
        // The selection wraps around three controls: right from 2 leads to 0, and left from 0 to
        // 2.
        Assert.Equal([1, 2, 0, 2], selections);
        float initialFrequency = Radio.main.frequency;
        pad.RightStick = new Vector2(1, 0);
        Stage.Play(1);
        Assert.Equal(initialFrequency + 0.3125f, Radio.main.frequency, 0.03f);

        // A conversation closes the radio.
        EventManager.TriggerEvent("start-conversation");
        Stage.Play(0.5f);
        Assert.Equal((false, false, false, false), (Window.isOpened, Actor.suppressAll, Stick.locked, Window.hint.Exists()));

        static void Press(ButtonState button)
        {
            button.Set(true);
            Stage.Play(0.05f);
            button.Set(false);
            // The pause after the release makes the next call count as a new press.
            Stage.Play(0.1f);
        }
    }
}
