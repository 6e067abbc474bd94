namespace Clv;

/// <summary>A cubic Bézier curve that can be sampled by arc length. Sample it in place: a copy does not hand its measurements back to the original.</summary>
public struct Bezier3(Vector3 a, Vector3 b, Vector3 c, Vector3 d, int divisions)
{
    Vector3 _a = a, _b = b, _c = c, _d = d;
    /// <summary>Polynomial coefficients, highest power first.</summary>
    Vector3 cubic, square, linear;
    float _length;
    readonly int divisions = divisions;
    bool update = true, rediv = true;
    /// <summary>Length up to each division. Each measurement allocates a new array, because copies of this struct share the old one.</summary>
    float[] arclengths;

    public Vector3 a { readonly get => _a; set { _a = value; update = rediv = true; } }
    public Vector3 b { readonly get => _b; set { _b = value; update = rediv = true; } }
    public Vector3 c { readonly get => _c; set { _c = value; update = rediv = true; } }
    public Vector3 d { readonly get => _d; set { _d = value; update = rediv = true; } }

    public float length
    {
        get
        {
            if (rediv) Rediv();
            return _length;
        }
    }

    public void Update()
    {
        cubic = _d - 3 * _c + 3 * _b - _a;
        square = 3 * _c - 6 * _b + 3 * _a;
        linear = 3 * _b - 3 * _a;
        update = false;
        rediv = true;
    }

    public Vector3 Position(float t)
    {
        if (update) Update();
        return ((cubic * t + square) * t + linear) * t + _a;
    }

    public Vector3 Direction(float t)
    {
        if (update) Update();
        return ((3 * cubic * t + 2 * square) * t + linear).Normalized();
    }

    public void Rediv()
    {
        arclengths = new float[divisions + 1];
        _length = 0;
        var last = Position(0);
        for (int k = 1; k <= divisions; k++)
        {
            var next = Position(k / (float)divisions);
            arclengths[k] = _length += Vector3.Distance(last, next);
            last = next;
        }
        rediv = false;
    }

    /// <summary>Returns the curve parameter at which the fraction <paramref name="u"/> of the length is reached.</summary>
    public float Arc(float u)
    {
        if (rediv) Rediv();
        float target = Math.Clamp(u, 0, 1) * _length;
        int i = Array.BinarySearch(arclengths, target);
        if (i < 0) i = ~i - 1;
        i = Math.Clamp(i, 0, divisions - 1);
        float step = arclengths[i + 1] - arclengths[i];
        return (i + (step > 0 ? (target - arclengths[i]) / step : 0)) / divisions;
    }
}
