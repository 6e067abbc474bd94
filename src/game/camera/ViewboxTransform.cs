namespace Clv;

/// <summary>One pan, zoom and turn of the picture, in units that go from -1 to 1 up the screen.</summary>
public class ViewboxTransform : IComparable<ViewboxTransform>
{
    public int order;
    public string name;
    public Viewbox viewbox;
    public Colour color = Colour.White;
    public Action update = () => { };

    public Vector2 position { get; set; }
    public float scale { get; set; } = 1;
    public float angle { get; set; }
    public Vector2 pivot { get; set; }
    public Vector2 center { get; set; }
    public void SetPivotLocal(Vector2 p) { }
    public void SetPivotWorld(Vector2 p) { }
    public void Reset() { }
    public Vector2 ViewportToLocalPoint(Vector2 p) => p;
    public Vector2 LocalToViewportPoint(Vector2 p) => p;
    public Vector2 WorldToLocalPoint(Vector2 p) => p;
    public Vector2 LocalToWorldPoint(Vector2 p) => p;
    public int CompareTo(ViewboxTransform other) => order.CompareTo(other.order);
}
