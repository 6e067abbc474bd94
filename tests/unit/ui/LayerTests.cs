/*
 * Checks the layer mask and its events, the draw order of the layers, the scale settings and the
 * placement of window panels. Layer, ModernSettings and Devices keep static state, so the tests
 * that change it put it back at their end or in Dispose. The draw order is observed through a
 * static list that DrawRecorder components fill during a frame.
 */
using Clv.UI;
using Clv.UI.Modern;

namespace Tests.UI;

public class LayerTests : TestStage
{
    /// <summary>
    /// Only a change between absent and present raises the events. Windows goes 0, 1, 2, 1 for one
    /// change, and the drop to 0 makes the second, which the one-time handler no longer sees.
    /// GameUI counts as present while only Windows is held.
    /// </summary>
    [Fact]
    public void LayerIsPresentUntilItsCountIsZero()
    {
        Layer.Reset();
        int changes = 0, onceCalls = 0;
        Layer.onChangePersistent += () => changes++;
        Layer.onChangeOnce += () => onceCalls++;
        Layer.Disable(Layer.Popups);
        Layer.Increment(Layer.Windows);
        Layer.Increment(Layer.Windows);
        Layer.Decrement(Layer.Windows);
        Assert.True(Layer.IsPresent(Layer.GameUI) && !Layer.IsPresent(Layer.SystemUI));
        Assert.Equal((1, 1), (changes, onceCalls));
        Layer.Decrement(Layer.Windows);
        Assert.Equal((0, 2, 1), (Layer.mask, changes, onceCalls));
        Layer.Increment(Layer.Dialog | Layer.Tabs);
        Layer.Increment(Layer.Dialog);
        // Dialog was counted twice, yet one Decrement after Enable clears it, so Enable must leave
        // a count of one instead of adding a third.
        Layer.Enable(Layer.Dialog);
        Layer.Decrement(Layer.Dialog);
        Assert.Equal(Layer.Tabs, Layer.mask);
        Layer.Reset();
    }

    /// <summary>
    /// Static, so the nested recorders can reach it; the test clears it before use.
    /// </summary>
    static readonly List<string> drawOrder = [];

    class DrawRecorder : Behaviour
    {
        protected override void BeforeDraw(Camera camera) => drawOrder.Add(name);
    }

    [Fact]
    public void NotebookCoversTabsAndIsCoveredByDialog()
    {
        drawOrder.Clear();
        new Node("Camera") { tag = "MainCamera" }.Add<Camera>();
        ModernUtility.SetupSceneCameraLayers();
        AddRenderer("Notebook", LayerUtility.GetLayerCamera(Layer.Ziruvodo).node).layer = 6;
        AddRenderer("Talk", LayerUtility.GetLayerCanvas(Layer.Dialog).node);
        AddRenderer("Button", LayerUtility.GetLayerCanvas(Layer.Overlay).node);
        AddRenderer("Tab", LayerUtility.GetLayerCanvas(Layer.Tabs).node);
        Stage.Step();
        // What is drawn later covers what was drawn before. The nodes were added in another order
        // (Notebook, Talk, Button, Tab), so the result comes from the layers and not from
        // creation.
        Assert.Equal("Tab Button Notebook Talk", string.Join(' ', drawOrder));

        static Node AddRenderer(string name, Node on)
        {
            var node = new Node(name, on);
            // The mesh is empty, so neverCulled keeps the renderer in the drawing pass and its
            // recorder gets called.
            node.Add(new Renderer { mesh = new Mesh(), neverCulled = true });
            node.Add<DrawRecorder>();
            return node;
        }
    }
}

public class ModernSettingsTests : TestStage
{
    public override void Dispose()
    {
        Devices.Display.DotsPerInch = 0;
        Devices.Display.Resize(1280, 720);
        ModernSettings.mainScale = 1;
        ModernSettings.ApplyBaseScale();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// The scale is split into a part clamped to 0..2 and a factor of 1 plus the excess. 0.5
    /// becomes (0.5, 1) and gives 25, halfway between 20 and 30; 3 becomes (2, 2) and gives 80; -1
    /// becomes (0, 0) and gives 10.
    /// </summary>
    [Theory]
    [InlineData(-1, 10)]
    [InlineData(0, 20)]
    [InlineData(0.5f, 25)]
    [InlineData(1, 30)]
    [InlineData(1.5f, 40)]
    [InlineData(2, 50)]
    [InlineData(3, 80)]
    public void FontSizeIsInterpolatedBetweenAnchors(float scale, float expected) =>
        Assert.Equal(expected, ModernUtility.InterpolateFontSize(Math.Clamp(scale, 0, 2), 1 + scale - Math.Clamp(scale, 0, 2), ModernSettings.unscaledFontSizes), 0.001f);

    [Fact]
    public void ScaleIsClampedAndNaNCountsAsOne()
    {
        int updates = 0;
        ModernSettings.scaleUpdated += () => updates++;
        ModernSettings.mainScale = 5;
        Assert.Equal(2, ModernSettings.mainScale);
        ModernSettings.mainScale = float.NaN;
        Assert.Equal(1, ModernSettings.mainScale);
        // Assigning the value already held raises no event, so the count stays at two: one for 5
        // clamped to 2, one for NaN turned into 1.
        ModernSettings.mainScale = 1;
        Assert.Equal(2, updates);
        ModernSettings.ClearScaleUpdated();
    }
}

public class WindowLayoutTests : TestStage
{
    static WindowLayout CreateLayout(WindowPlacement placement, bool expands = false, bool hasMargin = true) =>
        new() { placement = placement, expandAlongEdge = expands, useMargin = hasMargin, region = new Rect(0, 0, 1920, 1080) };

    /// <summary>
    /// Y grows upwards and the margin is 32. Center gives (1920 - 300) / 2 = 810, TopLeft gives y =
    /// 1080 - 32 - 100 = 948, and an expanded Bottom panel is 1920 - 64 = 1856 wide.
    /// </summary>
    [Theory]
    [InlineData(WindowPlacement.Center, false, true, 810, 490, 300, 100)]
    [InlineData(WindowPlacement.TopLeft, false, true, 32, 948, 300, 100)]
    [InlineData(WindowPlacement.Bottom, true, true, 32, 32, 1856, 100)]
    [InlineData(WindowPlacement.Right, true, false, 1620, 0, 300, 1080)]
    public void PanelRectFollowsPlacement(WindowPlacement placement, bool expands, bool hasMargin, float x, float y, float width, float height)
    {
        var panel = CreateLayout(placement, expands, hasMargin).GetPanelRect(new Vector2(300, 100));
        Assert.Equal(new Rect(x, y, width, height), new Rect(MathF.Round(panel.X), MathF.Round(panel.Y), MathF.Round(panel.Width), MathF.Round(panel.Height)));
    }
}
