namespace Clv;

/// <summary>A cubic Bézier curve in 2D that can be sampled by arc length.</summary>
public struct Bezier2(Vector2 a, Vector2 b, Vector2 c, Vector2 d, int divisions)
{
    Bezier3 line = new(new Vector3(a, 0), new Vector3(b, 0), new Vector3(c, 0), new Vector3(d, 0), divisions);

    public Vector2 a { readonly get => Flat(line.a); set => line.a = new Vector3(value, 0); }
    public Vector2 b { readonly get => Flat(line.b); set => line.b = new Vector3(value, 0); }
    public Vector2 c { readonly get => Flat(line.c); set => line.c = new Vector3(value, 0); }
    public Vector2 d { readonly get => Flat(line.d); set => line.d = new Vector3(value, 0); }
    public float length => line.length;
    public Vector2 Position(float t) => Flat(line.Position(t));
    public Vector2 Direction(float t) => Flat(line.Direction(t));
    /// <summary>Returns the curve parameter at which the fraction <paramref name="u"/> of the length is reached.</summary>
    public float Arc(float u) => line.Arc(u);

    static Vector2 Flat(Vector3 v) => new(v.X, v.Y);
}
