/*
 * Checks how the picture gets from the scene to the display: pixel size, brightness, resolution
 * events, snapping to whole pixels and motion trails. Display size, brightness and pixel factor
 * are static, so Dispose restores them after each test. The nested recorders hook into drawing,
 * one as a component and one as the render backend, to note what is drawn during a frame. Most
 * settings take effect when the stage is stepped.
 */
using Clv;
using Tests.State;

namespace Tests.Rendering;

public class ScreenRenderingTests : StoryStage
{
    public override void Dispose()
    {
        // Restored before the base class cleans up, so that later tests find normal brightness,
        // full resolution and the usual display size.
        GraphicsManager.brightness = 1;
        GraphicsManager.Downsample(false);
        Devices.Display.Resize(1280, 720);
        base.Dispose();
    }

    /// <summary>
    /// Display heights of 1080 and 2160 are both brought to 540, by factors 2 and 4. At 1079 the
    /// factor stays 1, and odd sizes are rounded down: 1921 / 2 gives 960.
    /// </summary>
    [Theory]
    [InlineData(true, 1920, 1080, 2, 960, 540)]
    [InlineData(true, 3840, 2160, 4, 960, 540)]
    [InlineData(true, 1920, 1079, 1, 1920, 1079)]
    [InlineData(true, 1921, 1081, 2, 960, 540)]
    [InlineData(false, 1920, 1080, 1, 1920, 1080)]
    public void PixelFactorDependsOnSettingAndDisplayHeight(bool isRequested, int width, int height, int factor, int viewWidth, int viewHeight)
    {
        Devices.Display.Resize(width, height);
        GraphicsManager.Downsample(isRequested);
        // No frame is stepped here, so factor and view must be up to date as soon as Downsample
        // returns.
        Assert.Equal((factor, viewWidth, viewHeight), (GraphicsManager.pixelFactor, View.width, View.height));
    }

    [Fact]
    public void ChangedBrightnessRendersThroughTexture()
    {
        var camera = new Node("Camera") { tag = "MainCamera" }.Add<Camera>();
        var graphics = new Node("Graphics").Add<GraphicsManager>();
        Stage.Step();
        // At brightness 1 the camera draws straight to the display. Another value sends it through
        // the manager's texture, which must follow later changes of the display size.
        Assert.Null(camera.target);
        GraphicsManager.brightness = 1.2f;
        Stage.Step();
        Assert.Equal(graphics.texture, camera.target);
        Devices.Display.Resize(1000, 500);
        Stage.Step();
        Assert.Equal((1000, 500), (camera.target.Width, camera.target.Height));
        GraphicsManager.brightness = 1;
        Stage.Step();
        Assert.Null(camera.target);
        // Going back to direct drawing must also restore the camera's full layer mask and leave no
        // extra camera behind.
        Assert.Equal(-1, camera.mask);
        Assert.Single(Camera.All);
    }

    [Fact]
    public void EachDisplaySizeChangeRaisesOneEvent()
    {
        Begin();
        new Node("Graphics").Add<GraphicsManager>();
        int eventCount = 0;
        EventManager.AddEventListener("resolution-changed", () => eventCount++);
        Stage.Step();
        Devices.Display.Resize(1000, 500);
        // A size of zero is ignored: the view stays at 1000 by 500, and both changes together
        // raise one event.
        Devices.Display.Resize(0, 0);
        Stage.Step();
        Assert.Equal((1, 1000, 500), (eventCount, View.width, View.height));

        // This display obeys at once, so the request and the resize it causes must count as one
        // change.
        Devices.Display.Request = (width, height, _) => Devices.Display.Resize(width, height);
        Desktop.SetResolution(1600, 900, false, 0, null, null);
        Stage.Play(0.2f);
        Assert.Equal((2, 1600), (eventCount, View.width));

        // The display does not support this size, and reports its own a little later.
        Devices.Display.Request = (_, _, _) => { };
        Desktop.SetResolution(1700, 900, true, 0, null, null);
        Stage.Step();
        Devices.Display.Resize(1920, 1080);
        Stage.Play(0.2f);
        // The size asked for raises no event of its own, and the count grows by one for the size
        // really reported.
        Assert.Equal((3, 1920), (eventCount, View.width));
    }

    /// <summary>Records where it is drawn.</summary>
    class DrawRecorder : Fragspace
    {
        public readonly List<float> DrawnAt = [];
        protected override void BeforeDraw(Camera camera)
        {
            // The base call moves a quantized node onto whole pixels, so the position is read
            // after it.
            base.BeforeDraw(camera);
            DrawnAt.Add(node.Position.X);
        }
    }

    [Fact]
    public void QuantizedObjectIsDrawnOnWholePixelsAndKeepsPosition()
    {
        Devices.Display.Resize(960, 540);
        // There is no GraphicsManager in this scene to update the view, so the test does it.
        GraphicsManager.UpdateView();
        // With two cameras the node is snapped and put back twice in a frame, which would show a
        // position that is not restored in between.
        for (int i = 0; i < 2; i++) new Node("Camera") { LocalPosition = new Vector3(0, 0, -5) }.Add<Camera>();
        var mesh = new Mesh { Bounds = new Bounds(default, Vector3.One) };
        var node = new Node("Note") { LocalPosition = new Vector3(0.50052f, 0, 0) };
        node.Add(new Renderer { mesh = mesh });
        var recorder = (DrawRecorder)node.Add(new DrawRecorder { quantized = true });
        Stage.Play(0.1f);
        Assert.All(recorder.DrawnAt, x => Assert.Equal(0.5f, x));
        Assert.Equal(0.50052f, node.Position.X);
    }

    /// <summary>Records the meshes that are drawn without a node, and the strength of those in the last frame.</summary>
    class MeshRecorder : IRenderBackend
    {
        public readonly HashSet<Mesh> Meshes = [];
        public readonly List<float> Strengths = [];
        public void DrawOnTop(IReadOnlyList<OverlayImage> images) { }
        public void Draw(Camera camera, IReadOnlyList<Renderer> visible)
        {
            // Strengths keeps just the latest draw, while Meshes grows over the whole test to show
            // how many different meshes were used.
            Strengths.Clear();
            foreach (var (mesh, _, material, _, _) in Cameras.ImmediateMeshes)
            {
                Meshes.Add(mesh);
                Strengths.Add(material.GetFloat("_Albedo"));
            }
        }
    }

    [Fact]
    public void TrailFadesAndReusesMeshes()
    {
        var recorder = new MeshRecorder();
        Stage.RenderBackend = recorder;
        new Node("Camera").Add<Camera>();
        var character = new Node("Figure") { LocalPosition = new Vector3(0, 0, 5) };
        var material = new Material();
        material.Set("_Albedo", 1);
        var skin = (SkinnedMesh)character.Add(new SkinnedMesh { mesh = SkinWeights.CreateMesh([new SkinVertex(Vector3.One, 0)], [Colour.White], []), material = material });
        skin.Bind(character);
        character.Add(new MeshTrail { frameCount = 4, frameMultiplier = 0.5f });
        for (int i = 0; i < 5; i++)
        {
            // The figure jumps between 5 in front of the camera and 5 behind it, and ends in
            // front.
            character.Position = new Vector3(0, 0, i % 2 == 0 ? 5 : -5);
            Stage.Play(0.2f);
        }
        // Two images remain, one at full strength and one at 0.5625, which is 0.75 squared.
        Assert.Equal([1, 0.5625f], recorder.Strengths);
        // Five rounds must get by with at most four meshes, as many as frameCount.
        Assert.InRange(recorder.Meshes.Count, 2, 4);

        // An object that returns to the view must not leave a trail from where it was last seen.
        character.Position = new Vector3(0, 0, -5);
        Stage.Play(0.2f);
        character.Position = new Vector3(0, 0, 8);
        Stage.Step();
        Stage.Step();
        Stage.RenderBackend = null;
        Assert.Empty(recorder.Strengths);
    }
}
