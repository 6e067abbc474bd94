using System.Numerics;

namespace Engine;

/// <summary>Sends pointer events to the components on canvases.</summary>
public static class CanvasEvents
{
    /// <summary>In display pixels. A press that moves further than this becomes a drag.</summary>
    public static float DragDistance => 12 * Canvas.Scale;

    static readonly CanvasPointer pointer = new();
    static readonly List<Node> entered = [], path = [];
    static Node downNode, clickNode, dragNode;
    static bool isPressActive;
    /// <summary>Set by a second finger, which usually means zooming. Canvases then ignore touches until the last finger has left.</summary>
    static bool isZooming;

    /// <summary>The topmost canvas element under the pointer, or null.</summary>
    public static CanvasHit? Hovered { get; private set; }
    /// <summary>Whether an object that a camera draws covers the canvases at a pixel. Set by the game, because cameras also draw between canvases, and a press must reach only one target.</summary>
    public static Predicate<Vector2> IsCovered { private get; set; } = static _ => false;

    /// <summary>Set while the player uses another device. The mouse then points at nothing until it moves or its button is pressed.</summary>
    public static bool IgnoresMouse;

    static bool IsPointing(MouseState mouse) => mouse.IsPresent && (!IgnoresMouse || mouse != Devices.Mouse || mouse.Left.IsHeld || mouse.Delta != default);

    internal static void Step()
    {
        Canvases.FitToDisplay();
        var mouse = Devices.ScriptedMouse ?? Devices.Mouse;
        var touch = Devices.Touches.Count > 0 && Devices.ScriptedMouse == null ? Devices.Touches[0] : null;
        isZooming = touch != null && (isZooming || isPressActive && Devices.Touches.Count > 1);
        // A finger that has been lifted points at nothing.
        bool isPresent = !isZooming && (touch != null || !pointer.IsTouch && IsPointing(mouse));
        if (touch == null && pointer.IsTouch && !isPressActive) pointer.IsTouch = false;
        var position = touch?.Position ?? (pointer.IsTouch ? pointer.Pixel : mouse.Position);
        pointer.IsTouch = touch != null || pointer.IsTouch && isPressActive;
        pointer.Delta = isPressActive || touch == null ? position - pointer.Pixel : Vector2.Zero;
        pointer.Pixel = position;
        bool pressed = touch != null ? touch.Phase is not (TouchPhase.Ended or TouchPhase.Cancelled) : mouse.Left.IsHeld;
        bool isClicked = touch == null && mouse.Left.WentDown && !isPressActive;

        Hovered = isPresent ? FindTopmost(position) : null;
        pointer.Over = Hovered?.Node;
        UpdateHovered(pointer.Over);
        if (!isPressActive && (pressed || isClicked) && !isZooming) Press();
        else if (isPressActive && pressed) Drag();
        // A quick press may begin and end within one frame.
        if (isPressActive && (!pressed || isClicked && mouse.Left.WentUp)) Release(isZooming || touch?.Phase == TouchPhase.Cancelled);
        if (touch != null && !pressed) UpdateHovered(null);
    }

    static CanvasHit? FindTopmost(Vector2 pixel)
    {
        var canvases = Canvases.GetSorted();
        for (int i = canvases.Count - 1; i >= 0; i--)
            if (canvases[i].HitTest(pixel) is { Count: > 0 } hits) return IsCovered(pixel) ? null : hits[0];
        return null;
    }

    static void UpdateHovered(Node hovered)
    {
        path.Clear();
        for (var ancestor = hovered; ancestor != null; ancestor = ancestor.Parent) path.Add(ancestor);
        for (int i = entered.Count - 1; i >= 0; i--)
        {
            var node = entered[i];
            if (path.Contains(node)) continue;
            entered.RemoveAt(i);
            if (node.Exists()) Notify<ICanvasExit>(node, static (c, p) => c.CanvasExit(p));
        }
        for (int i = path.Count - 1; i >= 0; i--)
        {
            if (entered.Contains(path[i])) continue;
            entered.Add(path[i]);
            Notify<ICanvasEnter>(path[i], static (c, p) => c.CanvasEnter(p));
        }
    }

    static void Press()
    {
        isPressActive = true;
        pointer.Start = pointer.Pixel;
        pointer.IsDragging = false;
        pointer.Pressed = pointer.Over;
        downNode = FindHandler<ICanvasDown>(pointer.Over);
        clickNode = FindHandler<ICanvasClick>(pointer.Over);
        dragNode = FindHandler<ICanvasDrag>(pointer.Over);
        if (downNode != null) Notify<ICanvasDown>(downNode, static (c, p) => c.CanvasDown(p));
        if (dragNode != null && dragNode != downNode) Notify<ICanvasDown>(dragNode, static (c, p) => c.CanvasDown(p));
    }

    static void Drag()
    {
        if (!pointer.IsDragging)
        {
            if (Vector2.Distance(pointer.Pixel, pointer.Start) < DragDistance) return;
            pointer.IsDragging = true;
            // Dragging an element must not also click it.
            if (dragNode.Exists() && dragNode.Get<ICanvasDrag>() is Component { IsActiveAndEnabled: true }) clickNode = null;
        }
        if (dragNode.Exists() && pointer.Delta != Vector2.Zero) Notify<ICanvasDrag>(dragNode, static (c, p) => c.CanvasDrag(p));
    }

    static void Release(bool cancelled)
    {
        isPressActive = false;
        pointer.Cancelled = cancelled;
        if (downNode.Exists()) Notify<ICanvasUp>(downNode, static (c, p) => c.CanvasUp(p));
        if (dragNode.Exists() && dragNode != downNode) Notify<ICanvasUp>(dragNode, static (c, p) => c.CanvasUp(p));
        if (!cancelled && clickNode.Exists() && FindHandler<ICanvasClick>(pointer.Over) == clickNode) Notify<ICanvasClick>(clickNode, static (c, p) => c.CanvasClick(p));
        pointer.Pressed = downNode = clickNode = dragNode = null;
        pointer.IsDragging = false;
    }

    static Node FindHandler<T>(Node node) where T : class
    {
        for (var ancestor = node; ancestor != null; ancestor = ancestor.Parent)
            if (ancestor.Get<T>() != null) return ancestor;
        return null;
    }

    static void Notify<T>(Node node, Action<T, CanvasPointer> call) where T : class
    {
        var components = node.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not T listener || components[i].IsDestroyed) continue;
            try
            {
                call(listener, pointer);
            }
            catch (Exception failure)
            {
                Log.Failure(failure, components[i]);
            }
        }
    }
}
