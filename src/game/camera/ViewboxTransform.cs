namespace Clv;

/// <summary>A pan, zoom and rotation of the image. Vertically, the image reaches from -1 to 1.</summary>
public sealed class ViewboxTransform(Viewbox viewbox, string name, int order) : IComparable<ViewboxTransform>
{
    public readonly Viewbox viewbox = viewbox;
    public readonly string name = name;
    public readonly int order = order;
    public Colour color = Colour.White;
    /// <summary>Called in each frame before the projection is calculated.</summary>
    public Action update = () => { };

    float _angle;

    /// <summary>Position of the pivot, relative to the centre of the parent image.</summary>
    public Vector2 position;
    /// <summary>Values below 1 magnify.</summary>
    public float scale = 1;
    /// <summary>The point that stays in place during scaling and rotation, relative to the centre of this image.</summary>
    public Vector2 pivot;
    /// <summary>Rotation of the visible part, in degrees from 0 to 360, counterclockwise.</summary>
    public float angle { get => _angle; set => _angle = Rotations.WrapAngle(value); }

    /// <summary>Centre of this image, relative to the centre of the parent image.</summary>
    public Vector2 center
    {
        get => ToParent(default);
        set => position = value + Rotate(pivot * scale, angle);
    }

    static Vector2 Rotate(Vector2 p, float degrees) => Maths.Rotate2D(p, degrees * Rotations.ToRadians);

    /// <summary>Converts a point from this image to the parent image. Both are relative to the centre.</summary>
    internal Vector2 ToParent(Vector2 p) => position + Rotate((p - pivot) * scale, angle);
    internal Vector2 FromParent(Vector2 p) => pivot + Rotate(p - position, -angle) / scale;

    /// <summary>Moves the pivot without changing the image.</summary>
    public void SetPivotLocal(Vector2 p)
    {
        position -= Rotate((pivot - p) * scale, angle);
        pivot = p;
    }

    /// <summary>Like <see cref="SetPivotLocal"/>, but with a point of the full image. Only correct for the outermost transform.</summary>
    public void SetPivotWorld(Vector2 p)
    {
        var pivotOffset = viewbox.ToFullImage(position, this) - p;
        position -= pivotOffset;
        pivot -= Rotate(pivotOffset / scale, -angle);
    }

    public void Reset()
    {
        pivot = position = default;
        scale = 1;
        angle = 0;
    }

    // Local points are relative to the pivot, world points to the centre of the full image.
    public Vector2 ViewportToLocalPoint(Vector2 p) => WorldToLocalPoint(viewbox.ViewportToWorldPoint(p));
    public Vector2 LocalToViewportPoint(Vector2 p) => viewbox.WorldToViewportPoint(LocalToWorldPoint(p));
    public Vector2 WorldToLocalPoint(Vector2 p) => FromParent(viewbox.FromFullImage(p, this)) - pivot;
    public Vector2 LocalToWorldPoint(Vector2 p) => viewbox.ToFullImage(ToParent(p + pivot), this);

    public int CompareTo(ViewboxTransform other) => order.CompareTo(other.order);
}
