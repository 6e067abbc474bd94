namespace Clv;

/// <summary>The sampled points do not define a surface.</summary>
public class SurfaceException : Exception;

/// <summary>Aligns a transform with the ground below it: height, slope, and the transform's own direction along the slope.</summary>
public static class Surface
{
    /// <summary>Samples the ground with eight rays around the transform.</summary>
    public static Trs Average(Trs i, float radius, float distance, int mask)
    {
        var fit = new SurfaceFit<Floors>(i, radius, new Floors(distance, mask));
        fit.AddCorners();
        fit.AddSides();
        if (fit.Forward == Vector3.Zero || fit.Up == Vector3.Zero) throw new SurfaceException();
        return fit.At(i.position);
    }

    readonly record struct Floors(float Distance, int Mask) : IGroundProbe
    {
        public Vector3 Below(Vector3 point) => Physics.Raycast(point + Axis.Up * (Distance / 2), -Axis.Up, out var hit, Distance, Mask) ? hit.Point : point;
    }
}

public static partial class NavMeshUtils
{
    /// <summary>Samples the navigation mesh at the transform and at eight points around it.</summary>
    public static Trs SurfaceAtPoint(Trs i, float radius, float distance, int mask)
    {
        var ground = new Walkable(distance, mask);
        var fit = new SurfaceFit<Walkable>(i, radius, ground);
        fit.AddCorners();
        fit.AddSides();
        return fit.At(ground.Nearest(i.position));
    }

    /// <summary>The same with four points around the transform.</summary>
    public static Trs SurfaceAtPointFast(Trs i, float radius, float distance, int mask)
    {
        var ground = new Walkable(distance, mask);
        var fit = new SurfaceFit<Walkable>(i, radius, ground);
        fit.AddCorners();
        return fit.At(ground.Nearest(i.position));
    }

    readonly record struct Walkable(float Distance, int Mask) : IGroundProbe
    {
        public Vector3 Nearest(Vector3 point) => Navigation.FindNearest(point, out var hit, Distance, Mask) ? hit.Point : point;

        public Vector3 Below(Vector3 point)
        {
            var nearest = Nearest(point);
            var off = nearest - point;
            // Beyond the edge of the mesh the ground continues level: the nearest points all lie on one line there, which defines no plane.
            return Vector.V2(off).Length() > MathF.Abs(off.Y) ? point with { Y = nearest.Y } : nearest;
        }
    }
}

/// <summary>Finds the ground below a point, or returns the point itself when there is none. Implemented by structs, because walking characters call this every frame and must not allocate memory.</summary>
interface IGroundProbe
{
    Vector3 Below(Vector3 point);
}

/// <summary>Averages the planes through points around a transform.</summary>
struct SurfaceFit<T>(Trs place, float radius, T ground) where T : struct, IGroundProbe
{
    const float Diagonal = 0.70710677f;
    Vector3 normals, forwards;
    float heights;
    int planes, directions;

    public readonly Vector3 Up => normals / planes;
    public readonly Vector3 Forward => forwards / directions;

    /// <summary>Adds four points on the diagonals between the transform's axes.</summary>
    public void AddCorners()
    {
        float a = radius * Diagonal;
        Vector3 frontRight = Point(a, a), frontLeft = Point(a, -a), backRight = Point(-a, a), backLeft = Point(-a, -a);
        AddPlane(frontLeft, frontRight, backLeft);
        AddPlane(backLeft, frontRight, backRight);
        AddPlane(frontLeft, frontRight, backRight);
        AddPlane(backRight, backLeft, frontLeft);
        AddForward((frontRight - backRight + frontLeft - backLeft) / 2);
    }

    /// <summary>Adds four points on the transform's axes.</summary>
    public void AddSides()
    {
        Vector3 front = Point(radius, 0), right = Point(0, radius), back = Point(-radius, 0), left = Point(0, -radius);
        AddPlane(front, right, left);
        AddPlane(left, right, back);
        AddPlane(front, right, back);
        AddPlane(back, left, front);
        AddForward(front - back);
    }

    public readonly Trs At(Vector3 center)
    {
        var found = Trs.identity;
        found.position = center with { Y = heights / planes };
        found.LookRotation(Forward, Up);
        return found;
    }

    readonly Vector3 Point(float forward, float right) => ground.Below(place.position + place.forward * forward + place.right * right);

    void AddPlane(Vector3 a, Vector3 b, Vector3 c)
    {
        var normal = Vector3.Cross(b - a, c - a).Normalized();
        normals += normal;
        heights += GeometryUtils.ProjectOntoPlane(place.position, a, normal).Y;
        planes++;
    }

    void AddForward(Vector3 direction)
    {
        forwards += direction.Normalized();
        directions++;
    }
}
