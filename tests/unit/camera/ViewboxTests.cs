/*
 * Tests the viewbox, the part of the full image that is shown, and what moves it: named
 * transforms, weighted edits, and zooming by pinch or right mouse button. The constructor starts a
 * story with a main camera on a 1600 by 900 display and then fetches the viewbox. The zoom tests
 * first call CreateInputAndWall, then change the simulated devices and step the stage so that the
 * input takes effect. Most of them end by checking that the scale is back at 1, which means no
 * zoom.
 */
using Clv;
using Tests.State;

namespace Tests.Rendering;

public class ViewboxTests : StoryStage
{
    /// <summary>
    /// Cannot be readonly, because it is assigned within the lambda that Begin is given.
    /// </summary>
    Camera camera;
    readonly Viewbox viewbox;

    public ViewboxTests()
    {
        Devices.Display.Resize(1600, 900);
        Begin(addComponents: () => camera = new Node("Camera") { tag = "MainCamera", LocalPosition = new Vector3(0, 2, -10), LocalEuler = new Vector3(10, 0, 0) }.Add<Camera>());
        viewbox = ViewboxUtility.GetViewbox();
    }

    static Vector2 Flatten(Vector3 v) => new(v.X, v.Y);

    static void AssertPointEqual(Vector2 expected, Vector2 actual) => Assert.True(Vector2.Distance(expected, actual) < 1e-3f, $"{actual} is not {expected}");

    // Whatever the transforms, taps hit the visible object, and its position in the full image does not change.
    [Theory]
    [InlineData(0, 0, 1, 0)]
    [InlineData(0.4f, -0.2f, 0.5f, 0)]
    [InlineData(-0.3f, 0.1f, 0.7f, 25)]
    [InlineData(0.1f, 0.3f, 1.2f, -160)]
    public void ViewportPointsStayConsistentUnderViewboxTransforms(float x, float y, float scale, float angle)
    {
        var worldPoint = new Vector3(1.5f, 0.5f, 3);
        var untransformedPoint = Flatten(camera.WorldToViewport(worldPoint));
        var zoom = viewbox.AddTransform("Zoom", -100);
        zoom.SetPivotLocal(new Vector2(0.3f, 0.2f));
        zoom.scale = 0.8f;
        var dialog = viewbox.AddTransform("Dialog", 10);
        (dialog.center, dialog.scale, dialog.angle) = (new Vector2(x, y), scale, angle);
        Stage.Step();

        var viewportPoint = Flatten(camera.WorldToViewport(worldPoint));
        var ray = camera.GetViewportRay(viewportPoint);
        // The cross product with a direction of length 1 is as long as the distance between the
        // point and the ray, so the ray has to pass through the object that is seen there.
        Assert.True(Vector3.Cross(worldPoint - ray.Origin, ray.Direction).Length() < 0.01f);
        // With the transforms undone, the point must be where it was before they were added.
        AssertPointEqual(untransformedPoint, Flatten(ViewboxUtility.WorldToUntransformedViewportPoint(worldPoint)));
        AssertPointEqual(viewportPoint, viewbox.WorldToViewportPoint(viewbox.ViewportToWorldPoint(viewportPoint)));
        // Converting there and back must return the same point, although this transform has a
        // scale and a pivot of its own.
        AssertPointEqual(new Vector2(0.2f, 0.3f), zoom.WorldToLocalPoint(zoom.LocalToWorldPoint(new Vector2(0.2f, 0.3f))));
    }

    [Fact]
    public void ViewboxEditAppliesByWeightAndMask()
    {
        var edit = (ViewboxEdit)new Node("Close").Add(new ViewboxEdit { scale = 0.5f, position = new Vector2(1, 0), weight = 0.5f });
        new Node("Edits").Add<ViewboxManager>();
        Stage.Step();
        var frame = viewbox.GetTransform("Close");
        // Half the weight goes half way from the neutral state: from 0 to 1 gives a centre of 0.5,
        // and from 1 to 0.5 gives a scale of 0.75.
        AssertPointEqual(new Vector2(0.5f, 0), frame.center);
        Assert.Equal(0.75f, frame.scale);
        edit.weight = 1;
        edit.position = default;
        Stage.Step();
        // At full weight a centred scale of 0.5 shows the middle half of the image in both
        // directions.
        Assert.Equal((0.25f, 0.75f, 0.25f, 0.75f), (viewbox.left, viewbox.right, viewbox.bottom, viewbox.top));
        edit.scale = 0;
        Stage.Step();
        // A scale of zero is raised to a tiny one, as an empty viewbox could not be converted back
        // to the full image.
        Assert.Equal(1e-4f, frame.scale);
        // This mask does not match the current wide display, so the edit no longer applies and the
        // scale returns to 1.
        edit.mask = (int)ViewboxEditMask.Compact;
        Stage.Step();
        Assert.Equal(1, viewbox.scale);
    }

    // ---- zoom by the player

    static void PinchTo(float fingerDistance)
    {
        // The distance is given in halves of the display height and split between two fingers. At
        // 1 they are 450 of 900 pixels apart, 225 on either side of the middle.
        float halfDistance = fingerDistance * Devices.Display.Height / 4;
        var middle = new Vector2(Devices.Display.Width, Devices.Display.Height) / 2;
        // Only the first call puts the fingers down. Later calls move the same two touches, so
        // that they continue one pinch.
        if (Devices.Touches.Count == 0)
        {
            Devices.TouchDown(1, middle);
            Devices.TouchDown(2, middle);
        }
        Devices.TouchMove(1, middle - new Vector2(halfDistance, 0));
        Devices.TouchMove(2, middle + new Vector2(halfDistance, 0));
        Stage.Step();
    }

    static void CreateInputAndWall()
    {
        // The devices are shared, so buttons and touches left by an earlier test would count as
        // input here.
        Devices.ReleaseAll();
        Devices.Touches.Clear();
        new Node("Input").Add<InputManager>();
        var wall = new Node("Wall") { LocalScale = new Vector3(40, 40, 1), LocalPosition = new Vector3(0, 0, 5) };
        wall.Add<BoxCollider>();
        Stage.Step();
    }

    [Fact]
    public void PinchZoomResetsWhenFingersLift()
    {
        CreateInputAndWall();
        PinchTo(1);
        // A second step at the same distance gives the pinch a steady start, from which the
        // following change is measured.
        PinchTo(1);
        PinchTo(1.1f);
        // The scale falls by as much as the distance grows, from 1 to 0.9. A smaller scale shows
        // less of the image, so this magnifies.
        Assert.Equal(0.9f, viewbox.scale, 3);
        Devices.TouchUp(1);
        Devices.TouchUp(2);
        Stage.Play(0.2f);
        // Shortly after the fingers lift, the zoom must be on its way back, neither unchanged nor
        // already reset.
        Assert.InRange(viewbox.scale, 0.901f, 0.999f);
        Stage.Play(4);
        Assert.Equal((1, Vector2.Zero), (viewbox.scale, viewbox.offset));
    }

    [Fact]
    public void HeldPinchLocksZoomUntilSceneIsTapped()
    {
        CreateInputAndWall();
        for (float fingerDistance = 1; fingerDistance < 1.5f; fingerDistance += 0.05f) PinchTo(fingerDistance);
        // Keeping the fingers still for these steps is what locks the zoom.
        for (int i = 0; i < 60; i++) PinchTo(1.5f);
        Assert.True(Zoom.inLockedMode);
        Assert.False(GameStateManager.main.sceneInteractable);
        Devices.TouchUp(1);
        Devices.TouchUp(2);
        Stage.Play(1);
        float heldScale = viewbox.scale;
        // The fingers have been up for a second, yet the picture is still magnified, unlike after
        // the short pinch.
        Assert.InRange(heldScale, 0.4f, 0.9f);

        // A new finger taps the scene, which ends the lock and makes the scene interactive again.
        Devices.TouchDown(3, new Vector2(500, 300));
        Stage.Step();
        Devices.TouchUp(3);
        Stage.Play(4);
        Assert.False(Zoom.inLockedMode);
        Assert.True(GameStateManager.main.sceneInteractable);
        Assert.Equal(1, viewbox.scale);
    }

    [Fact]
    public void RightMouseButtonDoublesMagnification()
    {
        CreateInputAndWall();
        // On this display, 400 of 1600 and 300 of 900 pixels are the viewport point (0.25, 1/3)
        // that is checked below.
        Devices.Mouse.Position = new Vector2(400, 300);
        Devices.Mouse.Right.Set(true);
        Stage.Play(1.5f);
        Assert.Equal(0.5f, viewbox.scale, 2);
        // The point under the mouse must stay in place.
        AssertPointEqual(new Vector2(0.25f, 1f / 3), Flatten(new Vector3(viewbox.WorldToViewportPoint(ViewboxUtility.ToViewboxCoords(new Vector2(0.25f, 1f / 3))), 0)));
        Devices.Mouse.Right.Set(false);
        Stage.Play(4);
        Assert.Equal(1, viewbox.scale);
    }

    [Fact]
    public void GamepadInputEndsMouseZoom()
    {
        CreateInputAndWall();
        Devices.Mouse.Right.Set(true);
        Stage.Play(1);
        Devices.Gamepad = new GamepadState();
        // The gamepad button goes down while the right mouse button is still held, so both inputs
        // are active in this step.
        Devices.Gamepad[GamepadButton.South].Set(true);
        Stage.Step();
        Devices.Mouse.Right.Set(false);
        Stage.Play(4);
        Assert.Equal(1, viewbox.scale);
    }
}
