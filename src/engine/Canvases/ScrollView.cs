using System.Numerics;

namespace Engine;

/// <summary>Scrolls its content by dragging or by code. While disabled, it can only be scrolled by code.</summary>
public class ScrollView : Behaviour, ICanvasDown, ICanvasDrag, ICanvasUp
{
    /// <summary>In canvas units per second. Slower movements stop.</summary>
    const float MinSpeed = 1;
    bool isHeld;

    public Rectangle content, view;
    public bool horizontal, vertical = true;
    public bool inertia = true;
    /// <summary>Fraction of its speed that the content keeps after one second.</summary>
    public float deceleration = 0.135f;
    /// <summary>Speed of the content, in canvas units per second.</summary>
    public Vector2 velocity;
    public event Action Scrolled;

    /// <summary>How much higher the content is than the view, in canvas units.</summary>
    float ScrollRange => content.Exists() && view.Exists() ? MathF.Max(content.Size.Y - view.Size.Y, 0) : 0;

    /// <summary>Vertical scroll position: 0 at the lower end, 1 at the top.</summary>
    public float position
    {
        get => ScrollRange <= 0 ? 1 : 1 - Math.Clamp(GetOverflow().top / ScrollRange, 0, 1);
        set
        {
            if (ScrollRange > 0) Scroll(new Vector2(0, (1 - value) * ScrollRange - GetOverflow().top));
        }
    }

    /// <summary>Returns how far the content reaches beyond the view on each side.</summary>
    (float left, float right, float top, float bottom) GetOverflow()
    {
        var (inner, outer) = (content.WorldBox, view.WorldBox);
        return (outer.X - inner.X, inner.Right - outer.Right, inner.Top - outer.Top, outer.Y - inner.Y);
    }

    void Scroll(Vector2 offset)
    {
        if (offset == Vector2.Zero) return;
        content.anchoredPosition += offset;
        Scrolled?.Invoke();
    }

    /// <summary>Shortens a movement so that no gap opens between the content and the edges of the view.</summary>
    Vector2 LimitToContent(Vector2 offset)
    {
        var (left, right, top, bottom) = GetOverflow();
        offset.X = !horizontal || left + right <= 0 ? 0 : Math.Clamp(offset.X, -MathF.Max(right, 0), MathF.Max(left, 0));
        offset.Y = !vertical || top + bottom <= 0 ? 0 : Math.Clamp(offset.Y, -MathF.Max(top, 0), MathF.Max(bottom, 0));
        return offset;
    }

    protected internal override void LateUpdate()
    {
        if (isHeld || !inertia || velocity == Vector2.Zero || !content.Exists() || !view.Exists()) return;
        velocity *= MathF.Pow(deceleration, Clock.RealDelta);
        var offset = LimitToContent(velocity * Clock.RealDelta);
        if (velocity.Length() < MinSpeed || offset == Vector2.Zero) velocity = Vector2.Zero;
        Scroll(offset);
    }

    protected internal override void OnDisabled()
    {
        isHeld = false;
        velocity = Vector2.Zero;
    }

    void ICanvasDown.CanvasDown(CanvasPointer pointer)
    {
        isHeld = true;
        velocity = Vector2.Zero;
    }

    void ICanvasDrag.CanvasDrag(CanvasPointer pointer)
    {
        if (!IsActiveAndEnabled || !content.Exists() || !view.Exists()) return;
        var offset = LimitToContent(Canvas.ToCanvas(pointer.Delta));
        velocity = Vector2.Lerp(velocity, offset / Clock.RealDelta, 0.4f);
        Scroll(offset);
    }

    void ICanvasUp.CanvasUp(CanvasPointer pointer) => isHeld = false;
}
