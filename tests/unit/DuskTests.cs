/*
 * Turns a world position into a mouse click, then steps the scene until the player's node arrives
 * there. Values gathered at each step and asserted after the loop show the route taken: the
 * nearest distance to the crate, the loudest radio volume and a moment on the raft.
 */
namespace Tests;

/// <summary>Plays the engine's example scene: a tap leads along a path around a crate, up a ramp and across a raft with a radio.</summary>
public class DuskTests : TestStage
{
    static void Tap(Vector3 position)
    {
        // Viewport coordinates are fractions of the display, so they are scaled to pixels.
        var viewportPosition = Camera.Main.WorldToViewport(position);
        Devices.Mouse.Position = new Vector2(viewportPosition.X * Devices.Display.Width, viewportPosition.Y * Devices.Display.Height);
        Devices.Mouse.Left.Set(true);
        Stage.Step();
        Devices.Mouse.Left.Set(false);
        Stage.Step();
    }

    [Fact]
    public void TappingIslandLeadsPlayerAcrossRaft()
    {
        Stage.Enter("Dusk");
        Stage.Step();
        Node ravida = Stage.Find("Ravida"), raft = Stage.Find("Raft"), crate = Stage.Find("Crate");
        var radio = Stage.Find("Raft/Radio").Get<SoundSource>();
        var island = Stage.Find("Island").Position + new Vector3(-0.6f, 0.6f, -0.6f);
        float initialVolume = radio.volume, minDistance = float.PositiveInfinity, maxVolume = 0;
        bool wasOnRaft = false;
        Tap(island);
        // Gives up after 2400 steps, which are 40 seconds at 60 steps per second.
        for (int i = 0; i < 60 * 40 && Vector3.Distance(ravida.Position, island) > 0.1f; i++)
        {
            Stage.Step();
            minDistance = MathF.Min(minDistance, Vector3.Distance(ravida.Position, crate.Position));
            maxVolume = MathF.Max(maxVolume, radio.volume);
            // Both conditions must hold in the same step: the raft is midway and the player is
            // near it.
            wasOnRaft |= raft.Position.X is > 3 and < 5 && Vector3.Distance(ravida.Position, raft.Position) < 1.5f;
        }
        Assert.True(Vector3.Distance(ravida.Position, island) <= 0.1f, $"Ravida is at {ravida.Position}");
        Assert.True(wasOnRaft);
        Assert.InRange(minDistance, 0.6f, 2);
        Assert.InRange(maxVolume, initialVolume * 3, 1);
    }
}
