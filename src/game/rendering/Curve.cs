namespace Clv;

/// <summary>A point on a path, with its orientation, radius and tilt.</summary>
public struct CurveSample
{
    public Vector3 position, forward, right, up;
    public float radius, tilt;
}

/// <summary>A set of named Bézier paths.</summary>
public class Curve
{
    public class Spline : IComparable<Spline>
    {
        public string name = "";
        public Bezier3[] segments = [];
        /// <summary>One value per point. On a closed path, the first value is repeated at the end.</summary>
        public float[] radii = [], tilts = [];
        public float length;
        public bool cyclic;
        public int sort;

        /// <summary>Samples the path at a distance in metres from its start. A closed path wraps around, an open one stops at its ends.</summary>
        public CurveSample Sample(float len)
        {
            if (segments.Length == 0) return default;
            // A path whose points all coincide has no length to divide by.
            if (length <= 0) return SampleSegment(0, 0, 0);
            if (cyclic) len -= length * MathF.Floor(len / length);
            len = Math.Clamp(len, 0, length);
            for (int i = 0; i < segments.Length; i++)
            {
                float segmentLength = segments[i].length;
                if (len < segmentLength || i == segments.Length - 1)
                {
                    float fraction = segmentLength > 0 ? Math.Clamp(len / segmentLength, 0, 1) : 0;
                    return SampleSegment(i, segments[i].Arc(fraction), fraction);
                }
                len -= segmentLength;
            }
            return default;
        }

        CurveSample SampleSegment(int segment, float t, float fraction)
        {
            var forward = segments[segment].Direction(t);
            var right = new Vector3(forward.Z, 0, -forward.X);
            return new CurveSample
            {
                position = segments[segment].Position(t),
                forward = forward,
                right = right,
                up = Vector3.Cross(forward, right),
                radius = Maths.Smooth(radii[segment], radii[segment + 1], fraction),
                tilt = Maths.Smooth(tilts[segment], tilts[segment + 1], fraction),
            };
        }

        public int CompareTo(Spline other) => sort.CompareTo(other.sort);
    }

    public CurveData data;
    /// <summary>Number of pieces into which each segment is divided to measure its length.</summary>
    public int subdivisions = 16;
    public Spline[] splines = [];

    /// <summary>Builds the paths from <see cref="data"/>. Existing names are kept by index.</summary>
    public void Regenerate()
    {
        var names = splines.Select(s => s.name).ToArray();
        splines = [.. data.splines.Where(s => s.type == "BEZIER").Select(Generate)];
        for (int i = 0; i < Math.Min(names.Length, splines.Length); i++) splines[i].name = names[i];
    }

    Spline Generate(CurveData.Spline source)
    {
        var points = source.bezier_points;
        if (source.use_cyclic_u) points = [.. points, points[0]];
        var segments = new Bezier3[Math.Max(points.Length - 1, 0)];
        float length = 0;
        for (int i = 0; i < segments.Length; i++)
        {
            segments[i] = new Bezier3(points[i].Position, points[i].RightHandle, points[i + 1].LeftHandle, points[i + 1].Position, subdivisions);
            length += segments[i].length;
        }
        return new Spline
        {
            segments = segments,
            length = length,
            cyclic = source.use_cyclic_u,
            radii = [.. points.Select(p => p.radius)],
            tilts = [.. points.Select(p => p.tilt)],
        };
    }

    public Spline FindByName(string name) => string.IsNullOrEmpty(name) ? null : Array.Find(splines, s => s.name == name);
}
