/*
 * Records camera and renderer callbacks as short phrases in one shared list, then compares the
 * list with the expected order. Add and AddCamera build objects that carry a recorder; TakeCalls
 * steps the stage once, returns what was recorded and empties the list, so each result covers a
 * single frame.
 */
namespace Tests.Engine;

/// <summary>Which renderers a camera sees, and which callbacks follow. Needs no window.</summary>
public class VisibilityTests : TestStage
{
    /// <summary>
    /// Static so that the recorders can reach it. The constructor empties it, because the test
    /// class is created anew for each test while the list lives on.
    /// </summary>
    static readonly List<string> calls = [];

    class CameraRecorder : Behaviour
    {
        protected override void BeforeCull() => calls.Add(name + " looks");
        protected override void AfterRender() => calls.Add(name + " has looked");
    }

    class ObjectRecorder : Behaviour
    {
        protected override void BeforeDraw(Camera camera) => calls.Add($"{name} by {camera.name}");
        /// <summary>
        /// These two are no overrides and nothing here calls them, so the tests rely on the engine
        /// finding them by name.
        /// </summary>
        protected void OnVisible() => calls.Add(name + " appears");
        protected void OnInvisible() => calls.Add(name + " is gone");
    }

    public VisibilityTests() => calls.Clear();

    static string TakeCalls()
    {
        Stage.Step();
        string all = string.Join(", ", calls);
        calls.Clear();
        return all;
    }

    static Node Add(string name, Vector3 position, int layer = 0)
    {
        // Two opposite corners without triangles are enough, since culling looks at the bounds.
        var mesh = new Mesh();
        mesh.Positions.AddRange([new(-0.5f, -0.5f, 0), new(0.5f, 0.5f, 0)]);
        mesh.RecalculateBounds();
        var node = new Node(name) { LocalPosition = position, layer = layer };
        node.Add(new Renderer { mesh = mesh, material = new Material() });
        node.Add<ObjectRecorder>();
        return node;
    }

    static Camera AddCamera(string name, float order, int mask = -1)
    {
        // A mask has one bit per layer; the default of -1 sets them all.
        var camera = (Camera)new Node(name).Add(new Camera { order = order, mask = mask });
        camera.Add<CameraRecorder>();
        return camera;
    }

    [Fact]
    public void CamerasNotifyVisibleRenderers()
    {
        // Added in reverse, so the order values must decide who looks first. The mask 1 << 3
        // leaves only layer 3, that of "Far".
        AddCamera("Second", 2, 1 << 3);
        AddCamera("First", 1);
        var near = Add("Near", new(0, 0, 5));
        Add("Far", new(0, 0, 9), 3);
        Add("Behind", new(0, 0, -5));
        // Appearing is reported after the last camera, and once, although two cameras see "Far".
        Assert.Equal("First looks, Near by First, Far by First, First has looked, Second looks, Far by Second, Second has looked, Near appears, Far appears", TakeCalls());
        near.Position = new(50, 0, 5);
        Assert.Equal("First looks, Far by First, First has looked, Second looks, Far by Second, Second has looked, Near is gone", TakeCalls());
        // Renderers that are never culled are drawn even out of sight, because a shader may move their vertices.
        near.Get<Renderer>().neverCulled = true;
        Assert.StartsWith("First looks, Near by First", TakeCalls());
    }

    [Fact]
    public void CustomProjectionAppliesToCullingAndQueries()
    {
        // At x = 9 and depth 5 the object is outside the default view. The translation, applied
        // after the projection, moves everything by -2 in a visible range from -1 to 1, so points
        // between 1 and 3 come into view.
        var camera = AddCamera("Eye", 0);
        Add("Aside", new(9, 0, 5));
        Assert.DoesNotContain("Aside", TakeCalls());
        // A projection that is shifted to the side also applies to screen-space queries.
        camera.Projection = camera.DefaultProjection * Matrix4x4.CreateTranslation(-2, 0, 0);
        Assert.Contains("Aside appears", TakeCalls());
        var viewportPosition = camera.WorldToViewport(new(9, 0, 5));
        // The way there and back must use the same custom projection to return to the start.
        Assert.True(Vector3.Distance(new(9, 0, 5), camera.ViewportToWorld(viewportPosition)) < 1e-3f);
        Assert.InRange(viewportPosition.X, 0, 1);
        camera.ResetProjection();
        Assert.Contains("Aside is gone", TakeCalls());
    }
}
