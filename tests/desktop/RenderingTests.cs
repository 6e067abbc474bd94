/*
 * Builds small scenes on the static Stage, draws them with the real OpenGL renderer and compares
 * single pixels with expected colours. One window serves all tests of the class, but each test
 * gets its own instance: the constructor empties the stage, attaches the window's renderer and
 * starts recording the log, and Dispose undoes this. Most tests add a camera and some sheets, and
 * then call RenderColours, which begins a frame, steps the stage and reads the pixels. Stage and
 * Log are shared by the whole process, so tests must not run in parallel.
 */
using System.Text.RegularExpressions;
using Engine.Desktop;
using Engine.Desktop.Rendering;
using SDL;
using Silk.NET.OpenGL;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Tests;

/// <summary>Draws small images in memory, and checks their pixels. Any line in the log fails the test, too.</summary>
public sealed class RenderingTests : IClassFixture<RenderingTests.WindowFixture>, IDisposable
{
    const int Size = 64;
    static readonly Colour red = new(1, 0, 0), green = new(0, 1, 0), blue = new(0, 0, 1);

    public sealed class WindowFixture : IDisposable
    {
        public readonly Window Window = new("", (Size, Size), true);
        public void Dispose() => Window.Dispose();
    }

    readonly OpenGLRenderer renderer;
    readonly List<string> errors = [];

    public RenderingTests(WindowFixture fixture)
    {
        Log.Written += RecordLine;
        Stage.Reset();
        Stage.RenderBackend = renderer = fixture.Window.Renderer;
    }

    void RecordLine(LogKind kind, string text) => errors.Add(text);

    /// <summary>
    /// The stage is reset while the log is still recorded, so lines written by the reset count,
    /// too. The handler is removed before the assertion, because a failed assertion would otherwise
    /// leave it on the static event for later tests.
    /// </summary>
    public void Dispose()
    {
        Stage.Reset();
        Log.Written -= RecordLine;
        Assert.Empty(errors);
    }

    // ---- scene

    static Camera AddCamera(float order = 0, ClearMode clearMode = ClearMode.Colour) =>
        (Camera)new Node("Eye").Add(new Camera { orthographic = true, size = 1, near = 0, order = order, clearMode = clearMode });

    /// <summary>
    /// The camera of AddCamera shows x and y from -1 to 1, so a sheet with the default edges fills
    /// the image. An edge at x lies at the fraction (x + 1) / 2 of the width: -0.5 is at 0.25.
    /// </summary>
    static Node AddQuad(Colour colour, float depth, float left = -1, float right = 1, string shader = "Picture", int queue = 2000)
    {
        var mesh = new Mesh();
        mesh.Positions.AddRange([new(left, -1, 0), new(right, -1, 0), new(right, 1, 0), new(left, 1, 0)]);
        mesh.AddPart(Primitive.Quads, 0, 1, 2, 3);
        mesh.RecalculateBounds();
        var node = new Node("Sheet") { LocalPosition = new(0, 0, depth) };
        node.Add(new Renderer { mesh = mesh, material = new Material("Sheet", shader) { colour = colour, queue = queue } });
        return node;
    }

    /// <summary>Draws a frame, and returns the colours at these fractions of its width, halfway up. "f00" is red.</summary>
    string RenderColours(params float[] fractions)
    {
        // The order matters: the frame has to be begun before the step draws into it, and is read
        // last. Without fractions the frame is still drawn, and the result is an empty string.
        renderer.BeginFrame();
        Stage.Step();
        var pixels = renderer.Read();
        return string.Join(' ', fractions.Select(fraction =>
        {
            // Four bytes per pixel. For 0.75 this is row 32, column 48, so byte (2048 + 48) * 4 =
            // 8384. A fraction has to be below 1, or it reaches the next row.
            int pixelStart = (Size / 2 * Size + (int)(fraction * Size)) * 4;
            // Rounds each part to the nearest hexadecimal digit, as 17 * 15 = 255: 51 becomes 3,
            // 128 becomes 8. Small rounding differences between graphics drivers mostly disappear
            // this way. Alpha is left out.
            return string.Concat(pixels[pixelStart..(pixelStart + 3)].Select(part => ((part + 8) / 17).ToString("x")));
        }));
    }

    // ---- tests

    [RenderingFact]
    public void NearObjectCoversFarObject()
    {
        // With black ambient light and no lamps, only "_Emit" gives the sheets their colour. The
        // near sheet is added first, so drawing in the order of creation would leave green
        // everywhere.
        AddCamera().node.Add(new Atmosphere { ambient = Colour.Black });
        AddQuad(red, 2, 0, 1, "Solid").Get<Renderer>().material.Set("_Emit", 1f);
        AddQuad(green, 5, -1, 1, "Solid").Get<Renderer>().material.Set("_Emit", 1f);
        Assert.Equal("0f0 f00", RenderColours(0.25f, 0.75f));
    }

    [RenderingTheory]
    [InlineData(1, "333")]
    [InlineData(3, "999")]
    public void OnlyLightsInRangeAddUp(int lights, string expectedColour)
    {
        // Each sun adds 0.2 of white: one gives 51, which is "3", and three give 153, which is
        // "9". The twenty other lamps are at least 6 away from the sheet but reach only 5, so they
        // must neither add light nor displace a sun.
        AddCamera().node.Add(new Atmosphere { ambient = Colour.Black });
        AddQuad(Colour.White, 2, shader: "Solid");
        for (int i = 0; i < lights; i++) new Node("Lamp").Add(new Light { kind = LightKind.Sun, intensity = 0.2f });
        for (int i = 0; i < 20; i++) new Node("Far") { LocalPosition = new(i - 10, 0, -4) }.Add(new Light { range = 5 });
        Assert.Equal(expectedColour, RenderColours(0.5f));
    }

    [RenderingFact]
    public void SpotlightLightsOnlyItsCone()
    {
        AddCamera().node.Add(new Atmosphere { ambient = Colour.Black });
        AddQuad(Colour.White, 2, shader: "Solid");
        // At this distance, the cone is 1.2 wide, and the image 2.
        new Node("Lamp").Add(new Light { kind = LightKind.Spot, angle = 33, intensity = 2 });
        // The cone ends at about x = 0.6 on both sides. The outer two fractions are at x = -0.8
        // and 0.8, so they stay black. The brightness in the middle is left open.
        string[] colours = RenderColours(0.1f, 0.5f, 0.9f).Split(' ');
        Assert.Equal(("000", "000"), (colours[0], colours[2]));
        Assert.NotEqual("000", colours[1]);
    }

    [RenderingFact]
    public void TransparentObjectsAreDrawnByQueueThenFromFarToNear()
    {
        // The near blue sheet is added first but has to be drawn last: 0.4 of red is 102, or "6",
        // and 0.6 of blue is 153, or "9". The green sheet is the farthest, yet covers both,
        // because its higher queue counts before the distance.
        AddCamera();
        AddQuad(blue.Faded(0.6f), 1, queue: 3000);
        AddQuad(red, 3, queue: 3000);
        Assert.Equal("609", RenderColours(0.5f));
        AddQuad(green, 9, queue: 3001);
        Assert.Equal("0f0", RenderColours(0.5f));
    }

    [RenderingFact]
    public void CamerasDrawTheirLayersIntoTheirViewportsInOrder()
    {
        // The camera with order 2 is created first, and is Camera.All[0] because it is still the
        // only one. Its mask selects a layer without sheets, so it paints just its blue background
        // from the middle to the right. If it were drawn before the other camera, green would
        // cover it.
        AddCamera(2).background = blue;
        Camera.All[0].viewport = new Rect(0.5f, 0, 1, 1);
        Camera.All[0].mask = 1 << 7;
        AddCamera(1).background = green;
        AddQuad(red, 1, -1, -0.5f);
        Assert.Equal("f00 0f0 00f", RenderColours(0.1f, 0.4f, 0.75f));
    }

    [RenderingTheory]
    [InlineData(false)]
    [InlineData(true)]
    public void CameraThatClearsNothingKeepsEarlierFrames(bool withoutMultisampling)
    {
        if (withoutMultisampling) renderer.DropMultisampling();
        var camera = AddCamera(clearMode: ClearMode.Nothing);
        var sheet = AddQuad(red, 1, -1, 0);
        // The first frame leaves red in the left half. After the sheet has moved by 1, half the
        // image width, red on both sides proves that the old pixels survived. With clearing turned
        // on, the left half becomes black.
        RenderColours();
        sheet.Translate(Axis.Right);
        Assert.Equal("f00 f00", RenderColours(0.25f, 0.75f));
        camera.clearMode = ClearMode.Colour;
        Assert.Equal("000 f00", RenderColours(0.25f, 0.75f));
    }

    [RenderingTheory]
    [InlineData(false, "f00")]
    [InlineData(true, "f80")]
    public void RenderTargetCanBeShownAsTexture(bool halfFloats, string expectedColour)
    {
        // Half floats keep colours that are brighter than white: half of them is still bright.
        var target = new RenderTarget { Width = 8, Height = 8, HalfFloats = halfFloats, Nearest = true };
        // This camera has the lower order, so the texture is filled before the second camera shows
        // it. Its mask keeps the sheet out of its own texture. With half floats, (2, 1, 0) times
        // 0.5 gives "f80"; a target that cut colours off at 1 would give a red of only one half.
        var other = AddCamera();
        other.target = target;
        other.mask = 1 << 5;
        other.background = halfFloats ? new Colour(2, 1, 0) : red;
        AddCamera(1).mask = 1;
        var sheet = AddQuad(halfFloats ? new Colour(0.5f, 0.5f, 0.5f) : Colour.White, 1);
        sheet.Get<Renderer>().material.texture = target;
        Assert.Equal(expectedColour, RenderColours(0.5f));
    }

    [RenderingFact]
    public void UnusedRenderTargetsAreDeleted()
    {
        var gl = GL.GetApi(name => SDL3.SDL_GL_GetProcAddress(name));
        // One target is drawn and dropped before the first count, so framebuffers that the
        // renderer creates once and keeps are in both counts. The target is created in a method of
        // its own, so that no local variable here keeps it alive.
        RenderIntoNewTarget();
        int count = CountFramebuffers();
        for (int i = 0; i < 5; i++) RenderIntoNewTarget();
        Assert.Equal(count, CountFramebuffers());

        void RenderIntoNewTarget()
        {
            AddCamera().target = new RenderTarget { Width = 8, Height = 8 };
            RenderColours(0.5f);
            Stage.Reset();
        }

        int CountFramebuffers()
        {
            // Dropped targets are found only by the garbage collector, and finalizers run on
            // another thread than the one that draws. BeginFrame therefore comes after them, so
            // that deletions left to the next frame are done before the counting.
            GC.Collect();
            GC.WaitForPendingFinalizers();
            renderer.BeginFrame();
            return Enumerable.Range(1, 100).Count(id => gl.IsFramebuffer((uint)id));
        }
    }

    /// <summary>The beams of the simulation machine: a weaker one does not darken a stronger one.</summary>
    [RenderingFact]
    public void OverlappingBeamsKeepBrighterColour()
    {
        AddCamera();
        AddQuad(Colour.White, 1, -1, 0.5f, "ZaveriBeam", 3000);
        // The strong beam is measured alone first. The weak one is drawn later and overlaps it in
        // the middle, where nothing may change. At 0.9 there is only the weak beam, and the last
        // two assertions make sure that it is visible and really weaker.
        string strong = RenderColours(0.5f);
        AddQuad(Colour.White, 1, -0.5f, 1, "ZaveriBeam", 3001).Get<Renderer>().tint = Colour.White.Faded(0.2f);
        string[] colours = RenderColours(0.5f, 0.9f).Split(' ');
        Assert.Equal(strong, colours[0]);
        Assert.NotEqual(strong, colours[1]);
        Assert.NotEqual("000", colours[1]);
    }

    [RenderingTheory]
    [InlineData(Primitive.Lines, 0, 1)]
    [InlineData(Primitive.LineStrip, 0, 1)]
    [InlineData(Primitive.Points, 2)]
    public void LinesAndPointsHaveRequestedWidth(Primitive primitive, params int[] corners)
    {
        AddCamera();
        var mesh = new Mesh();
        mesh.Positions.AddRange([new(0, -1, 1), new(0, 1, 1), new(0, 0, 1)]);
        mesh.AddPart(primitive, corners);
        mesh.RecalculateBounds();
        var material = new Material("Line", "Line") { colour = red, queue = 3000 };
        // Widths are meant for an image 1080 pixels high, so 8 * 1080 / 64 = 135 gives 8 pixels
        // here. They are columns 28 to 35 around the middle; the fractions read columns 26, 29, 33
        // and 37, just outside and inside both edges.
        material.Set("_Width", 8 * 1080f / Size);
        new Node("Line").Add(new Renderer { mesh = mesh, material = material });
        Assert.Equal("000 f00 f00 000", RenderColours(0.42f, 0.46f, 0.53f, 0.58f));
    }

    class OverlayDrawer : Behaviour
    {
        protected override void DrawOnTop() => Immediate.Draw(null, new Rect(0, 0, Size / 2, Size), blue);
    }

    [RenderingFact]
    public void ImmediateImagesAreOnTopForOneFrame()
    {
        AddCamera();
        AddQuad(red, 1);
        var overlay = new Node("Stamp").Add<OverlayDrawer>();
        Assert.Equal("00f f00", RenderColours(0.25f, 0.75f));
        // A disabled behaviour no longer draws, so the blue half has to vanish at once: nothing of
        // it may be kept from the frame before.
        overlay.enabled = false;
        Assert.Equal("f00 f00", RenderColours(0.25f, 0.75f));
    }

    [RenderingFact]
    public void ChangedMeshIsRedrawn()
    {
        AddCamera();
        var mesh = AddQuad(red, 1, -1, 0).Get<Renderer>().mesh;
        Assert.Equal("f00 000", RenderColours(0.25f, 0.75f));
        // The mesh has been drawn once already, and its positions are changed in place, so
        // MarkChanged tells the renderer that its copy is outdated.
        for (int i = 0; i < 4; i++) mesh.Positions[i] += Axis.Right;
        mesh.MarkChanged();
        Assert.Equal("000 f00", RenderColours(0.25f, 0.75f));
    }

    [RenderingFact]
    public void CustomProjectionAppliesToImageAndRays()
    {
        var camera = AddCamera();
        AddQuad(red, 3, -0.5f, 0.5f);
        // The translation is applied after the projection, where the image is 2 wide, so 0.5 moves
        // everything by a quarter of the width: the sheet goes from 0.25–0.75 to 0.5–1.
        // ViewportToWorld has to undo the same shift, which takes 0.75 back to x = 0.
        camera.Projection = camera.DefaultProjection * Matrix4x4.CreateTranslation(0.5f, 0, 0);
        Assert.Equal("000 f00", RenderColours(0.4f, 0.75f));
        Assert.True(Vector3.Distance(new(0, 0, 3), camera.ViewportToWorld(new(0.75f, 0.5f, 3))) < 1e-4f);
    }

    /// <summary>Both ends of a moth's line have the same vertex position. The shader moves them apart, because one of them follows the moth with a delay.</summary>
    [RenderingTheory]
    [InlineData(0, 0, 12)]
    [InlineData(3, 30, 600)]
    public void MothLineGrowsWithTrailTime(float trail, int minPixels, int maxPixels)
    {
        AddCamera();
        // The bounds are set by hand, because both positions are the same and would give a box
        // without size. Only the first part of Uv, 0 or 1, tells the two ends apart.
        var mesh = new Mesh { Bounds = Bounds.Between(-Vector3.One, Vector3.One) };
        for (int end = 0; end < 2; end++)
        {
            mesh.Positions.Add(default);
            mesh.Colours.Add(new Colour(0.5f, 0.3f, 0.9f, 0.4f));
            mesh.Uv.Add(new Vector4(end, 0, 0, 0));
        }
        mesh.AddPart(Primitive.Lines, 0, 1);
        var moth = new Node("Moth") { LocalPosition = new(0, 0, 2), LocalScale = new(1.6f) };
        var material = new Material("Moth", "Moths") { queue = 3000 };
        material.Set("_Trail", trail);
        material.Set("_Width", 20);
        moth.Add(new Renderer { mesh = mesh, material = material });
        RenderColours();
        var pixels = renderer.Read();
        Assert.InRange(Enumerable.Range(0, Size * Size).Count(i => pixels[i * 4] > 20), minPixels, maxPixels);
    }

    [RenderingFact]
    public void DroppingMultisamplingLosesNoFrame()
    {
        AddCamera();
        AddQuad(red, 1);
        renderer.BeginFrame();
        // Multisampling is dropped in the middle of a frame, and what is drawn afterwards still
        // has to arrive. The sheet fills the image, so the first pixel must be fully red.
        renderer.DropMultisampling();
        Stage.Step();
        Assert.Equal(255, renderer.Read()[0]);
    }

    [RenderingTheory]
    [InlineData(false)]
    [InlineData(true)]
    public void EveryShaderCompiles(bool hasNormals)
    {
        AddCamera();
        new Node("Sun").Add(new Light { kind = LightKind.Sun });
        string folder = Path.Combine(Resources.Folder, "Shaders");
        // The keys are shader names as materials use them: the path below the folder, with forward
        // slashes and without the five characters of ".glsl".
        var texts = Directory.GetFiles(folder, "*.glsl", SearchOption.AllDirectories).ToDictionary(file => Path.GetRelativePath(folder, file)[..^5].Replace('\\', '/'), File.ReadAllText);
        var includedFiles = texts.Values.SelectMany(text => Regex.Matches(text, "#include \"(.+?)\"")).Select(include => include.Groups[1].Value).ToHashSet();
        foreach (var (name, text) in texts)
        {
            // An included file without a main function is only a part of other shaders.
            if (includedFiles.Contains(name) && !(text.Split("#ifdef FRAGMENT") is [_, var surface] && surface.Contains("void main"))) continue;
            var sheet = AddQuad(red, 1, shader: name);
            if (hasNormals) sheet.Get<Renderer>().mesh.Normals.AddRange(Enumerable.Repeat(-Axis.Forward, 4));
        }
        // There is no assertion here: a shader that does not compile is noticed by its line in the
        // log, which makes Dispose fail.
        RenderColours();
    }
}
