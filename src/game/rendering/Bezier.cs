namespace Clv;

/// <summary>A cubic Bézier curve in 2D that can be sampled by arc length.</summary>
public struct Bezier2(Vector2 a, Vector2 b, Vector2 c, Vector2 d, int divisions)
{
    Bezier3 curve = new(new Vector3(a, 0), new Vector3(b, 0), new Vector3(c, 0), new Vector3(d, 0), divisions);

    public Vector2 a { readonly get => To2D(curve.a); set => curve.a = new Vector3(value, 0); }
    public Vector2 b { readonly get => To2D(curve.b); set => curve.b = new Vector3(value, 0); }
    public Vector2 c { readonly get => To2D(curve.c); set => curve.c = new Vector3(value, 0); }
    public Vector2 d { readonly get => To2D(curve.d); set => curve.d = new Vector3(value, 0); }
    public float length => curve.length;
    public Vector2 Position(float t) => To2D(curve.Position(t));
    public Vector2 Direction(float t) => To2D(curve.Direction(t));
    /// <summary>Returns the curve parameter at which the fraction <paramref name="u"/> of the length is reached.</summary>
    public float Arc(float u) => curve.Arc(u);

    static Vector2 To2D(Vector3 v) => new(v.X, v.Y);
}
