using System.Numerics;

namespace Engine;

/// <summary>What a camera can see, as six planes whose normals point inwards.</summary>
public readonly struct Frustum
{
    readonly Vector4 left, right, bottom, top, near, far;

    public Frustum(Camera camera)
    {
        var m = camera.View * camera.Projection;
        var x = new Vector4(m.M11, m.M21, m.M31, m.M41);
        var y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        var z = new Vector4(m.M13, m.M23, m.M33, m.M43);
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        (left, right, bottom, top, near, far) = (w + x, w - x, w + y, w - y, w + z, w - z);
    }

    /// <summary>Whether a part of the box may be visible.</summary>
    public bool Intersects(in Bounds box) =>
        IsInside(left, box) && IsInside(right, box) && IsInside(bottom, box) && IsInside(top, box) && IsInside(near, box) && IsInside(far, box);

    static bool IsInside(Vector4 plane, in Bounds box)
    {
        var normal = new Vector3(plane.X, plane.Y, plane.Z);
        return Vector3.Dot(normal, box.Centre) + Vector3.Dot(Vector3.Abs(normal), box.Extents) + plane.W >= 0;
    }
}
