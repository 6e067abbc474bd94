/*
 * Checks delays, skippable pauses, time formatting and component lookup on a bare TestStage
 * without story managers. Opening the main menu layer stands for pausing the game. Layers are
 * static, so Dispose resets them before the next test.
 */
using Clv;
using Clv.UI;

namespace Tests.Core;

public class WaitTests : TestStage
{
    class Waiter : VexelBehavior { }

    readonly Waiter waiter;
    /// <summary>
    /// The pausable delay adds 1 and the other adds 10, so the sum tells which of them have run.
    /// </summary>
    int done;

    public WaitTests() => waiter = new Node("A").Add<Waiter>();

    public override void Dispose()
    {
        Layer.Reset();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void PausableDelayWaitsWhileMenuIsOpen()
    {
        waiter.StartCoroutine(TimeUtils.Delay(() => done++, 1));
        waiter.StartCoroutine(TimeUtils.Delay(() => done += 10, 1, false));
        Layer.Enable(Layer.MainMenu);
        Stage.Play(1.1f);
        Assert.Equal(10, done);
        Layer.Disable(Layer.MainMenu);
        // Time under the menu does not count: after 0.9 seconds the pausable delay is still
        // waiting, and at 1.1 it has run.
        Stage.Play(0.9f);
        Assert.Equal(10, done);
        Stage.Play(0.2f);
        Assert.Equal(11, done);
    }

    [Fact]
    public void KeySkipsPause()
    {
        var pause = new SkippablePause(pausable: false);
        var longer = new SkippablePause(1);
        Stage.Step();
        Assert.False(pause.KeepWaiting);
        Assert.True(longer.KeepWaiting);
        // The key stays down throughout. It has no effect while the menu is open, and skips the
        // pause as soon as the menu closes.
        Devices.GetKey(Key.Space).Set(true);
        Layer.Enable(Layer.MainMenu);
        Assert.True(longer.KeepWaiting);
        Layer.Disable(Layer.MainMenu);
        Assert.False(longer.KeepWaiting);
        Assert.True(longer.wasSkipped);
        Devices.ReleaseAll();
        Stage.Step();
    }

    [Fact]
    public void ClickSkipsPauseWhileInputIsLocked()
    {
        new Node("Input").Add<InputManager>();
        InputManager.Lock();
        var pause = new SkippablePause(1);
        Devices.Mouse.Left.Set(true);
        Stage.Step();
        Assert.True(pause.KeepWaiting);
        // The release skips the pause, not the press, and the input lock does not prevent it.
        Devices.Mouse.Left.Set(false);
        Assert.False(pause.KeepWaiting);
        Stage.Step();
    }

    /// <summary>
    /// 3723.5 seconds are 1 hour, 2 minutes, 3 seconds and 500 milliseconds. 90000 seconds are 25
    /// hours and show as 01, because full days are dropped.
    /// </summary>
    [Theory]
    [InlineData(3723.5f, true, "01:02:03:500")]
    [InlineData(65.007f, true, "00:01:05:07")]
    [InlineData(90000, false, "01:00:00")]
    public void ElapsedTimeIsFormatted(float seconds, bool millis, string text) => Assert.Equal(text, TimeUtils.Elapsed(seconds, millis));

    [Fact]
    public void ComponentLookupIsCached()
    {
        Assert.Null(waiter.myRenderer);
        waiter.node.Add<Renderer>();
        // The first lookup stored the null, so a renderer added later is not found.
        Assert.Null(waiter.myRenderer);
    }
}
