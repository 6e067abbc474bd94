using System.Numerics;

namespace Engine;

/// <summary>A two-dimensional layer over the screen, 1080 units high; its width follows from the display's aspect ratio. The origin is the lower left corner.</summary>
public class Canvas : Component
{
    public const float Height = 1080;
    public static float Width => Height * Devices.Display.Width / Devices.Display.Height;
    public static Vector2 Size => new(Width, Height);
    /// <summary>Display pixels per canvas unit.</summary>
    public static float Scale => Devices.Display.Height / Height;
    public static Vector2 ToCanvas(Vector2 pixel) => pixel / Scale;
    public static Vector2 ToPixel(Vector2 point) => point * Scale;

    /// <summary>Incremented when a canvas is activated, so that renderers look up their canvas again.</summary>
    internal static int ChangeCount { get; private set; }

    /// <summary>Canvases with a higher order receive the pointer first, and are drawn on top of others with the same <see cref="camera"/>.</summary>
    public int order;
    /// <summary>Draws the canvas directly after this camera, into the same target and below all later cameras. If not set, or while the camera is disabled, the canvas is drawn on top of everything.</summary>
    public Camera camera;

    /// <summary>Returns the canvas that a node belongs to, or null.</summary>
    public static Canvas Find(Node node) => node.GetInParents<Canvas>();

    /// <summary>Returns everything on the canvas that the pointer hits at a pixel, topmost first. The next call reuses the list.</summary>
    public List<CanvasHit> HitTest(Vector2 pixel)
    {
        hits.Clear();
        int depth = 0;
        if (IsActiveAndEnabled) CollectHits(node, ToCanvas(pixel), true, ref depth, hits);
        hits.Reverse();
        return hits;
    }
    readonly List<CanvasHit> hits = [];

    static void CollectHits(Node node, Vector2 point, bool isHittable, ref int depth, List<CanvasHit> hits)
    {
        if (node.Get<CanvasGroup>() is { IsActiveAndEnabled: true } group) isHittable = group.blocksHits && (isHittable || group.ignoresParents);
        var components = node.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is Clipping { IsActiveAndEnabled: true } clipping && !clipping.Area.Contains(point)) return;
            if (components[i] is not Renderer { IsActiveAndEnabled: true } renderer) continue;
            depth++;
            var margin = (renderer as Graphic)?.hitMargin ?? default;
            bool takesHits = renderer is Graphic { hitByPointer: true } or SdfText { hitByPointer: true };
            if (isHittable && takesHits && node.Get<Rectangle>()?.Contains(point, margin) == true)
                hits.Add(new CanvasHit(node, new Vector3(point, node.Position.Z), depth));
        }
        for (int i = 0; i < node.Children.Count; i++)
            if (node.Children[i].IsActiveInScene) CollectHits(node.Children[i], point, isHittable, ref depth, hits);
    }

    protected internal override void OnActivated()
    {
        ChangeCount++;
        Canvases.Add(this);
        Rectangle.UpdateChildren(node);
    }

    protected internal override void OnDeactivated() => Canvases.Remove(this);
}

public readonly record struct CanvasHit(Node Node, Vector3 Position, int Depth);
