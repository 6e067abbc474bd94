/*
 * Checks how a canvas lays out rectangles, copes with failing renderers and passes mouse input to
 * its elements. The tests set the static devices, advance a frame with Stage.Step and then compare
 * boxes, errors or the calls recorded by Listener. Positions are canvas units, 1080 of which fill
 * the height of the display, so MoveMouse converts them to pixels.
 */
namespace Tests.Engine;

public class CanvasTests : TestStage
{
    readonly Node canvas;
    static readonly List<string> calls = [];

    public CanvasTests()
    {
        calls.Clear();
        canvas = new Node("Canvas");
        canvas.Add<Canvas>();
    }

    /// <summary>
    /// Display and mouse outlive a test. A changed size or a held button would disturb later ones,
    /// such as the test of anchors, which expects the centre at (960, 540).
    /// </summary>
    public override void Dispose()
    {
        Devices.Display.Resize(1280, 720);
        Devices.Mouse.Left.Set(false);
        base.Dispose();
    }

    static Rectangle AddBox(Node parent, string name, Rectangle rectangle) => (Rectangle)new Node(name, parent).Add(rectangle);

    [Fact]
    public void RectanglesFollowAnchorsOfParent()
    {
        // Centred at (960, 540), the panel ends at (1160, 640). The corner's pivot lies 10 units
        // inside of that, at (1150, 630), and its size of 50 puts its lower left at (1100, 580).
        var panel = AddBox(canvas, "Panel", new Rectangle { anchorMin = new(0.5f), anchorMax = new(0.5f), sizeDelta = new(400, 200) });
        var corner = AddBox(panel.node, "Corner", new Rectangle { anchorMin = Vector2.One, anchorMax = Vector2.One, pivot = Vector2.One, sizeDelta = new(50), anchoredPosition = new(-10) });
        var filling = AddBox(panel.node, "Filling", new Rectangle());
        filling.Stretch();
        Assert.Equal(new Vector3(960, 540, 0), panel.node.Position);
        Assert.Equal(new Rect(1100, 580, 50, 50), corner.WorldBox);
        // A new pivot leaves the node in place and shifts the box, which now reaches from (960,
        // 540) to (1560, 840).
        panel.pivot = Vector2.Zero;
        panel.sizeDelta = new(600, 300);
        Assert.Equal(new Rect(960, 540, 600, 300), filling.WorldBox);
        Assert.Equal(new Rect(1500, 780, 50, 50), corner.WorldBox);
        Assert.Equal(new Vector2(-10), corner.anchoredPosition);
        Devices.Display.Resize(1000, 1000);
        Stage.Step();
        Assert.Equal(new Rect(540, 540, 600, 300), filling.WorldBox);
    }

    class Listener : Behaviour, ICanvasEnter, ICanvasExit, ICanvasClick
    {
        public void CanvasEnter(CanvasPointer pointer) => calls.Add("+" + name);
        public void CanvasExit(CanvasPointer pointer) => calls.Add("-" + name);
        public void CanvasClick(CanvasPointer pointer) => calls.Add("!" + name);
    }

    class ThrowingRenderer : Renderer
    {
        public override Bounds Bounds => throw new InvalidOperationException("no typeface");
    }

    // An exception of one renderer must neither end the program nor stop the others.
    [Fact]
    public void FailingRendererIsSkipped()
    {
        new Node("Camera").Add<Camera>();
        new Node("InTheScene").Add<ThrowingRenderer>();
        new Node("OnTheCanvas", canvas).Add<ThrowingRenderer>();
        var intactImage = AddBox(canvas, "Good", new Rectangle { sizeDelta = new(100) }).node.Add<Image>();
        Stage.Step();
        Stage.Step();
        Assert.True(intactImage.IsVisible);
        // Two renderers fail during two frames, yet two messages are expected instead of four: a
        // lasting failure is not reported again in the next frame.
        Assert.Equal(2, errors.RemoveAll(error => error.Contains("no typeface")));
    }

    Node AddTarget(string name, Node parent, float x)
    {
        var box = AddBox(parent, name, new Rectangle { anchorMin = default, anchorMax = default, sizeDelta = new(100), anchoredPosition = new(x, 500) });
        box.node.Add<Image>();
        box.node.Add<Listener>();
        return box.node;
    }

    /// <summary>
    /// Returns the calls of this one frame, since older ones are dropped first. The button keeps
    /// its state until the next call, so a press and its release take two calls.
    /// </summary>
    static string MoveMouse(float x, bool isHeld)
    {
        calls.Clear();
        Devices.Mouse.Position = Canvas.ToPixel(new(x, 500));
        Devices.Mouse.Left.Set(isHeld);
        Stage.Step();
        return string.Join(" ", calls);
    }

    [Fact]
    public void ClickNeedsPressAndReleaseOnSameElement()
    {
        var a = AddTarget("A", canvas, 200);
        AddTarget("B", canvas, 400);
        Assert.Equal("+A", MoveMouse(200, false));
        Assert.Equal("", MoveMouse(201, true));
        Assert.Equal("!A", MoveMouse(202, false));
        // The press begins on A and ends on B, so neither gets a click.
        MoveMouse(202, true);
        Assert.Equal("-A +B", MoveMouse(400, true));
        Assert.Equal("", MoveMouse(400, false));
        // The topmost element takes the pointer, and its ancestors are notified, too.
        var cover = AddTarget("C", a, 0);
        cover.Get<Rectangle>().Stretch();
        Assert.Equal("-B +A +C", MoveMouse(200, false));
        a.Add(new CanvasGroup { blocksHits = false });
        Assert.Equal("-C -A", MoveMouse(200, false));
    }

    [Fact]
    public void DraggingScrollsWithoutClick()
    {
        // The view shows 300 of 1000 units, which leaves 700 to scroll. Dragging by 640 - 500 =
        // 140 moves the content up by as much, and the position falls from 1 to 0.8.
        var view = AddBox(canvas, "View", new Rectangle { anchorMin = default, anchorMax = default, sizeDelta = new(200, 300), anchoredPosition = new(500, 500) });
        var content = AddBox(view.node, "Content", new Rectangle { anchorMin = new(0, 1), anchorMax = new(1, 1), pivot = new(0.5f, 1), sizeDelta = new(0, 1000) });
        content.node.Add<Image>();
        content.node.Add<Listener>();
        view.node.Add(new ScrollView { content = content, view = view, inertia = false });
        MoveMouse(500, true);
        // Set directly, as MoveMouse would clear the calls, and the last check has to see
        // everything since the press.
        Devices.Mouse.Position = Canvas.ToPixel(new(500, 640));
        Stage.Step();
        Assert.Equal(140, content.anchoredPosition.Y, 0.1f);
        Assert.Equal(1 - 140 / 700f, view.Get<ScrollView>().position, 0.001f);
        Devices.Mouse.Left.Set(false);
        Stage.Step();
        Assert.DoesNotContain("!Content", calls);
    }
}
