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
    static bool held;
    /// <summary>Set by a second finger, which usually means zooming. Canvases then ignore touches until the last finger has left.</summary>
    static bool looksCloser;

    /// <summary>The topmost canvas element under the pointer; null if an object that a camera draws covers it.</summary>
    public static CanvasHit? Hovered { get; private set; }
    /// <summary>Cameras also draw between canvases. The game says here whether their objects cover the canvases at a pixel, so that a press reaches only one target.</summary>
    public static Predicate<Vector2> IsCovered { private get; set; } = static _ => false;

    /// <summary>Set while the player uses another device. The mouse then points at nothing until it moves or its button is pressed.</summary>
    public static bool IgnoresMouse;

    static bool Points(MouseState mouse) => mouse.present && (!IgnoresMouse || mouse != Devices.Mouse || mouse.left.Held || mouse.delta != default);

    internal static void Step()
    {
        Canvases.Fit();
        var mouse = Devices.ScriptedMouse ?? Devices.Mouse;
        var touch = Devices.Touches.Count > 0 && Devices.ScriptedMouse == null ? Devices.Touches[0] : null;
        // A finger that has been lifted points at nothing.
        looksCloser = touch != null && (looksCloser || held && Devices.Touches.Count > 1);
        bool present = !looksCloser && (touch != null || !pointer.touch && Points(mouse));
        if (touch == null && pointer.touch && !held) pointer.touch = false;
        var now = touch?.position ?? (pointer.touch ? pointer.pixel : mouse.position);
        pointer.touch = touch != null || pointer.touch && held;
        pointer.delta = held || touch == null ? now - pointer.pixel : Vector2.Zero;
        pointer.pixel = now;
        bool pressed = touch != null ? touch.phase is not (TouchPhase.Ended or TouchPhase.Cancelled) : mouse.left.Held;
        bool tapped = touch == null && mouse.left.WentDown && !held;

        Hovered = present ? Find(now) : null;
        pointer.over = Hovered?.Node;
        Enter(pointer.over);
        if (!held && (pressed || tapped) && !looksCloser) Press();
        else if (held && pressed) Drag();
        // A quick press may begin and end within one frame.
        if (held && (!pressed || tapped && mouse.left.WentUp)) Release(looksCloser || touch?.phase == TouchPhase.Cancelled);
        if (touch != null && !pressed) Enter(null);
    }

    static CanvasHit? Find(Vector2 pixel)
    {
        var canvases = Canvases.InOrder();
        for (int i = canvases.Count - 1; i >= 0; i--)
            if (canvases[i].HitTest(pixel) is { Count: > 0 } hits) return IsCovered(pixel) ? null : hits[0];
        return null;
    }

    static void Enter(Node over)
    {
        path.Clear();
        for (var at = over; at != null; at = at.Parent) path.Add(at);
        for (int i = entered.Count - 1; i >= 0; i--)
        {
            var node = entered[i];
            if (path.Contains(node)) continue;
            entered.RemoveAt(i);
            if (node.Exists()) Tell<ICanvasExit>(node, static (c, p) => c.CanvasExit(p));
        }
        for (int i = path.Count - 1; i >= 0; i--)
        {
            if (entered.Contains(path[i])) continue;
            entered.Add(path[i]);
            Tell<ICanvasEnter>(path[i], static (c, p) => c.CanvasEnter(p));
        }
    }

    static void Press()
    {
        held = true;
        pointer.start = pointer.pixel;
        pointer.dragging = false;
        pointer.pressed = pointer.over;
        downNode = Nearest<ICanvasDown>(pointer.over);
        clickNode = Nearest<ICanvasClick>(pointer.over);
        dragNode = Nearest<ICanvasDrag>(pointer.over);
        if (downNode != null) Tell<ICanvasDown>(downNode, static (c, p) => c.CanvasDown(p));
        if (dragNode != null && dragNode != downNode) Tell<ICanvasDown>(dragNode, static (c, p) => c.CanvasDown(p));
    }

    static void Drag()
    {
        if (!pointer.dragging)
        {
            if (Vector2.Distance(pointer.pixel, pointer.start) < DragDistance) return;
            pointer.dragging = true;
            // Dragging an element must not also click it.
            if (dragNode.Exists() && dragNode.Get<ICanvasDrag>() is Component { IsActiveAndEnabled: true }) clickNode = null;
        }
        if (dragNode.Exists() && pointer.delta != Vector2.Zero) Tell<ICanvasDrag>(dragNode, static (c, p) => c.CanvasDrag(p));
    }

    static void Release(bool cancelled)
    {
        held = false;
        pointer.cancelled = cancelled;
        if (downNode.Exists()) Tell<ICanvasUp>(downNode, static (c, p) => c.CanvasUp(p));
        if (dragNode.Exists() && dragNode != downNode) Tell<ICanvasUp>(dragNode, static (c, p) => c.CanvasUp(p));
        if (!cancelled && clickNode.Exists() && Nearest<ICanvasClick>(pointer.over) == clickNode) Tell<ICanvasClick>(clickNode, static (c, p) => c.CanvasClick(p));
        pointer.pressed = downNode = clickNode = dragNode = null;
        pointer.dragging = false;
    }

    static Node Nearest<T>(Node from) where T : class
    {
        for (var at = from; at != null; at = at.Parent)
            if (at.Get<T>() != null) return at;
        return null;
    }

    static void Tell<T>(Node node, Action<T, CanvasPointer> call) where T : class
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
