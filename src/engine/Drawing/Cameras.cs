/*
 * Keeps the registers of cameras, renderers and lights, plus a list of meshes queued by DrawOnce.
 * Add and Remove change the private lists, and the public properties expose those same lists, not
 * copies. Adding or removing during a foreach over one therefore makes that loop throw.
 */
using System.Numerics;

namespace Engine;

/// <summary>Runs every moment of drawing, window or not: who sees what, and who is told.</summary>
public static class Cameras
{
    static readonly List<Camera> cameras = [];
    static readonly List<Renderer> renderers = [];
    static readonly List<Light> lights = [];

    public static IReadOnlyList<Camera> All => cameras;
    public static IReadOnlyList<Renderer> Renderers => renderers;
    public static IReadOnlyList<Light> Lights => lights;
    /// <summary>Drawn by <see cref="Immediate"/> in this frame.</summary>
    public static readonly List<(Mesh mesh, Matrix4x4 place, Material material, int layer)> once = [];

    public static Camera Main
    {
        get
        {
            // If several cameras carry the tag, the one added first wins; removing and adding it
            // again puts it last.
            foreach (var camera in cameras)
                if (camera.node.tag == "MainCamera") return camera;
            return null;
        }
    }

    internal static void Add(Camera camera) => cameras.Add(camera);
    internal static void Remove(Camera camera) => cameras.Remove(camera);
    internal static void Add(Renderer renderer) => renderers.Add(renderer);
    internal static void Remove(Renderer renderer)
    {
        renderers.Remove(renderer);
        // Off the list, the renderer would otherwise keep its last visibility.
        renderer.IsVisible = false;
    }
    internal static void Add(Light light) => lights.Add(light);
    internal static void Remove(Light light) => lights.Remove(light);
    internal static void DrawOnce(Mesh mesh, Matrix4x4 place, Material material, int layer) => once.Add((mesh, place, material, layer));

    internal static void Draw(IPainter painter) { }
}
