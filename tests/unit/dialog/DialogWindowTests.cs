/*
 * Checks where a dialog window is placed and how the view moves aside for it. The layout tests set
 * the screen, layout setting and focal point, then compare a short text made by DescribeLayout
 * from the computed WindowLayout. The view test drives DialogView through entering, leaving and
 * interrupted leaving, playing the stage for the seconds that each call returns. Display size and
 * ModernSettings are shared by the process, so Dispose puts them back after each case.
 */
using Clv;
using Clv.UI.Modern;

namespace Tests.Dialog;

public class DialogWindowTests : ConversationStage
{
    /// <summary>
    /// Field initializers run before the base constructor, and xUnit builds a new instance per
    /// case, so this holds the size from before the test resized anything.
    /// </summary>
    readonly (int, int) display = (Devices.Display.Width, Devices.Display.Height);

    public override void Dispose()
    {
        Devices.Display.Resize(display.Item1, display.Item2);
        ModernSettings.preferredLayout = Clv.UI.Modern.Layout.Auto;
        ModernSettings.handedness = Handedness.Any;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Condenses a layout into placement, size and vertical offset, as in "Center 0.75x0.35 +0.5".
    /// The offset format has separate parts for positive, negative and zero, so the sign is
    /// explicit and zero is a bare 0. The horizontal offset is left out.
    /// </summary>
    static string DescribeLayout(DialogWindowOptions options)
    {
        var layout = options.AsWindowLayout();
        return $"{layout.placement} {layout.normalizedSize.X:0.##}x{layout.normalizedSize.Y:0.##} {layout.normalizedOffset.Y:+0.#;-0.#;0}";
    }

    // The focal point is in the middle (0), to the right (1) or above (2).
    [Theory]
    [InlineData(false, DialogWindowPlacement.Auto, 0, "Center 0.75x0.35 +0.5")]
    [InlineData(false, DialogWindowPlacement.Auto, 2, "Center 0.75x0.35 -0.5")]
    [InlineData(false, DialogWindowPlacement.Below, 0, "Center 0.75x0.5 -0.5")]
    [InlineData(false, DialogWindowPlacement.Side, 0, "BottomRight 0.5x1 0")]
    [InlineData(false, DialogWindowPlacement.Side, 1, "BottomLeft 0.5x1 0")]
    [InlineData(true, DialogWindowPlacement.Above, 0, "Top 1x0.75 0")]
    [InlineData(true, DialogWindowPlacement.Center, 0, "Center 1x1 0")]
    public void DialogWindowTakesRequestedSideOrTheOneAwayFromFocalPoint(bool isCompact, DialogWindowPlacement placement, int focus, string expected)
    {
        BeginConversation();
        ModernSettings.preferredLayout = isCompact ? Clv.UI.Modern.Layout.Compact : Clv.UI.Modern.Layout.Regular;
        var options = new DialogWindowOptions { regularPlacement = placement, compactPlacement = placement };
        options.focalPoint.position = focus switch { 1 => new Vector2(1, 0), 2 => new Vector2(0, 0.5f), _ => Vector2.Zero };
        Assert.Equal(expected, DescribeLayout(options));
        // The negative width stands beside a valid height, and the height must still be used
        // whatever the placement. The spaces around the size in the text make "x0.6 " match the
        // height exactly.
        options.normalizedSize = new Vector2(-1, 0.6f);
        Assert.Contains("x0.6 ", DescribeLayout(options));
    }

    /// <summary>On a portrait screen, there is no room beside a character.</summary>
    [Theory]
    [InlineData(0f, "-0.5")]
    [InlineData(-1.6f, "+0.5")]
    [InlineData(null, "+0.5")]
    public void SideWindowMovesAboveOrBelowOnPortraitScreen(float? targetHeight, string expected)
    {
        BeginConversation(null, () => new Node("Camera") { tag = "MainCamera" }.Add<Camera>());
        Devices.Display.Resize(720, 1280);
        Stage.Step();
        var options = new DialogWindowOptions { regularPlacement = DialogWindowPlacement.Side };
        // A null height leaves the target unset. At height 0 the window goes below (-0.5), while a
        // target as low as -1.6 sends it above (+0.5), as does having no target.
        if (targetHeight is { } y) options.focalPoint.target = new Node("Somebody") { Position = new Vector3(0, y, 6) };
        Assert.EndsWith(expected, DescribeLayout(options));
    }

    [Fact]
    public void ViewMakesRoomForWindowAndReturns()
    {
        BeginConversation(null, () => new Node("Camera") { tag = "MainCamera" }.Add<Camera>());
        var options = new DialogWindowOptions { regularPlacement = DialogWindowPlacement.Side };
        var view = DialogView.GetInstance();
        view.SetReference(options);
        float seconds = view.EnterView(-1, false);
        Assert.InRange(seconds, 0.1f, 2);
        Stage.Play(seconds + 0.1f);
        Assert.False(view.isAnimating);
        Assert.True(Viewbox.main.GetTransform("Dialog").position.X > 0.3f);
        // ExitView starts the movement before Play runs, and the extra 0.1 seconds carries the
        // stage past the end.
        Stage.Play(view.ExitView(-1, false, true) + 0.1f);
        Assert.Equal(Vector2.Zero, Viewbox.main.GetTransform("Dialog").position);
        Assert.Null(view.focalPoint);

        // Another conversation starts while the view is still moving back.
        view.SetReference(options);
        Stage.Play(view.EnterView(-1, false) + 0.1f);
        float back = view.ExitView(-1, false, true);
        Stage.Play(back / 2);
        view.SetReference(options);
        // Half of the return has already been played, so this runs well past its end. Whatever the
        // finished return resets must not stop the new reference from moving the view.
        Stage.Play(back);
        Stage.Play(view.EnterView(-1, false) + 0.1f);
        Assert.True(Viewbox.main.GetTransform("Dialog").position.X > 0.3f);
    }
}
