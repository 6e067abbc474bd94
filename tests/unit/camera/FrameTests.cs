/*
 * Tests how Frame finds the screen area of a subject, and how FocalPoint chooses between a target
 * and a fixed area. The constructor sets up the camera and display on which the expected numbers
 * are based. Viewport coordinates run from 0 to 1, so a metre is 0.05 of the width and 0.1 of the
 * height, with the world's origin at (0.5, 0.5).
 */
using Clv;

namespace Tests.Rendering;

/// <summary>Uses a camera that shows ten metres from top to bottom, on a display twice as wide as high. A metre is a tenth of the height.</summary>
public class FrameTests : TestStage
{
    public FrameTests()
    {
        Devices.Display.Resize(1000, 500);
        new Node("Camera") { tag = "MainCamera", LocalPosition = new Vector3(0, 0, -10) }.Add(new Camera { orthographic = true, size = 5 });
    }

    public override void Dispose()
    {
        // The display is shared by the tests, so its size must not stay changed.
        Devices.Display.Resize(1280, 720);
        base.Dispose();
    }

    static void AssertRectEqual(Rect expected, Rect actual) =>
        Assert.True(Vector2.Distance(expected.Min, actual.Min) + Vector2.Distance(expected.Max, actual.Max) < 0.001f, $"{actual} is not {expected}");

    static Node CreateSkinnedNode(params string[] bones)
    {
        var character = new Node("Somebody");
        character.Add(new SkinnedMesh { mesh = new Mesh { Bounds = new Bounds(default, Vector3.One) } });
        foreach (string bone in bones) _ = new Node(bone, character);
        return character;
    }

    [Fact]
    public void FrameMatchesSubjectType()
    {
        AssertRectEqual(new Rect(0.5f, 0.5f, 0, 0), Frame.GetOrCreate(new Node("Empty")).GetViewportRect());

        var box = new Node("Box") { LocalPosition = new Vector3(2, 1, 0) };
        box.Add(new BoxCollider { size = new Vector3(2, 1, 1) });
        // The centre at (2, 1) is at 0.5 + 2 * 0.05 = 0.6 in both directions. Half the size, 0.05
        // each way, is subtracted for the corner.
        AssertRectEqual(new Rect(0.55f, 0.55f, 0.1f, 0.1f), Frame.GetOrCreate(box).GetViewportRect());

        var points = new Node("Points");
        _ = new Node("A", points) { LocalPosition = new Vector3(-2, -1, 0) };
        _ = new Node("B", points) { LocalPosition = new Vector3(4, 1, 0) };
        // A node with nothing to measure but its children is framed by their positions, here from
        // -2 to 4 and from -1 to 1.
        AssertRectEqual(Rect.Between(new(0.4f, 0.4f), new(0.7f, 0.6f)), Frame.GetOrCreate(points).GetViewportRect());

        Assert.Equal(Frame.Subject.Creature, Frame.GetOrCreate(CreateSkinnedNode("HipL", "HipR", "Head")).subject);
        // The added shoulder bone is what turns a creature into a person.
        var person = CreateSkinnedNode("HipL", "HipR", "Head", "ShoulderL");
        person.Add(new NavAgent { height = 2, radius = 0.5f });
        Assert.Equal(Frame.Subject.Person, Frame.GetOrCreate(person).subject);
        // The agent's height of 2 and diameter of 1 give the area, which rises from the node's
        // position. The bounds of the mesh are not used.
        AssertRectEqual(new Rect(0.475f, 0.5f, 0.05f, 0.2f), Frame.GetOrCreate(person).GetViewportRect());
    }

    [Fact]
    public void FocalPointUsesFallbackTargetOrFixedArea()
    {
        var focus = new FocalPoint { size = new Vector2(0.5f), fallbacks = [new Node("Nothing to see")] };
        focus.Update();
        // The only fallback shows nothing, so the fixed size applies. It is measured in display
        // heights, and 0.5 of the height is 0.25 of the width.
        AssertRectEqual(new Rect(0.375f, 0.25f, 0.25f, 0.5f), focus.GetViewportRect());

        var actor = new Node("Actor");
        var hat = new Node("Hat", actor) { tag = "FocalPoint", LocalPosition = new Vector3(0, 2, 0) };
        focus.fallbacks.Add(actor);
        focus.targetPadding = new Vector2(0.1f);
        // Makes the next Update choose a target again, now that the fallbacks have changed.
        focus.MarkTargetDirty();
        focus.Update();
        Assert.Equal(hat, focus.selectedTarget);
        // The hat is a point at (0.5, 0.7). The padding of 0.1 display heights on each side is
        // 0.05 of the width.
        AssertRectEqual(new Rect(0.45f, 0.6f, 0.1f, 0.2f), focus.GetViewportRect());
        Assert.Equal(hat, focus.Copy().selectedTarget);
    }
}
