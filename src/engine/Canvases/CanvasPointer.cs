using System.Numerics;

namespace Engine;

/// <summary>State of the mouse or the finger, for components on canvases.</summary>
public sealed class CanvasPointer
{
    /// <summary>In display pixels: the current position, the position at the press, and the movement since the last frame.</summary>
    public Vector2 Pixel, Start, Delta;
    public Node Pressed, Over;
    public bool IsTouch;
    public bool IsDragging;
    /// <summary>Whether the last press was cancelled, by the system or by a second finger.</summary>
    public bool Cancelled;
}

// Enter and exit events go to the node under the pointer and to all of its parents.
// All other events go to the nearest of these nodes that has a component for them. A node that can be dragged also receives the press and its end.
public interface ICanvasEnter { void CanvasEnter(CanvasPointer pointer); }
public interface ICanvasExit { void CanvasExit(CanvasPointer pointer); }
public interface ICanvasDown { void CanvasDown(CanvasPointer pointer); }
public interface ICanvasUp { void CanvasUp(CanvasPointer pointer); }
/// <summary>Pressed and released on the same element.</summary>
public interface ICanvasClick { void CanvasClick(CanvasPointer pointer); }
public interface ICanvasDrag { void CanvasDrag(CanvasPointer pointer); }
