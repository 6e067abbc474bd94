using System.Numerics;

namespace Engine;

/// <summary>A flat world over the picture, 1080 units high and as wide as the display asks; its origin is the lower left corner.</summary>
public class Canvas : Component
{
    public const float Height = 1080;
    public static float Width => Height * Devices.Display.Width / Devices.Display.Height;
    public static Vector2 Size => new(Width, Height);
    /// <summary>Display pixels in one unit.</summary>
    public static float Scale => Devices.Display.Height / Height;
    /// <summary>Higher ones lie on top and are asked first.</summary>
    public int order;
    /// <summary>Everything on the canvas that a pixel hits, the topmost first.</summary>
    public List<CanvasHit> Hits(Vector2 pixel) => [];
    public static Vector2 ToCanvas(Vector2 pixel) => pixel / Scale;
    public static Vector2 ToPixel(Vector2 point) => point * Scale;
}

public readonly record struct CanvasHit(Node Node, Vector3 Position, int Depth);

/// <summary>Makes its node a rectangle on a canvas: corners held to shares of the parent's, and the rest from the node's own position.</summary>
public class Rectangle : Component
{
    public Vector2 anchorMin { get; set; } = new(0.5f);
    public Vector2 anchorMax { get; set; } = new(0.5f);
    public Vector2 pivot { get; set; } = new(0.5f);
    /// <summary>Size beyond what the anchors span.</summary>
    public Vector2 sizeDelta { get; set; } = new(100);
    /// <summary>The pivot, from its own share of the anchors' rectangle.</summary>
    public Vector2 anchoredPosition { get; set; }
    public Vector2 offsetMin { get; set; }
    public Vector2 offsetMax { get; set; }
    /// <summary>In the node's frame: the pivot is the origin.</summary>
    public Rect Rect => default;
    public Vector2 Size => Rect.Size;
    /// <summary>Lower left, upper left, upper right, lower right.</summary>
    public Vector3[] WorldCorners => [];
    public void SetSize(Vector2 size) { }
    /// <summary>Fills its parent.</summary>
    public void Stretch() { }
    public bool Contains(Vector2 canvasPoint) => false;
}

/// <summary>Fades, hides from the pointer or disables all below it.</summary>
public class CanvasGroup : Component
{
    public float alpha = 1;
    public bool blocksHits = true;
    public bool interactable = true;
    public bool ignoresParents;
}

/// <summary>Cuts off what its children draw outside of its rectangle.</summary>
public class Clipping : Component
{
    /// <summary>Left, bottom, right, top: positive moves the edge inwards.</summary>
    public Vector4 padding;
}

/// <summary>Something drawn on a canvas; override <see cref="Fill"/> to draw a mesh of its own.</summary>
public class Graphic : Renderer
{
    public Colour colour = Colour.White;
    public bool hitByPointer = true;
    /// <summary>Left, bottom, right, top: negative makes the area larger than the picture.</summary>
    public Vector4 hitMargin;
    /// <summary>Draws below a value of <see cref="IsOutOfView"/> are skipped.</summary>
    public bool IsOutOfView { get; set; }
    public Rectangle Rectangle => Get<Rectangle>();
    /// <summary>Calls for <see cref="Fill"/> before the next draw.</summary>
    public void Redraw() { }
    protected virtual void Fill(Mesh mesh) { }
}

/// <summary>A plain or textured rectangle, with round corners if wanted.</summary>
public class Image : Graphic
{
    public Texture texture;
    public float corner;
}

public class Button : Behaviour
{
    public bool interactable = true;
    public Colour normal = Colour.White, hovered = Colour.White, pressed = Colour.White, disabled = new(1, 1, 1, 0.5f);
    public float fadeSeconds = 0.1f;
    public Graphic target;
    public event Action Clicked;
    public void Click() => Clicked?.Invoke();
}

/// <summary>Moves its content by drag and by code. Only dragging depends on its being enabled.</summary>
public class ScrollView : Behaviour
{
    public Rectangle content, view;
    public bool horizontal, vertical = true;
    public bool inertia = true;
    public float deceleration = 0.135f;
    public Vector2 velocity;
    /// <summary>0 at the lower end, 1 at the top.</summary>
    public float position { get; set; }
    public event Action Scrolled;
    protected void Tell() => Scrolled?.Invoke();
}

public sealed class CanvasPointer
{
    public Vector2 pixel, start, delta;
    public Node pressed, over;
    public bool touch;
    public bool dragging;
}

// The nearest component that answers, from what was hit upwards, is told.
public interface ICanvasEnter { void CanvasEnter(CanvasPointer pointer); }
public interface ICanvasExit { void CanvasExit(CanvasPointer pointer); }
public interface ICanvasDown { void CanvasDown(CanvasPointer pointer); }
public interface ICanvasUp { void CanvasUp(CanvasPointer pointer); }
/// <summary>Pressed and let go on the same thing.</summary>
public interface ICanvasClick { void CanvasClick(CanvasPointer pointer); }
public interface ICanvasDrag { void CanvasDrag(CanvasPointer pointer); }

public static class CanvasEvents
{
    /// <summary>What the pointer is over, on the topmost canvas that has something there.</summary>
    public static CanvasHit? Over { get; private set; }
    internal static void Step() { }
}
