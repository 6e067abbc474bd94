namespace Clv;

/// <summary>Geometry of planes, lines, boxes, circles and arcs.</summary>
public static class GeometryUtils
{
    /// <summary>Projects a direction onto the plane with this normal. Returns a unit vector.</summary>
    public static Vector3 Orthogonal(Vector3 forward, Vector3 normal)
    {
        forward = forward.Normalized();
        normal = normal.Normalized();
        return (forward - normal * Vector3.Dot(normal, forward)).Normalized();
    }

    public static Vector3 Orthogonal(Vector3 forward) => Orthogonal(forward, Axis.Up);
    public static Vector2 Perpendicular(Vector2 v) => new(v.Y, -v.X);

    public static Vector3 ProjectOntoPlane(Vector3 p, Vector3 o, Vector3 n)
    {
        n = n.Normalized();
        return p - n * Vector3.Dot(n, p - o);
    }

    public static Vector2 ToVector2(Vector3 v) => Vector.ToVector2(v);
    public static Vector3 ToVector3(Vector2 v, float z = 0) => Vector.ToVector3(v, z);

    public static float DistanceToLine(Ray ray, Vector3 point) => Vector3.Cross(ray.Direction, point - ray.Origin).Length();

    public static float DistanceToLineSegment(Vector2 v, Vector2 w, Vector2 p) => DistanceToLineSegment(v, w, p, out _);
    public static float DistanceToLineSegment(Vector3 v, Vector3 w, Vector3 p) => DistanceToLineSegment(v, w, p, out _);

    public static float DistanceToLineSegment(Vector2 v, Vector2 w, Vector2 p, out Vector2 i)
    {
        float distance = DistanceToLineSegment(new Vector3(v, 0), new Vector3(w, 0), new Vector3(p, 0), out var nearest);
        i = new Vector2(nearest.X, nearest.Y);
        return distance;
    }

    /// <summary>Also returns the nearest point of the segment.</summary>
    public static float DistanceToLineSegment(Vector3 v, Vector3 w, Vector3 p, out Vector3 i)
    {
        var segment = w - v;
        float lengthSquared = segment.LengthSquared();
        i = lengthSquared == 0 ? v : v + segment * Math.Clamp(Vector3.Dot(p - v, segment) / lengthSquared, 0, 1);
        return Vector3.Distance(p, i);
    }

    /// <summary>Whether a box, which may be rotated, contains a point. Points on its faces are outside.</summary>
    public static bool PointInOABB(Vector3 point, BoxCollider box)
    {
        var offset = Vector3.Abs(box.node.PointToLocal(point) - box.centre);
        var halfSize = box.size / 2;
        return offset.X < halfSize.X && offset.Y < halfSize.Y && offset.Z < halfSize.Z;
    }

    /// <summary>Finds the centre of a circle through two points: of the two possible ones, that to the right of the direction from a to b. False when the points are too far apart.</summary>
    public static bool CircleCenter(Vector2 a, Vector2 b, float radius, out Vector2 center)
    {
        center = Vector2.Zero;
        var chord = b - a;
        float length = chord.Length();
        if (!(length <= 2 * radius)) return false;
        float height = MathF.Sin(MathF.Acos(length * 0.5f / radius));
        center = a + chord * 0.5f + height * radius * Vector.Right(chord).Normalized();
        return true;
    }

    /// <summary>Returns the radius of the circle through a and b from which the chord between them is seen at the angle <paramref name="theta"/>, in radians.</summary>
    public static float CircleRadius(Vector2 a, Vector2 b, float theta) => (a - b).Length() / MathF.Sin(theta) * 0.5f;

    /// <summary>Returns the radius of the circle through a and b that has this tangent at a.</summary>
    public static float CircleRadius(Vector2 a, Vector2 b, Vector2 tangent) =>
        CircleRadius(a, b, Rotations.Angle(new Vector3(tangent, 0), new Vector3(b - a, 0)) * Rotations.ToRadians);

    /// <summary>Wraps the x axis onto a circle that touches it at the origin. The factor is 1 / radius.</summary>
    public static Vector2 Bend(Vector2 v, float factor)
    {
        if (factor == 0 || float.IsNaN(factor)) return v;
        float radius = 1 / factor;
        var (sin, cos) = MathF.SinCos(v.X * factor);
        float y = v.Y - radius;
        return new Vector2(-y * sin, radius + y * cos);
    }

    /// <summary>Returns how long the handles of a Bézier curve must be for it to follow an arc of the unit circle.</summary>
    public static float BezierArcRatio(float radians)
    {
        float fraction = radians / MathF.PI;
        float handle = fraction * 4 / 3;
        return handle + 0.45f * (fraction + (fraction * handle - fraction) * Math.Clamp(fraction, 0, 1) - handle);
    }

    /// <summary>Returns an arc around the origin, counterclockwise from the positive x axis.</summary>
    public static Bezier2 BezierArc(float radius, float radians)
    {
        var (sin, cos) = MathF.SinCos(radians);
        float handle = BezierArcRatio(radians);
        return new Bezier2(
            new Vector2(radius, 0),
            new Vector2(radius, handle * radius),
            new Vector2(cos + handle * sin, sin - handle * cos) * radius,
            new Vector2(cos, sin) * radius,
            16);
    }

    /// <summary>Fills the mesh with a circle of lines that starts at the top.</summary>
    public static void GenerateLineCircleXY(Mesh mesh, int segments, float scale, Colour color)
    {
        mesh.Clear();
        var ring = mesh.AddPart(Primitive.Lines);
        for (int i = 0; i < segments; i++)
        {
            var (sin, cos) = MathF.SinCos(i / (float)segments * MathF.Tau);
            mesh.Positions.Add(new Vector3(sin, cos, 0) * scale);
            mesh.Normals.Add(-Axis.Forward);
            mesh.Uv.Add(new Vector4(sin, cos, 0, 0) * scale);
            mesh.Colours.Add(color);
            ring.Indices.Add(i);
            ring.Indices.Add((i + 1) % segments);
        }
        mesh.Bounds = new Bounds(Vector3.Zero, new Vector3(2 * scale, 2 * scale, 0));
        mesh.MarkChanged(newBounds: false);
    }
}
