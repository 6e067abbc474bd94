using System.Numerics;

namespace Engine;

/// <summary>The mouse or the finger, as things on canvases see it.</summary>
public sealed class CanvasPointer
{
    /// <summary>In display pixels: now, at the press, and since the last frame.</summary>
    public Vector2 pixel, start, delta;
    public Node pressed, over;
    public bool touch;
    public bool dragging;
    /// <summary>The last press has ended, and was not meant.</summary>
    public bool cancelled;
}

// Entering and leaving is told to everything that the pointer is over, up to the canvas.
// A press, a click or a drag is told to the nearest node that has somebody who listens.
public interface ICanvasEnter { void CanvasEnter(CanvasPointer pointer); }
public interface ICanvasExit { void CanvasExit(CanvasPointer pointer); }
public interface ICanvasDown { void CanvasDown(CanvasPointer pointer); }
public interface ICanvasUp { void CanvasUp(CanvasPointer pointer); }
/// <summary>Pressed and let go on the same thing.</summary>
public interface ICanvasClick { void CanvasClick(CanvasPointer pointer); }
public interface ICanvasDrag { void CanvasDrag(CanvasPointer pointer); }
