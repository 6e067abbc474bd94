/*
 * Steers a character with a simulated left stick and checks where it ends up and which movement
 * settings are in force. The constructor clears the devices before it attaches the pad and enters
 * the scene, and looks up the character last, once the scene is there. Push sets the stick and
 * lets the stage play; the deflection stays until the next Push, so tests centre the stick to
 * stop.
 */
using Clv;
using Tests.State;

namespace Tests.Input;

/// <summary>Moves a character through the waiting room with a gamepad.</summary>
public class StickTests : StoryStage
{
    readonly GamepadState pad = new();
    readonly Node player;
    readonly CharacterPlatformMovement body;

    public StickTests()
    {
        Devices.ReleaseAll();
        Devices.Touches.Clear();
        Devices.Gamepad = pad;
        Stage.Enter("Room");
        Stage.Play(0.5f);
        player = Stage.Find("Ravida");
        body = player.Get<CharacterPlatformMovement>();
    }

    public override void Dispose()
    {
        Devices.Gamepad = null;
        base.Dispose();
    }

    void Push(float x, float y, float seconds)
    {
        pad.LeftStick = new Vector2(x, y);
        Stage.Play(seconds);
    }

    [Fact]
    public void CharacterSpeedFollowsStickDeflection()
    {
        var start = player.Position;
        Push(-0.5f, 0, 1.5f);
        float slow = start.X - player.Position.X;
        Push(0, 0, 1.5f);
        start = player.Position;
        Push(1, 0, 1.5f);
        float fast = player.Position.X - start.X;
        Assert.InRange(slow, 0.8f, 2.5f);
        // The lower bound depends on the first walk: if that covered 2 units, the full push must
        // cover at least 3.
        Assert.InRange(fast, slow * 1.5f, 8);
        Push(0, 0, 1.5f);
        start = player.Position;
        Push(0, -1, 0.5f);
        Assert.True(player.Position.Z < start.Z - 0.2f);
    }

    [Fact]
    public void CharacterSlidesAlongWalls()
    {
        Push(0, 1, 3);
        Assert.InRange(player.Position.Z, 4, 5.01f);
        float x = player.Position.X;
        // This push has a part along the wall and a part into it, so X must change while Z stays
        // in its range.
        Push(-0.7f, 0.7f, 1.5f);
        Assert.True(player.Position.X < x - 0.5f, $"{player.Position}");
        Assert.InRange(player.Position.Z, 4, 5.01f);
    }

    // A half-pushed stick prevents running and automatic rotation. Both must be possible again afterwards.
    [Theory]
    [InlineData("released")]
    [InlineData("mouse")]
    [InlineData("wall")]
    public void ReleasingStickRestoresMovementSettings(string ending)
    {
        if (ending == "wall") Push(0, 1, 3);
        Push(0, 0.4f, 0.4f);
        Assert.Equal((0, false), (body.gamepadMobilityFactor, body.autoRotateEnabled));
        if (ending == "mouse") Devices.Mouse.Delta = Vector2.One;
        Push(0, 0, 1.5f);
        Assert.Equal((1, true), (body.gamepadMobilityFactor, body.autoRotateEnabled));
    }
}
