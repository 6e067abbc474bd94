using System.Numerics;

namespace Engine;

/// <summary>Draws the canvases on top of what their cameras see: in order, parents before children, faded by each <see cref="CanvasGroup"/> and clipped by each <see cref="Clipping"/>.</summary>
static class Canvases
{
    static readonly List<Canvas> all = [];
    static readonly List<Renderer> visible = [];
    static Camera canvasCamera;
    static Vector2 lastSize;
    /// <summary>Pixels per canvas unit in the current render target.</summary>
    static float scale;

    public static void Add(Canvas canvas) => all.Add(canvas);
    public static void Remove(Canvas canvas) => all.Remove(canvas);

    /// <summary>Returns the canvases from the lowest to the topmost.</summary>
    public static List<Canvas> GetSorted()
    {
        // Canvases of the same order keep their sequence.
        for (int i = 1; i < all.Count; i++)
            for (int j = i; j > 0 && all[j - 1].order > all[j].order; j--) (all[j - 1], all[j]) = (all[j], all[j - 1]);
        return all;
    }

    /// <summary>Updates the layout of all canvases when the display's aspect ratio has changed.</summary>
    public static void FitToDisplay()
    {
        if (lastSize == Canvas.Size) return;
        lastSize = Canvas.Size;
        foreach (var canvas in all.ToArray()) Rectangle.UpdateChildren(canvas.node);
    }

    /// <summary>Draws the canvases of a camera, or, without one, those that lie on top of everything.</summary>
    public static void Draw(IRenderBackend backend, Camera camera = null)
    {
        FitToDisplay();
        visible.Clear();
        scale = (camera?.target?.Height ?? Devices.Display.Height) / Canvas.Height;
        foreach (var canvas in GetSorted())
            if ((canvas.camera is { IsActiveAndEnabled: true } ownCamera ? ownCamera : null) == camera) CollectVisible(canvas.node, null, 1);
        if (visible.Count > 0) Cameras.DrawVisible(PrepareCamera(camera?.target), visible, backend);
    }

    static Camera PrepareCamera(RenderTarget target)
    {
        if (canvasCamera == null)
        {
            var node = new Node("Canvases", null, true);
            Stage.roots.Remove(node);
            canvasCamera = new Camera { enabled = false, orthographic = true, size = Canvas.Height / 2, near = 0, far = 2000, clearMode = ClearMode.Nothing, is2D = true };
            node.Add(canvasCamera);
        }
        canvasCamera.node.LocalPosition = new Vector3(Canvas.Size / 2, -1000);
        canvasCamera.target = target;
        return canvasCamera;
    }

    static void CollectVisible(Node node, Rect? clip, float alpha)
    {
        var components = node.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (!components[i].IsActiveAndEnabled) continue;
            if (components[i] is CanvasGroup group) alpha = group.ignoresParents ? group.alpha : alpha * group.alpha;
            else if (components[i] is Clipping clipping) clip = clip is { } outer ? outer.Intersection(clipping.Area) : clipping.Area;
        }
        if (alpha <= 0 || clip is { Width: <= 0 } or { Height: <= 0 }) return;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not Renderer { IsActiveAndEnabled: true } renderer) continue;
            if (renderer is Graphic { IsOutOfView: true }) continue;
            if (!renderer.neverCulled && !(Cameras.TryGetBounds(renderer, out var box) && IsInside(box, clip))) continue;
            renderer.groupAlpha = alpha;
            renderer.Clip = clip is { } area ? new Rect(area.X * scale, area.Y * scale, area.Width * scale, area.Height * scale) : null;
            visible.Add(renderer);
        }
        for (int i = 0; i < node.Children.Count; i++)
            if (node.Children[i].IsActiveInScene) CollectVisible(node.Children[i], clip, alpha);
    }

    static bool IsInside(in Bounds box, Rect? clip)
    {
        var area = clip ?? new Rect(0, 0, Canvas.Width, Canvas.Height);
        return box.Max.X >= area.X && box.Min.X <= area.Right && box.Max.Y >= area.Y && box.Min.Y <= area.Top;
    }
}
