namespace Clv;

/// <summary>One pan, zoom and turn of the picture, in units that go from -1 to 1 up the screen.</summary>
public sealed class ViewboxTransform(Viewbox viewbox, string name, int order) : IComparable<ViewboxTransform>
{
    public readonly Viewbox viewbox = viewbox;
    public readonly string name = name;
    public readonly int order = order;
    public Colour color = Colour.White;
    /// <summary>Called before each framing.</summary>
    public Action update = () => { };

    float _angle;

    /// <summary>Where the pivot lies in the picture around this one.</summary>
    public Vector2 position;
    /// <summary>Below 1 magnifies.</summary>
    public float scale = 1;
    /// <summary>The point that scaling and turning leave in place, from the middle of this picture.</summary>
    public Vector2 pivot;
    /// <summary>Degrees from 0 up to 360, counter-clockwise.</summary>
    public float angle { get => _angle; set => _angle = Rotations.WrapAngle(value); }

    /// <summary>Where the middle of this picture lies in the one around it.</summary>
    public Vector2 center
    {
        get => Outwards(default);
        set => position = value + Turned(pivot * scale, angle);
    }

    static Vector2 Turned(Vector2 p, float degrees) => Maths.Rotate2D(p, degrees * Rotations.ToRadians);

    /// <summary>From the middle of this picture to the middle of the one around it.</summary>
    internal Vector2 Outwards(Vector2 p) => position + Turned((p - pivot) * scale, angle);
    internal Vector2 Inwards(Vector2 p) => pivot + Turned(p - position, -angle) / scale;

    /// <summary>Moves the pivot and leaves the picture where it is.</summary>
    public void SetPivotLocal(Vector2 p)
    {
        position -= Turned((pivot - p) * scale, angle);
        pivot = p;
    }

    /// <summary>The same with a point of the whole picture.</summary>
    public void SetPivotWorld(Vector2 p)
    {
        var away = viewbox.Outwards(position, this) - p;
        position -= away;
        pivot -= Turned(away / scale, -angle);
    }

    public void Reset()
    {
        pivot = position = default;
        scale = 1;
        angle = 0;
    }

    // Local points are measured from the pivot; world points are those of the whole picture.
    public Vector2 ViewportToLocalPoint(Vector2 p) => WorldToLocalPoint(viewbox.ViewportToWorldPoint(p));
    public Vector2 LocalToViewportPoint(Vector2 p) => viewbox.WorldToViewportPoint(LocalToWorldPoint(p));
    public Vector2 WorldToLocalPoint(Vector2 p) => Inwards(viewbox.Inwards(p, this)) - pivot;
    public Vector2 LocalToWorldPoint(Vector2 p) => viewbox.Outwards(Outwards(p + pivot), this);

    public int CompareTo(ViewboxTransform other) => order.CompareTo(other.order);
}
