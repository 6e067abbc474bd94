namespace Tests.Input;

public class DoubleClickTests : TestStage
{
    static readonly Vector2 position = new(400, 300);

    /// <summary>Players also press twice on purpose, for example to correct a check box or to choose two rows. These presses have to count.</summary>
    [Theory]
    [InlineData("mouse", true, 0.3f, 3, false)]
    [InlineData("finger", true, 0.3f, 30, false)]
    [InlineData("pen", true, 0.3f, 3, false)]
    [InlineData("gamepad", true, 0.3f, 0, false)]
    [InlineData("mouse", false, 0.3f, 3, true)]
    [InlineData("finger", false, 0.3f, 30, true)]
    [InlineData("gamepad", false, 0.3f, 0, true)]
    [InlineData("mouse", true, 0.6f, 3, true)]
    [InlineData("mouse", true, 0.3f, 30, true)]
    [InlineData("finger", true, 0.3f, 100, true)]
    public void SecondPressIsOnlyIgnoredInDoubleClickThatOpensSomething(string device, bool opensSomething, float interval, float distance, bool counts)
    {
        Devices.Gamepad = new GamepadState();
        Assert.True(Press(position));
        if (opensSomething) DoubleClicks.IgnoreSecondPress();
        Stage.Play(interval - 0.1f);
        Assert.Equal(counts, Press(position + distance * Vector2.UnitX));
        // Only the second press is ignored.
        Assert.True(Press(position + distance * Vector2.UnitX));

        // Returns whether the game has seen the press.
        bool Press(Vector2 pixel)
        {
            Devices.Mouse.Position = Devices.Pen.Position = pixel;
            var button = device switch { "mouse" => Devices.Mouse.Left, "pen" => Devices.Pen.Tip, _ => Devices.Gamepad[GamepadButton.South] };
            if (device == "finger") Devices.TouchDown(1, pixel);
            else button.Set(true);
            Stage.Step();
            bool isSeen = device == "finger" ? Devices.Touches.Count > 0 : button.IsHeld;
            Stage.Play(0.1f - 1f / 60);
            if (device == "finger") Devices.TouchUp(1);
            else button.Set(false);
            Stage.Step();
            return isSeen;
        }
    }
}
