/*
 * Drives the real caption box with simulated mouse input, display sizes and languages, to check
 * which press dismisses it and that a very long line still fits inside the canvas.
 */
using Clv;
using Tests.UI;

namespace Tests.Audio;

public class CaptionTests : InterfaceStage
{
    [Fact]
    public void CaptionIsDismissedOnlyByPressThatBeganOnIt()
    {
        GameSettings.main.captions = true;
        // Without auto-advance the caption does not time out, so when it disappears below, the
        // click is the cause.
        GameSettings.main.captionAutoAdvance = false;
        Subtitler.main.ShowCaption("[a door closes]");
        Stage.Play(1);
        var box = GetPointOn(Subtitler.main.caption.HoverObj);
        // The press begins 300 units away from the box and only its release lands on it, which
        // must leave the caption visible.
        MoveMouseTo(box + new Vector2(0, 300));
        Press();
        MoveMouseTo(box);
        Press(false);
        Stage.Play(0.5f);
        Assert.True(Subtitler.main.visible);
        Click(box);
        Stage.Play(0.5f);
        Assert.False(Subtitler.main.visible);
    }

    [Theory]
    [InlineData("english", 1024, 576)]
    [InlineData("german", 3840, 2160)]
    [InlineData("arabic", 1024, 768)]
    public void LongCaptionFitsOnScreen(string language, int width, int height)
    {
        Devices.Display.Resize(width, height);
        GameSettings.main.language = language;
        LocManager.main.ForceLoadData();
        Subtitler.main.Set(string.Join(" ", Enumerable.Repeat("The river goes under the road", 60)), Subtitler.main.layer_loc, 9);
        Stage.Play(1);
        var box = Subtitler.main.caption.HoverObj.Get<Rectangle>().WorldBox;
        Assert.True(box.X >= 0 && box.Y >= 0 && box.Right <= Canvas.Width && box.Top <= Canvas.Height);
    }
}
