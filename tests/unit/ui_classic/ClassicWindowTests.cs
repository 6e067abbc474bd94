/*
 * Tests the classic interface on a simulated display: the speech window, its typewriter output, a
 * framed window, captions, hints, text buttons and the drawn cursor. A test builds nodes, sets
 * device states, moves time on with Stage.Step or Stage.Play, and checks what results.
 * CreateTarget and CreateCharacter place somebody to talk, OpenWindow returns a window after a
 * second of play, and GetWindowRect reads from the material where its background is drawn. Window
 * positions are fractions of the screen with y growing upwards, so ToPixels converts them before
 * they are compared with rectangles. Display, settings and language are shared, hence the finally
 * blocks.
 */
using Clv;
using Clv.UI;
using Placement = Clv.TextWindow.Placement;
using Window = Clv.UI.Classic.Window;

namespace Tests.UI;

public class ClassicWindowTests : InterfaceStage
{
    /// <summary>
    /// xUnit makes a new instance for every test case, each row of a theory included, so all of
    /// them start with a new ScreenManager. It is added before the resolution is announced, so that
    /// it exists by then.
    /// </summary>
    public ClassicWindowTests()
    {
        new Node("Screen").Add<ScreenManager>();
        GraphicsManager.PostResolutionChange();
    }

    /// <summary>
    /// Multiplies each coordinate by its own dimension: on a view of 1920 by 1080, (0.5, 0.25)
    /// becomes (960, 270).
    /// </summary>
    static Vector2 ToPixels(Vector2 point) => point * new Vector2(View.width, View.height);

    /// <summary>Creates a target whose centre appears at this point, as a fraction of the screen.</summary>
    Node CreateTarget(float x, float y, float height = 1)
    {
        var node = new Node("Somebody");
        node.Add(new Frame { min = new(0.5f, height) });
        // The third coordinate is the distance from the camera. A test that wants the target to
        // look larger moves it closer than 10.
        node.Position = camera.ViewportToWorld(new Vector3(x, y, 10));
        return node;
    }

    TextWindow OpenWindow(Node track, string text = "one\ntwo\nthree", Action<TextWindow> configure = null)
    {
        var window = new TextWindow { track = track, depth = 0.1f };
        // Settings are applied before the component joins a node, so they already hold when it
        // starts. The text is written before opening, and the second of play lets the window
        // settle, so callers measure it at rest.
        configure?.Invoke(window);
        new Node("Talk").Add(window);
        window.Write(text);
        window.Open();
        Stage.Play(1);
        return window;
    }

    /// <summary>Returns the area of the window's background as it is drawn, in pixels.</summary>
    static Rect GetWindowRect(TextWindow window)
    {
        // The second material draws the background. Its _Extent holds half the width and height in
        // pixels, and W of _Dimensions shifts the area vertically from the node. With the node at
        // pixel (960, 540), an extent of (200, 50) and a W of 20, the area runs from (760, 510) to
        // (1160, 610).
        var material = window.render.Materials[1];
        var halfSize = new Vector2(material.GetVector("_Extent").X, material.GetVector("_Extent").Y);
        var centre = ToPixels(new Vector2(window.node.Position.X, window.node.Position.Y)) + new Vector2(0, material.GetVector("_Dimensions").W);
        return Rect.Between(centre - halfSize, centre + halfSize);
    }

    /// <summary>
    /// The first four rows leave the side to the window, two of them close to the left or right
    /// edge. The last two force a side that has no room: with a speaker at height 0.95 and Above
    /// requested, the window keeps the requested side and stays on the screen, but gives up its
    /// arrow.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0.3f, Placement.Auto, Placement.Above, true)]
    [InlineData(0.5f, 0.8f, Placement.Auto, Placement.Below, true)]
    [InlineData(0.02f, 0.3f, Placement.Auto, Placement.Above, true)]
    [InlineData(0.99f, 0.8f, Placement.Auto, Placement.Below, true)]
    [InlineData(0.5f, 0.95f, Placement.Above, Placement.Above, false)]
    [InlineData(0.5f, 0.05f, Placement.Below, Placement.Below, false)]
    public void WindowStaysOnScreenAndPointsAtSpeakerIfPossible(float x, float y, Placement placement, Placement expectedSide, bool pointsAtSpeaker)
    {
        var window = OpenWindow(CreateTarget(x, y), configure: w => w.placement = placement);
        var windowRect = GetWindowRect(window);
        var speaker = window.frame.GetScreenRect();
        Assert.Equal((expectedSide, pointsAtSpeaker), (window.finalPlacement, window._arrow));
        Assert.Equal(pointsAtSpeaker ? 1 : 0, window.arrowScale);
        // The window keeps its margin to all four edges; one pixel of tolerance allows for
        // rounding.
        Assert.InRange(windowRect.X, TextWindow.margin - 1, View.width);
        Assert.InRange(windowRect.Right, 0, View.width - TextWindow.margin + 1);
        Assert.InRange(windowRect.Y, TextWindow.margin - 1, View.height);
        Assert.InRange(windowRect.Top, 0, View.height - TextWindow.margin + 1);
        // A window above the speaker needs its lower edge over the speaker's upper edge, and the
        // reverse below. Without an arrow the window was forced into a narrow place and may cover
        // the speaker, so nothing is checked then.
        if (pointsAtSpeaker) Assert.True(expectedSide == Placement.Above ? windowRect.Y > speaker.Top : windowRect.Top < speaker.Y, $"{windowRect} covers {speaker}");
        // The text lies inside the window, on whole pixels.
        var text = ToPixels(new Vector2(window.area.node.Position.X, window.area.node.Position.Y));
        // The size of the text area is a fraction of the screen. Subtracting it from the right and
        // top edges leaves the range for the lower left corner in which the whole text fits.
        Assert.InRange(text.X, windowRect.X, windowRect.Right - window.area.size.X * View.width);
        Assert.InRange(text.Y, windowRect.Y, windowRect.Top - window.area.size.Y * View.height);
        Assert.Equal(0, text.X - MathF.Round(text.X), 0.01f);
        Assert.Equal(0, text.Y - MathF.Round(text.Y), 0.01f);
    }

    [Fact]
    public void OnlyContinuousWindowFollowsSpeakerSideways()
    {
        var target = CreateTarget(0.45f, 0.3f);
        var window = OpenWindow(target);
        // Z of _Triangle is the arrow tip's x in pixels. When the target goes from 0.45 to 0.55,
        // the tip has to move by a tenth of the view's width, 192 pixels of 1920, while the window
        // itself stays.
        float initialX = window.node.Position.X, initialTipX = window.render.Materials[1].GetVector("_Triangle").Z;
        target.Position = camera.ViewportToWorld(new Vector3(0.55f, 0.3f, 10));
        Stage.Step();
        Assert.Equal(initialX, window.node.Position.X);
        Assert.Equal(initialTipX + 0.1f * View.width, window.render.Materials[1].GetVector("_Triangle").Z, 1f);
        // But the window makes room for a target that comes closer.
        target.Position = camera.ViewportToWorld(new Vector3(0.55f, 0.4f, 5));
        Stage.Step();
        Assert.Equal(initialX, window.node.Position.X);
        Assert.InRange(GetWindowRect(window).Y, window.frame.GetScreenRect().Top, View.height);
        // A single step must be enough here: a continuous window takes over the speaker's x
        // directly.
        window.continuous = true;
        Stage.Step();
        Assert.Equal(0.55f, window.node.Position.X, 0.001f);
        // Without its target the window stays where it was.
        target.Destroy();
        Stage.Play(0.1f);
        Assert.Equal(0.55f, window.node.Position.X, 0.001f);
    }

    /// <summary>A speaker and another character of the same height, and whether the window still points at the speaker.</summary>
    [Theory]
    [InlineData(1920, 1080, 0.5f, 0.3f, 0.7f, 0.3f, 2, true)]
    [InlineData(1920, 1080, 0.5f, 0.35f, 0.5f, 0.85f, 1, true)]
    [InlineData(1920, 1080, 0.8f, 0.5f, 0.7f, 0.5f, 8, false)]
    [InlineData(720, 1280, 0.5f, 0.5f, 0.8f, 0.5f, 4, true)]
    [InlineData(720, 1280, 0.3f, 0.2f, 0.3f, 0.5f, 1, true)]
    public void ConversationWindowAvoidsCharacters(int width, int height, float x, float y, float otherX, float otherY, float characterHeight, bool pointsAtSpeaker)
    {
        // The resolution is set before the targets are created, because ViewportToWorld depends on
        // the camera's aspect ratio. Targets placed earlier would appear elsewhere after the
        // change.
        Devices.Display.Resize(width, height);
        GraphicsManager.PostResolutionChange();
        var (speaker, other) = (CreateTarget(x, y, characterHeight), CreateTarget(otherX, otherY, characterHeight));
        var window = OpenWindow(speaker, configure: w => w.avoided = [other]);
        var windowRect = GetWindowRect(window);
        // Keeping clear of both characters ranks above pointing: in the row with characters of
        // height 8 the window may lose its arrow, but must not cover anybody.
        foreach (var character in new[] { speaker, other })
            Assert.False(windowRect.Intersects(Frame.GetOrCreate(character).GetScreenRect()), $"{windowRect} covers {Frame.GetOrCreate(character).GetScreenRect()}");
        Assert.InRange(windowRect.X, TextWindow.margin - 1, View.width);
        Assert.InRange(windowRect.Right, 0, View.width - TextWindow.margin + 1);
        Assert.Equal(pointsAtSpeaker, window._arrow);
    }

    [Fact]
    public void ConversationWindowMovesOnlyWhenItCoversCharacter()
    {
        var (speaker, other) = (CreateTarget(0.5f, 0.3f, 2), CreateTarget(0.7f, 0.3f, 2));
        var window = OpenWindow(speaker, configure: w => w.avoided = [other]);
        var initialRect = GetWindowRect(window);
        // The character passes to the speaker's other side without touching the window's area, so
        // the rectangle has to stay exactly equal.
        other.Position = camera.ViewportToWorld(new Vector3(0.3f, 0.3f, 10));
        Stage.Play(2);
        Assert.Equal(initialRect, GetWindowRect(window));
        // Now the character stands in the middle of the window. The centre is in pixels and is
        // divided by the view's size, as ViewportToWorld expects fractions.
        other.Position = camera.ViewportToWorld(new Vector3(initialRect.Centre.X / View.width, initialRect.Centre.Y / View.height, 10));
        // A finger that has just come down aims at what is there.
        Devices.TouchDown(1, initialRect.Centre);
        Stage.Play(1);
        Assert.Equal(initialRect, GetWindowRect(window));
        // The finger only delays the move: once it is lifted, the window has two seconds to leave
        // the character.
        Devices.TouchUp(1);
        Stage.Play(2);
        Assert.False(GetWindowRect(window).Intersects(Frame.GetOrCreate(other).GetScreenRect()));
    }

    /// <summary>A character may return to where it was a moment ago, so the window moves higher. After a change of the view this does not count, even if the camera is still moving.</summary>
    [Theory]
    [InlineData(0, true), InlineData(0.03f, false)]
    public void WindowAvoidsEarlierPositionsOnlyInSameView(float cameraStep, bool avoidsEarlierPosition)
    {
        var (speaker, other) = (CreateTarget(0.5f, 0.1f, 2), CreateTarget(0.95f, 0.1f, 2));
        var window = OpenWindow(speaker, configure: w => w.avoided = [other]);
        var above = GetWindowRect(window).Centre;
        // The character takes the window's first place and drives it to a second one. This makes
        // the first place an earlier position of the character, which the loop below depends on.
        other.Position = ToWorld(above);
        Stage.Play(2);
        var below = GetWindowRect(window).Centre;
        for (int frame = 0; frame < 120; frame++)
        {
            // Camera and speaker shift by the same amount, so the speaker keeps its place on the
            // screen while the view changes. The other character must be placed after that, with
            // the moved camera, to stay on the window's second place in every frame.
            foreach (var node in new[] { camera.node, speaker }) node.Position += Axis.Right * cameraStep;
            other.Position = ToWorld(below);
            if (frame == 60) window.ReconsiderPlacement();
            Stage.Step(1f / 60);
        }
        // With a still camera both places count as taken, so the window has to end more than a
        // quarter of the view's height above the first, which is over 270 pixels of 1080. With a
        // moving camera the first place is free again and no such climb may happen.
        Assert.Equal(avoidsEarlierPosition, GetWindowRect(window).Centre.Y - above.Y > View.height / 4);

        Vector3 ToWorld(Vector2 point) => camera.ViewportToWorld(new Vector3(point.X / View.width, point.Y / View.height, 10));
    }

    /// <summary>Position of the speaker on the screen, and the side of the window on which the arrow appears: 0 below, 1 left, 2 above, 3 right, -1 nowhere.</summary>
    [Theory]
    [InlineData(0.5f, 0.2f, 0), InlineData(0.1f, 0.6f, 1), InlineData(0.5f, 0.9f, 2), InlineData(0.9f, 0.6f, 3)]
    [InlineData(0.02f, 0.05f, -1), InlineData(1.4f, 0.5f, -1)]
    public void ArrowPointsAtSpeakerIfPossible(float x, float y, int expectedSide)
    {
        // Without a target or speaker and with the arrow off, the window starts at an arrow scale
        // of 0, so an arrow found later must come from assigning the speaker.
        var window = OpenWindow(null, configure: w => (w.width, w.position, w.arrow, w.pointsAtSpeakers) = (25, new(0.5f, 0.5f), false, true));
        Assert.Equal(0, window.arrowScale);
        var speaker = CreateCharacter("Dez", x, y);
        Stage.Play(0.1f);
        Assert.Same(speaker, Faces.FindCharacter("Dez"));
        window.speaker = speaker;
        Stage.Play(0.5f);
        var material = window.render.Materials[1];
        var (upright, beside) = (material.GetVector("_Triangle"), material.GetVector("_Sides"));
        // The tips are listed in the order of the sides given above, so the index of the first
        // positive one is the side. For a speaker at (0.1, 0.6) that is beside.X, index 1.
        // FindIndex returns -1 if no tip is positive, which matches "nowhere".
        Assert.Equal(expectedSide, Array.FindIndex([upright.X, beside.X, upright.Y, beside.Y], tip => tip > 0));
        Assert.Equal(expectedSide >= 0, window._arrow);
    }

    [Fact]
    public void ArrowHidesBehindAnotherCharacter()
    {
        var window = OpenWindow(null, configure: w => (w.width, w.position, w.arrow, w.pointsAtSpeakers) = (25, new(0.5f, 0.5f), false, true));
        window.speaker = CreateCharacter("Dez", 0.1f, 0.6f);
        Stage.Play(0.5f);
        Assert.True(window._arrow);
        // Bob at 0.25 stands between Dez at 0.1 and the window at 0.5, where the arrow would seem
        // to point at him. The window has to notice this while open, without the speaker being
        // assigned again.
        CreateCharacter("Bob", 0.25f, 0.6f);
        Stage.Play(0.5f);
        Assert.False(window._arrow);
    }

    /// <summary>
    /// A match ignores case, a leading "The" and an addition such as "OnChair". A mere common
    /// beginning is not enough: "Inge" must not find "Inger". An empty or null name finds nobody.
    /// </summary>
    [Theory]
    [InlineData("Ravida", "Ravida", true), InlineData("RavidaOnChair", "Ravida", true), InlineData("First man", "First Man", true), InlineData("Weaver", "The Weaver", true)]
    [InlineData("Inger", "Inge", false), InlineData("Dez", "", false), InlineData("Dez", null, false)]
    public void SpeakerNameFindsOnlyMatchingCharacter(string name, string speaker, bool isFound)
    {
        var character = CreateCharacter(name, 0.5f, 0.5f);
        Stage.Step();
        Assert.Equal(isFound ? character : null, Faces.FindCharacter(speaker));
    }

    /// <summary>
    /// One vertex bound to the character's node is all the mesh needs to have a position. The
    /// returned component sits on the child "Body", so the character's name is found at
    /// node.Parent.
    /// </summary>
    SkinnedMesh CreateCharacter(string name, float x, float y)
    {
        var node = new Node(name);
        node.Position = camera.ViewportToWorld(new Vector3(x, y, 10));
        var skin = (SkinnedMesh)new Node("Body", node).Add(new SkinnedMesh { mesh = SkinWeights.CreateMesh([new SkinVertex(Vector3.Zero, 0)], [Colour.White], []) });
        skin.Bind(node);
        return skin;
    }

    [Fact]
    public void WindowIsDrawnAboveSplitScreenCameras()
    {
        // This camera draws the right half of the screen with order 2. The screen camera must come
        // after it, or that half would be painted over the window.
        var other = (Camera)new Node("Other").Add(new Camera { order = 2, viewport = new Rect(0.5f, 0, 0.5f, 1) });
        var window = OpenWindow(CreateTarget(0.2f, 0.6f, 2), configure: w => (w.avoided, w.locking, w.placement) = ([], TextWindow.Locking.Horizontal, Placement.Below));
        Assert.InRange(ScreenLayer.main.screenCamera.order, other.order + 0.01f, 10);
        var windowRect = GetWindowRect(window);
        // Horizontal locking keeps the window in the middle although the speaker stands at 0.2;
        // the arrow has to bridge the distance.
        Assert.Equal(View.width / 2, windowRect.Centre.X, 1f);
        Assert.False(windowRect.Intersects(window.frame.GetScreenRect()));
        Assert.True(window._arrow);
    }

    [Fact]
    public void WindowAvoidsBrightAreaAndReconsidersBeforeNextLine()
    {
        var originalThumbnail = Devices.Display.Thumbnail;
        bool isBrightAreaOnRight = true;
        Devices.Display.Thumbnail = (_, width, height) =>
        {
            var thumbnail = new byte[width * height * 4];
            // There are four bytes per pixel, so i / 4 is the pixel, its remainder by width the
            // column and its quotient the row. Column times 2 / width gives the half: in a width
            // of 10, column 7 yields 14 / 10 = 1, the right one. In the upper rows of the chosen
            // half every third pixel is 255 and all else is 20.
            for (int i = 0; i < thumbnail.Length; i++) thumbnail[i] = (byte)(i / 4 % width * 2 / width == (isBrightAreaOnRight ? 1 : 0) && i / 4 / width > height / 2 && i / 4 % 3 == 0 ? 255 : 20);
            return thumbnail;
        };
        try
        {
            var window = OpenWindow(CreateTarget(0.5f, 0.3f, 2), configure: w => w.avoided = []);
            var opened = GetWindowRect(window);
            Assert.False(opened.Intersects(GetBrightArea()));
            // The thumbnail delegate and GetBrightArea read this same variable, so the picture and
            // the expected area change sides together. The open window must ignore the change
            // until ReconsiderPlacement is called, even though it now covers the bright area.
            isBrightAreaOnRight = false;
            Stage.Play(2);
            Assert.Equal(opened, GetWindowRect(window));
            Assert.True(opened.Intersects(GetBrightArea()));
            window.ReconsiderPlacement();
            Stage.Play(2);
            Assert.False(GetWindowRect(window).Intersects(GetBrightArea()));
        }
        finally
        {
            Devices.Display.Thumbnail = originalThumbnail;
        }

        Rect GetBrightArea() => new(View.width * (isBrightAreaOnRight ? 0.55f : 0.05f), View.height * 0.55f, View.width * 0.4f, View.height * 0.4f);
    }

    /// <summary>The left part of the image is free, but from there the window could not point at the speakers.</summary>
    [Fact]
    public void WindowAppearsWhereItCanPointAtAllSpeakers()
    {
        var originalThumbnail = Devices.Display.Thumbnail;
        Devices.Display.Thumbnail = (_, width, height) =>
        {
            var thumbnail = new byte[width * height * 4];
            // Right of 40 percent of the width, pixels alternate between 120 and 20, while the
            // left part is an even 20. Judged by the picture alone, the window would go left.
            for (int i = 0; i < thumbnail.Length; i++) thumbnail[i] = (byte)(i / 4 % width > width * 0.4f && i / 4 % 2 == 0 ? 120 : 20);
            return thumbnail;
        };
        try
        {
            var (one, other) = (CreateCharacter("Dez", 0.75f, 0.4f), CreateCharacter("Bob", 0.85f, 0.4f));
            Stage.Play(0.1f);
            // The callback names both speakers before either has spoken, so the window can choose
            // a place that suits the two of them. The loop then lets each speak in turn and
            // expects an arrow both times.
            var window = OpenWindow(null, configure: w => (w.avoided, w.speakers, w.arrow, w.pointsAtSpeakers) = ([one.node, other.node], () => [(one, 3), (other, 1)], false, true));
            foreach (var speaker in new[] { one, other })
            {
                window.speaker = speaker;
                Stage.Play(0.5f);
                Assert.True(window._arrow, $"{GetWindowRect(window)} misses {speaker.node.Parent.name}");
            }
        }
        finally
        {
            Devices.Display.Thumbnail = originalThumbnail;
        }
    }

    /// <summary>
    /// Up to the limit of the screen, the adjustment is added to the width: 40 requested columns
    /// give 41, or 47 with an adjustment of 6. At 1280 by 720 the default of 75 cannot grow with 10
    /// but shrinks to 55 with -20. A request of 9 is raised to 25, yet a screen 240 pixels wide
    /// allows 19.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, -1, 0, 75), InlineData(1280, 720, -1, 10, 75), InlineData(1280, 720, -1, -20, 55)]
    [InlineData(1280, 720, 40, 0, 41), InlineData(1280, 720, 40, 6, 47), InlineData(320, 240, -1, 0, 29), InlineData(320, 240, 9, 0, 25), InlineData(240, 400, 25, 0, 19)]
    public void ColumnCountFollowsScreenAndLanguage(int width, int height, int requestedColumns, int adjustment, int expectedColumns)
    {
        Devices.Display.Resize(width, height);
        GraphicsManager.PostResolutionChange();
        var language = LocManager.main.activeLanguage;
        var originalAdjustment = language.columnWidthAdjustment;
        language.columnWidthAdjustment = adjustment;
        try
        {
            var window = OpenWindow(null, configure: w => w.width = requestedColumns);
            // Screens lower than 540 pixels use glyphs 7 pixels wide instead of 10, so more
            // columns fit than the width alone suggests.
            Assert.Equal(height < 540 ? 7 : 10, window.area.glyph.X);
            Assert.Equal((expectedColumns, expectedColumns), (window._width, window.area.width));
        }
        finally
        {
            language.columnWidthAdjustment = originalAdjustment;
        }
    }

    [Fact]
    public void PressSpeedsUpTextAndClosedWindowIgnoresPointer()
    {
        var window = OpenWindow(null);
        MoveMouseTo(new Vector2(900, 100));
        Press();
        Assert.Same(window.node, Cursor.active);
        Assert.True(window.area.press);
        // The window is closed while the button is still down. It has to drop the press itself at
        // that moment, because the release comes when it no longer listens.
        window.Close();
        Assert.False(window.area.press);
        Press(false);
        Assert.DoesNotContain(window.area, Gamepad.stack);
        Assert.InRange(window.opacity, 0.5f, 0.99f);
        Stage.Play(0.5f);
        // When the fade has ended, the trigger must be off too, or an invisible window would still
        // catch the pointer.
        Assert.Equal((0, false, false), (window.opacity, window.render.enabled, window.trigger.enabled));
        Assert.False(ScreenManager.main.Raycast(new Vector2(0.1f), out ScreenHit _));
    }

    sealed class TypewriterRecorder : ITypewriterBuffer
    {
        public string Printed = "";
        public IReadOnlyCollection<string> ClosingTags { get; set; }
        /// <summary>
        /// Letters printed while the tag is open are recorded in upper case, so one string shows
        /// both the letters and the state of the tags at each of them.
        /// </summary>
        public void OnLetterPrinted(char letter) => Printed += ClosingTags.Contains("</tty>") ? char.ToUpperInvariant(letter) : letter;
    }

    [Fact]
    public void TypewriterReceivesLettersAndOpenTags()
    {
        var window = OpenWindow(null, "");
        var typewriter = new TypewriterRecorder();
        window.SetupZaveriPrinter(typewriter);
        // The area is emptied after the recorder is attached, and the queue then prints with it: b
        // and c lie inside the tag, which gives "aBCd".
        window.area.Empty();
        window.area.Queue("a<tty>bc</tty>d");
        Stage.Play(1);
        Assert.Equal("aBCd", typewriter.Printed);
    }

    [Fact]
    public void ClosingWindowFadesFromCurrentOpacity()
    {
        var node = new Node("Window");
        // The three parts and their renderers are created first, so that they exist when the
        // window component is added.
        foreach (string part in new[] { "Box", "Glow", "Overlay" }) new Node(part, node).Add<Renderer>().material = new Material(part, "Classic/Plate");
        var window = node.Add<Window>();
        window.SetScreenRect(new Rect(100, 200, 300, 400));
        window.Open();
        Stage.Play(0.06f);
        // After 0.06 seconds the window is partly visible. Closing must go on from this value; a
        // fade that began at full opacity would flash and exceed the upper bound below.
        float alphaBeforeClosing = window.alpha;
        Assert.InRange(alphaBeforeClosing, 0.2f, 0.8f);
        window.Close();
        Stage.Step();
        Assert.InRange(window.alpha, 0.01f, alphaBeforeClosing);
        Assert.True(window.box_r.enabled);
        Stage.Play(0.2f);
        Assert.Equal((0, false, false), (window.alpha, window.box_r.enabled, window.overlay_r.enabled));
        // The rectangle starts at (100, 200) and is 300 by 400 pixels, so its centre is (250,
        // 400). The box is scaled by half the size, (150, 200).
        Assert.Equal(0, Vector2.Distance(new Vector2(250, 400), ToPixels(new Vector2(node.Position.X, node.Position.Y))), 0.01f);
        Assert.Equal(0, Vector2.Distance(new Vector2(150, 200), ToPixels(new Vector2(window.box.LocalScale.X, window.box.LocalScale.Y))), 0.01f);
    }

    // ---- captions

    static Caption ShowCaption(string text)
    {
        // The value is dropped; reading the property is what matters, before a caption is created.
        _ = Subtitler.main;
        var caption = Caption.CreateInstance();
        caption.SetText(text);
        caption.SetVisible(true, false);
        // An empty caption has nothing to show and must not start a fade.
        Assert.Equal(text != "", caption.IsBusyFading);
        Stage.Step();
        return caption;
    }

    [Fact]
    public void InterruptedFadeCountsCaptionOnce()
    {
        int Count() => Layer.counts[Array.IndexOf(Layer.layers, Layer.Subtitles)];
        Assert.False(ShowCaption("").IsVisible);
        var caption = ShowCaption("[a door closes]");
        Assert.Equal(1, Count());
        // Hiding and showing again one step later interrupts the fade. The caption was still
        // counted then, so a second increment would leave the layer at 2 and, after the last
        // hiding, at 1 instead of 0.
        caption.SetVisible(false, false);
        Stage.Step();
        caption.SetVisible(true, false);
        Stage.Play(0.5f);
        Assert.Equal((1, false), (Count(), caption.IsBusyFading));
        caption.SetVisible(false, false);
        Stage.Play(0.5f);
        Assert.Equal((0, false), (Count(), caption.meshRenderer.enabled));
    }

    [Fact]
    public void CaptionAcceptsPressIfEnabledOrNotAutoAdvancing()
    {
        int presses = 0;
        var caption = ShowCaption("[a door closes]");
        caption.SetPointerPressHandler(() => presses++);
        // Ten pixels above the default position the point lies on the text.
        var point = ToPixels(Caption.defaultPosition) + new Vector2(0, 10);
        Click(point);
        Assert.Equal(0, presses);
        caption.PressActionEnabled = true;
        Stage.Step();
        Click(point);
        Assert.Equal(1, presses);
        // The chained assignment turns off both the press action and auto-advance. A caption that
        // does not advance by itself has to accept the press, or the player could not go on.
        caption.PressActionEnabled = GameSettings.main.captionAutoAdvance = false;
        Stage.Step();
        Click(point);
        Assert.Equal(2, presses);
    }

    [Theory]
    [InlineData("english", 1920, 1080), InlineData("german", 720, 1280), InlineData("english", 640, 480), InlineData("german", 3840, 2160)]
    public void LongCaptionFitsOnScreen(string language, int width, int height)
    {
        GameSettings.main.language = language;
        LocManager.main.ForceLoadData();
        var caption = ShowCaption(string.Join(" ", Enumerable.Repeat("The river goes under the road", 6)));
        // The caption is already showing when the resolution changes, so it has to wrap its 179
        // characters anew.
        Devices.Display.Resize(width, height);
        GraphicsManager.PostResolutionChange();
        Stage.Play(0.2f);
        // _Extent is half the size: X may reach half the view's width, while the height is doubled
        // before the comparison. A line that ended in a space would be centred wrongly, hence the
        // check for " \n".
        var halfSize = caption.meshRenderer.material.GetVector("_Extent");
        Assert.InRange(halfSize.X, 50, View.width / 2);
        Assert.InRange(halfSize.Y * 2, 10, View.height * 0.9f);
        Assert.DoesNotContain(" \n", caption.textMeta.mesh.text);
    }

    [Theory]
    [InlineData(1280, 720, 0), InlineData(720, 1280, 1)]
    public void CaptionRisesOnlyAboveButtonsItWouldCover(int width, int height, int above)
    {
        Devices.Display.Resize(width, height);
        // The epoch is set before the scene is entered, so that the scene comes up with the
        // classic buttons searched for below.
        GameSettings.main.epoch = Epoch.Classic;
        try
        {
            Assert.True(Stage.Enter("TabGallery"));
            Stage.Play(1);
            var caption = (Caption)Subtitler.main.caption;
            var lamp = Stage.FindAll<OverlayAction_Classic>().First(a => a.name.StartsWith("Lamp"));
            float below = caption.node.Position.Y * View.height - caption.charSize.X / 2;
            // On the wide screen the caption stays low (0); on the upright one it would cover the
            // lamp's button and has to end more than 10 pixels above it (1).
            Assert.Equal(above, below > lamp.node.Position.Y * View.height + 10 ? 1 : 0);
        }
        finally
        {
            GameSettings.main.epoch = Epoch.Modern;
        }
    }

    // ---- hints and buttons

    [Fact]
    public void NewHintReplacesPreviousHint()
    {
        var first = Hint.Drop(new Rect(0.2f, 0.2f, 0.1f, 0.1f));
        Stage.Play(0.5f);
        Assert.Equal(1, first.focus, 0.01f);
        // The delay is 0.25 seconds. After 0.2 the previous hint must be gone although the new one
        // still has a focus of 0, so replacing does not wait for the delay.
        var lateHint = Hint.Drop(new Rect(0.5f, 0.5f, 0.1f, 0.1f), 0.25f);
        Assert.Same(lateHint, Hint.current);
        Stage.Play(0.2f);
        Assert.False(first.Exists());
        Assert.Equal(0, lateHint.focus);
        // A hint that has not appeared yet is removed at once.
        Hint.None();
        Stage.Step();
        Assert.Equal((false, null), (lateHint.Exists(), Hint.current));
    }

    /// <summary>
    /// Left and bottom lead from the node to the text's lower left corner, in units of the text's
    /// size. For UpperRight and a text of 200 by 20 pixels the corner is (960 - 200, 540 - 20) =
    /// (760, 520).
    /// </summary>
    [Theory]
    [InlineData(Anchor.LowerLeft, 0, 0), InlineData(Anchor.MiddleCenter, -0.5f, -0.5f), InlineData(Anchor.UpperRight, -1, -1)]
    public void TextButtonIsHitWhereItIsDrawn(Anchor anchor, float left, float bottom)
    {
        int answers = 0;
        var node = new Node("Answer") { Position = new Vector3(0.5f, 0.5f, 0) };
        var text = (BitmapText)node.Add(new BitmapText { text = "I'll take the stairs.", anchor = anchor });
        node.Add<TextMeta>();
        var button = node.Add<TextButton>();
        button.response = () => answers++;
        Stage.Step();
        Assert.Equal(ColorTheme.option, text.colour);
        var size = text.Measure();
        var corner = new Vector2(960, 540) + size * new Vector2(left, bottom);
        // Three pixels outside two opposite corners must miss and two pixels inside must hit,
        // which confines the active area to the drawn text.
        Click(corner - new Vector2(3));
        Click(corner + size + new Vector2(3));
        Assert.Equal(0, answers);
        Click(corner + new Vector2(2));
        Assert.Equal((1, ColorTheme.focus), (answers, text.colour));
        Click(corner + size - new Vector2(2));
        Assert.Equal(2, answers);
        // Disabling has to take back the focus colour as well, or the button would still look
        // selectable.
        button.enabled = false;
        Click(corner + size / 2);
        Assert.Equal((2, ColorTheme.option), (answers, text.colour));
    }

    [Fact]
    public void DrawnAndSystemCursorAreNeverBothVisible()
    {
        var node = Templates.Create("PseudoCursor");
        var drawn = node.Get<PseudoCursor>();
        // On a screen of 1920 by 1080 this pixel is (0.5, 0.25). While the button is down the
        // click image replaces the hover image.
        MoveMouseTo(new Vector2(960, 270));
        Press();
        Assert.Equal(0, Vector2.Distance(new Vector2(0.5f, 0.25f), new Vector2(node.Position.X, node.Position.Y)), 0.001f);
        Assert.Equal((false, true, false), (drawn.hover.IsActive, drawn.click.IsActive, Devices.Cursor.IsVisible));
        Press(false);
        Assert.True(drawn.hover.IsActive);
        // Hiding the cursor hides the drawn one as well, except in a window that has the input.
        Cursor.hide = true;
        Stage.Play(0.3f);
        Assert.Equal((0, false), (drawn.opacity, Devices.Cursor.IsVisible));
        InputManager.Escape();
        Stage.Play(0.3f);
        Assert.Equal((1, false), (drawn.opacity, Devices.Cursor.IsVisible));
        InputManager.Return();
        Cursor.hide = false;
        // At a low frame rate the drawn cursor would lag.
        for (int i = 0; i < 40; i++) Stage.Step(0.1f);
        Assert.Equal((0, true), (drawn.opacity, Devices.Cursor.IsVisible));
        Stage.Play(2);
        // Removing the drawn cursor must bring the system one back, or there would be none at all.
        node.Destroy();
        Stage.Play(0.1f);
        Assert.True(Devices.Cursor.IsVisible);
    }
}
