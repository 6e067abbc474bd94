/*
 * Components enter and leave the static lists here through Add and Remove as they are activated
 * and deactivated. Once per frame, Draw(backend) takes the active cameras by ascending order; for
 * each it calls BeforeCull, collects the renderers in view, lets them prepare, hands them to the
 * backend and calls AfterRender. Canvases follow, and visibility messages go out last, when the
 * result of all cameras is known. The working lists are static and refilled on each use, so a list
 * of visible renderers holds only until the next search.
 */
using System.Numerics;

namespace Engine;

/// <summary>Finds what each camera sees, calls the rendering callbacks of components, and has the frame drawn. Without a window, everything but the drawing happens, too.</summary>
public static class Cameras
{
    static readonly List<Camera> cameras = [], sortedCameras = [];
    static readonly List<Renderer> renderers = [], visible = [], changed = [];
    static readonly List<Light> lights = [];

    public static IReadOnlyList<Camera> All => cameras;
    public static IReadOnlyList<Renderer> Renderers => renderers;
    public static IReadOnlyList<Light> Lights => lights;
    /// <summary>Meshes that <see cref="Immediate"/> draws in this frame only.</summary>
    public static readonly List<(Mesh mesh, Matrix4x4 transform, Material material, int layer, int? part)> ImmediateMeshes = [];

    /// <summary>
    /// If several cameras have the tag, the one activated first wins; without any, the result is
    /// null.
    /// </summary>
    public static Camera Main
    {
        get
        {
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
        // A renderer that is activated again later thus counts as newly visible and gets OnVisible
        // once more.
        renderer.IsVisible = false;
    }
    internal static void Add(Light light) => lights.Add(light);
    internal static void Remove(Light light) => lights.Remove(light);
    internal static void DrawOnce(Mesh mesh, Matrix4x4 transform, Material material, int layer, int? part) => ImmediateMeshes.Add((mesh, transform, material, layer, part));

    internal static void Draw(IRenderBackend backend)
    {
        SortByOrder();
        // Reset once per frame and not per camera, so that a renderer counts as drawn if at least
        // one camera draws it.
        foreach (var renderer in renderers) renderer.isDrawn = false;
        foreach (var camera in sortedCameras)
        {
            // The sorted list is a copy, so a callback of an earlier camera may have deactivated
            // this one since.
            if (!camera.IsActiveAndEnabled) continue;
            Draw(camera, backend);
            Canvases.Draw(backend, camera);
        }
        Canvases.Draw(backend);
        // Cleared only after the last camera, as each may show these meshes. A mesh added by an
        // OnVisible method comes after this and stays for the next frame.
        ImmediateMeshes.Clear();
        NotifyVisibilityChanges();
    }

    /// <summary>Cameras of the same order stay in the order in which they were activated.</summary>
    static void SortByOrder()
    {
        sortedCameras.Clear();
        foreach (var camera in cameras)
        {
            // Insertion from the end: with orders 0, 5, 0, the third camera passes the 5 and stops
            // behind the first 0, giving 0, 0, 5.
            int index = sortedCameras.Count;
            while (index > 0 && sortedCameras[index - 1].order > camera.order) index--;
            sortedCameras.Insert(index, camera);
        }
    }

    static void Draw(Camera camera, IRenderBackend backend)
    {
        Notify(camera.node, Callback.BeforeCull, camera);
        FindVisible(camera);
        DrawVisible(camera, visible, backend);
        Notify(camera.node, Callback.AfterRender, camera);
    }

    internal static void DrawVisible(Camera camera, List<Renderer> visible, IRenderBackend backend)
    {
        foreach (var renderer in visible)
        {
            renderer.isDrawn = true;
            Notify(renderer.node, Callback.BeforeDraw, camera);
            Prepare(renderer, camera);
        }
        // BeforeDraw and Prepare may have deactivated renderers, even ones already passed. They
        // are removed after the loop because a list must not change while it is enumerated.
        visible.RemoveAll(static r => !r.IsActiveAndEnabled);
        backend?.Draw(camera, visible);
    }

    /// <summary>Returns what a camera sees, for rendering outside the normal frame. The list is reused.</summary>
    public static IReadOnlyList<Renderer> GetVisible(Camera camera)
    {
        FindVisible(camera);
        return visible;
    }

    static void FindVisible(Camera camera)
    {
        visible.Clear();
        var frustum = new Frustum(camera);
        foreach (var renderer in renderers)
        {
            // The shift comes before the &: layer 3 tests bit 8, and the default mask of -1 has
            // all bits set.
            if ((camera.mask & 1 << renderer.node.layer) == 0) continue;
            if (renderer.Canvas != null) continue;
            // The bounds of a renderer that is never culled are not even calculated here.
            if (!renderer.neverCulled && !(TryGetBounds(renderer, out var box) && frustum.Intersects(box))) continue;
            visible.Add(renderer);
        }
    }

    /// <summary>Returns false if the bounds cannot be calculated. Then only this renderer is left out.</summary>
    internal static bool TryGetBounds(Renderer renderer, out Bounds box)
    {
        box = default;
        try
        {
            box = renderer.Bounds;
            return true;
        }
        catch (Exception failure)
        {
            // Bounds are requested for each camera in each frame, so only a renderer's first
            // failure is logged.
            if (!renderer.hasLoggedError) Log.Failure(failure, renderer);
            renderer.hasLoggedError = true;
            return false;
        }
    }

    static void Prepare(Renderer renderer, Camera camera)
    {
        try
        {
            renderer.Prepare(camera);
        }
        catch (Exception failure)
        {
            Log.Failure(failure, renderer);
        }
    }

    /// <summary>The called methods may activate or deactivate renderers, so the changes are collected first.</summary>
    static void NotifyVisibilityChanges()
    {
        changed.Clear();
        foreach (var renderer in renderers)
            if (renderer.isDrawn != renderer.IsVisible) changed.Add(renderer);
        foreach (var renderer in changed)
        {
            // Set before the message, so that the called method already reads the new state.
            renderer.IsVisible = renderer.isDrawn;
            renderer.Send(renderer.isDrawn ? "OnVisible" : "OnInvisible");
        }
    }

    enum Callback { BeforeCull, BeforeDraw, AfterRender }

    static void Notify(Node node, Callback callback, Camera camera)
    {
        var components = node.Components;
        // Uses an index and reads the count at each step, since a callback may change the node's
        // components.
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not Behaviour { isActiveAndEnabled: true } behaviour) continue;
            try
            {
                switch (callback)
                {
                    case Callback.BeforeCull when behaviour.type.HasBeforeCull: behaviour.BeforeCull(); break;
                    case Callback.BeforeDraw when behaviour.type.HasBeforeDraw: behaviour.BeforeDraw(camera); break;
                    case Callback.AfterRender when behaviour.type.HasAfterRender: behaviour.AfterRender(); break;
                }
            }
            catch (Exception failure)
            {
                // Caught per behaviour, so that the remaining ones and the rest of the frame still
                // run.
                Log.Failure(failure, behaviour);
            }
        }
    }
}
