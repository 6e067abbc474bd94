/*
 * Lets the input manager draw a scripted cursor for one frame and catches the overlay in a
 * recording render backend.
 */
using Clv;

namespace Tests.Input;

public class FakeCursorTests : TestStage
{
    [Fact]
    public void FakeCursorHotspotMatchesScriptedPosition()
    {
        new Node("Camera") { tag = "MainCamera" }.Add<Camera>();
        var input = new Node("Input").Add<InputManager>();
        var backend = new OverlayRecorder();
        Stage.RenderBackend = backend;
        input.fakeCursor = input.fakeCursorPressed = true;
        input.fakeCursorPosition = new Vector2(0.25f, 0.5f);
        Stage.Step();
        Stage.RenderBackend = null;
        Assert.True(Cursor.down);
        Assert.Equal("HandRegularClick_P1", backend.Overlay.Texture.Name);
        // The tip of the hand lies 14 pixels right of and 24 below the image's corner. On a 1280
        // by 720 display, the point (320, 360) therefore puts the corner at (306, 336).
        Assert.Equal(new Rect(Devices.Display.Width / 4f - 14, Devices.Display.Height / 2f - 24, 32, 32), backend.Overlay.Area);
    }

    class OverlayRecorder : IRenderBackend
    {
        public OverlayImage Overlay;
        public void Draw(Camera camera, IReadOnlyList<Renderer> visible) { }
        /// <summary>
        /// Single throws unless exactly one overlay is drawn.
        /// </summary>
        public void DrawOnTop(IReadOnlyList<OverlayImage> images) => Overlay = images.Single();
    }
}
