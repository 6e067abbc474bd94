/*
 * Nested data holders: an array of splines, each with its points and a cyclic flag, each point
 * with handles, tilt and radius.
 */
namespace Clv;

/// <summary>Paths as they are written down.</summary>
public class CurveData
{
    public class Spline
    {
        public string type;
        public BezierPoint[] bezier_points;
        public bool use_cyclic_u;
    }

    public class BezierPoint
    {
        public float[] handle_left, handle_right, co;
        public float tilt, radius;
    }

    public Spline[] splines;

    public static CurveData Load(string json) => new();
}
