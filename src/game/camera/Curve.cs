namespace Clv;

/// <summary>One place on a path.</summary>
public struct CurveSample
{
    public Vector3 position, forward, right, up;
    public float radius, tilt;
}

/// <summary>A set of named paths.</summary>
public class Curve
{
    public class Spline : IComparable<Spline>
    {
        public string name = "";
        public Bezier3[] segments = [];
        /// <summary>One for each point, and the first again where the path is closed.</summary>
        public float[] radii = [], tilts = [];
        public float length;
        public bool cyclic;
        public int sort;

        public CurveSample Sample(float len) => default;
        public int CompareTo(Spline other) => sort.CompareTo(other.sort);
    }

    public CurveData data;
    public int subdivisions = 16;
    public Spline[] splines = [];

    public void Regenerate() { }
    public Spline FindByName(string name) => string.IsNullOrEmpty(name) ? null : Array.Find(splines, s => s.name == name);
}
