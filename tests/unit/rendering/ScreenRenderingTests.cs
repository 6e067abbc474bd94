using Clv;
using Tests.State;

namespace Tests.Rendering;

public class PictureTests : StoryStage
{
    public override void Dispose()
    {
        GraphicsManager.brightness = 1;
        GraphicsManager.Downsample(false);
        Devices.Display.Resize(1280, 720);
        base.Dispose();
    }

    [Theory]
    [InlineData(true, 1920, 1080, 2, 960, 540)]
    [InlineData(true, 3840, 2160, 4, 960, 540)]
    [InlineData(true, 1920, 1079, 1, 1920, 1079)]
    [InlineData(true, 1921, 1081, 2, 960, 540)]
    [InlineData(false, 1920, 1080, 1, 1920, 1080)]
    public void LargePixelsSuitTheDisplay(bool wanted, int width, int height, int factor, int viewWidth, int viewHeight)
    {
        Devices.Display.Resize(width, height);
        GraphicsManager.Downsample(wanted);
        Assert.Equal((factor, viewWidth, viewHeight), (GraphicsManager.pixelFactor, View.width, View.height));
    }

    [Fact]
    public void BrightnessGoesThroughAPictureOfItsOwn()
    {
        var camera = new Node("Camera") { tag = "MainCamera" }.Add<Camera>();
        var graphics = new Node("Graphics").Add<GraphicsManager>();
        Stage.Step();
        Assert.Null(camera.target);
        GraphicsManager.brightness = 1.2f;
        Stage.Step();
        Assert.Equal(graphics.texture, camera.target);
        Devices.Display.Resize(1000, 500);
        Stage.Step();
        Assert.Equal((1000, 500), (camera.target.width, camera.target.height));
        GraphicsManager.brightness = 1;
        Stage.Step();
        Assert.Null(camera.target);
        Assert.Equal(-1, camera.mask);
        Assert.Single(Camera.All);
    }

    [Fact]
    public void AWindowResizedByHandTellsEverybodyOnce()
    {
        Begin();
        new Node("Graphics").Add<GraphicsManager>();
        int told = 0;
        EventManager.AddEventListener("resolution-changed", () => told++);
        Stage.Step();
        Devices.Display.Resize(1000, 500);
        Devices.Display.Resize(0, 0);
        Stage.Step();
        Assert.Equal((1, 1000, 500), (told, View.width, View.height));

        Devices.Display.Request = (width, height, _) => Devices.Display.Resize(width, height);
        Desktop.SetResolution(1600, 900, false, 0, null, null);
        Stage.Play(0.2f);
        Assert.Equal((2, 1600), (told, View.width));

        // The display does not support this size, and reports its own a little later.
        Devices.Display.Request = (_, _, _) => { };
        Desktop.SetResolution(1700, 900, true, 0, null, null);
        Stage.Step();
        Devices.Display.Resize(1920, 1080);
        Stage.Play(0.2f);
        Assert.Equal((3, 1920), (told, View.width));
    }

    /// <summary>Records where it is drawn.</summary>
    class Note : Fragspace
    {
        public readonly List<float> drawnAt = [];
        protected override void BeforeDraw(Camera camera)
        {
            base.BeforeDraw(camera);
            drawnAt.Add(node.Position.X);
        }
    }

    [Fact]
    public void ThingsAreDrawnOnWholePixelsAndStayWhereTheyAre()
    {
        Devices.Display.Resize(960, 540);
        GraphicsManager.UpdateView();
        for (int i = 0; i < 2; i++) new Node("Camera") { LocalPosition = new Vector3(0, 0, -5) }.Add<Camera>();
        var mesh = new Mesh { bounds = new Bounds(default, Vector3.One) };
        var node = new Node("Note") { LocalPosition = new Vector3(0.50052f, 0, 0) };
        node.Add(new Renderer { mesh = mesh });
        var note = (Note)node.Add(new Note { quantized = true });
        Stage.Play(0.1f);
        Assert.All(note.drawnAt, x => Assert.Equal(0.5f, x));
        Assert.Equal(0.50052f, node.Position.X);
    }

    /// <summary>Records the meshes that are drawn without a node.</summary>
    class Collector : IRenderBackend
    {
        public readonly HashSet<Mesh> meshes = [];
        public readonly List<float> strengths = [];
        public void DrawOnTop(IReadOnlyList<OverlayImage> pictures) { }
        public void Draw(Camera camera, IReadOnlyList<Renderer> visible)
        {
            strengths.Clear();
            foreach (var (mesh, _, material, _, _) in Cameras.immediateMeshes)
            {
                meshes.Add(mesh);
                strengths.Add(material.GetFloat("_Albedo"));
            }
        }
    }

    [Fact]
    public void ATrailFadesAndReusesItsCopies()
    {
        var painter = new Collector();
        Stage.RenderBackend = painter;
        new Node("Camera").Add<Camera>();
        var figure = new Node("Figure") { LocalPosition = new Vector3(0, 0, 5) };
        var material = new Material();
        material.Set("_Albedo", 1);
        var skin = (SkinnedMesh)figure.Add(new SkinnedMesh { mesh = SkinWeights.Finish([new SkinVertex(Vector3.One, 0)], [Colour.White], []), material = material });
        skin.Bind(figure);
        figure.Add(new MeshTrail { frameCount = 4, frameMultiplier = 0.5f });
        for (int i = 0; i < 5; i++)
        {
            figure.Position = new Vector3(0, 0, i % 2 == 0 ? 5 : -5);
            Stage.Play(0.2f);
        }
        Assert.Equal([1, 0.5625f], painter.strengths);
        Assert.InRange(painter.meshes.Count, 2, 4);

        // Back in view, it must not leave a trail from where it was last seen.
        figure.Position = new Vector3(0, 0, -5);
        Stage.Play(0.2f);
        figure.Position = new Vector3(0, 0, 8);
        Stage.Step();
        Stage.Step();
        Stage.RenderBackend = null;
        Assert.Empty(painter.strengths);
    }
}
