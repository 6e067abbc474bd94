/*
 * Turns curve JSON into splines and points whose field names must match the JSON keys exactly,
 * including case.
 */
using System.Text.Json;

namespace Clv;

/// <summary>Path data. Can be loaded from JSON, which may contain comments.</summary>
public class CurveData
{
    public class Spline
    {
        public string type;
        public Point[] points;
        public BezierPoint[] bezier_points;
        public string tilt_interpolation, radius_interpolation;
        public bool use_cyclic_u, use_endpoint_u, use_bezier_u;
    }

    public class Point
    {
        public float weight, tilt, radius;
        public float[] co;
    }

    public class BezierPoint
    {
        public string handle_left_type, handle_right_type;
        public float[] handle_left, handle_right, co;
        public float tilt, radius;

        /// <summary>
        /// The vectors are built from the loaded arrays on access, so each array needs at least
        /// three numbers by then.
        /// </summary>
        internal Vector3 Position => new(co);
        internal Vector3 LeftHandle => new(handle_left);
        internal Vector3 RightHandle => new(handle_right);
    }

    /// <summary>
    /// The serializer skips public fields unless IncludeFields is set, and all the data here is in
    /// fields.
    /// </summary>
    static readonly JsonSerializerOptions options = new() { IncludeFields = true, ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    public int version;
    public string name;
    public Spline[] splines = [];

    public static CurveData Load(string json) => JsonSerializer.Deserialize<CurveData>(json, options);
}
