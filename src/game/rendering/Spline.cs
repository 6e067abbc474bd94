namespace Clv;

/// <summary>A Catmull-Rom spline that can be sampled at constant speed.</summary>
public class Spline(Vector3[] points, bool cyclic = false, int precision = 8)
{
    /// <summary>Parameter step for calculating a tangent.</summary>
    public static float epsilon = 0.0001f;

    /// <summary>Whether the last point is connected to the first.</summary>
    public bool cyclic = cyclic;
    /// <summary>Number of straight pieces per segment for measuring the length, and of marks per metre.</summary>
    public int precision = precision;

    Vector3[] _points = points;
    float _length;
    /// <summary>Spline parameter at each mark.</summary>
    readonly List<float> _constant = [];
    bool _dirty = true;

    /// <summary>The caller may change the returned array, so the spline is measured again.</summary>
    public Vector3[] points
    {
        get
        {
            _dirty = true;
            return _points;
        }
        set
        {
            _dirty = true;
            _points = value;
        }
    }

    public float length
    {
        get
        {
            if (_dirty) Recalculate();
            return _length;
        }
    }

    public Vector3 Sample(int v) => _points[cyclic ? Maths.Mod(v, _points.Length) : Math.Clamp(v, 0, _points.Length - 1)];

    /// <summary>Returns the position at a parameter from 0 (the first point) to 1 (the last point, or the first again if closed).</summary>
    public Vector3 Interpolate(float v)
    {
        float segmentPosition = cyclic ? v * _points.Length : Math.Clamp(v, 0, 1) * (_points.Length - 1);
        int k = (int)MathF.Floor(segmentPosition);
        float f = segmentPosition - k;
        Vector3 a = Sample(k - 1), b = Sample(k), c = Sample(k + 1), d = Sample(k + 2);
        return b + f / 2 * (c - a + f * (2 * a - 5 * b + 4 * c - d + f * (3 * (b - c) + d - a)));
    }

    /// <summary>Returns the direction at a parameter. Zero at the very end of an open spline.</summary>
    public Vector3 Tangent(float v) => (Interpolate(v + epsilon) - Interpolate(v)).Normalized();

    /// <summary>Returns the parameter for <see cref="Interpolate"/> at a fraction of the length.</summary>
    public float Constant(float v)
    {
        if (_dirty) Recalculate();
        if (cyclic) v -= MathF.Floor(v);
        int last = _constant.Count - 1;
        float samplePosition = Math.Clamp(v, 0, 1) * last;
        int sampleIndex = (int)samplePosition;
        float nextParameter = _constant[Math.Min(sampleIndex + 1, last)];
        return _constant[sampleIndex] + (samplePosition - sampleIndex) * (nextParameter - _constant[sampleIndex]);
    }

    public void Recalculate()
    {
        _length = 0;
        _constant.Clear();
        float nextSampleDistance = 0;
        int pieceCount = (_points.Length - (cyclic ? 0 : 1)) * precision;
        for (int i = 0; i < pieceCount; i++)
        {
            float startParameter = i / (float)pieceCount, endParameter = (i + 1) / (float)pieceCount;
            float pieceLength = Vector3.Distance(Interpolate(startParameter), Interpolate(endParameter));
            for (; nextSampleDistance < _length + pieceLength; nextSampleDistance += 1f / precision) _constant.Add(startParameter + (endParameter - startParameter) * Math.Clamp((nextSampleDistance - _length) / pieceLength, 0, 1));
            _length += pieceLength;
        }
        _constant.Add(1);
        _dirty = false;
    }
}

/// <summary>A spline through the current positions of nodes.</summary>
public class SplineTransform : VexelBehavior
{
    public bool cyclic;
    public int precision = 8;
    public Node[] points = [];

    public Spline spline => Array.FindAll(points, p => p.Exists()) is { Length: > 1 } existing ? new Spline(Array.ConvertAll(existing, p => p.Position), cyclic, precision) : null;
}
