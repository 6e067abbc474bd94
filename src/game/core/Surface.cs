namespace Clv;

/// <summary>The sampled points do not define a surface.</summary>
public class SurfaceException : Exception;

/// <summary>Aligns a transform with the ground below it: height, slope, and the transform's own direction along the slope.</summary>
public static class Surface
{
    /// <summary>Samples the ground with eight rays around the transform.</summary>
    public static Trs Average(Trs i, float radius, float distance, int mask)
    {
        var fit = new SurfaceFit<ColliderProbe>(i, radius, new ColliderProbe(distance, mask));
        fit.AddCorners();
        fit.AddSides();
        if (fit.Forward == Vector3.Zero || fit.Up == Vector3.Zero) throw new SurfaceException();
        return fit.GetTransform(i.position);
    }

    readonly record struct ColliderProbe(float Distance, int Mask) : IGroundProbe
    {
        public Vector3 FindGround(Vector3 point) => Physics.Raycast(point + Axis.Up * (Distance / 2), -Axis.Up, out var hit, Distance, Mask) ? hit.Point : point;
    }
}

public static partial class NavMeshUtils
{
    /// <summary>Returns the transform aligned with the navigation mesh, by eight points around it.</summary>
    public static Trs SurfaceAtPoint(Trs i, float radius, float distance, int mask)
    {
        var probe = new NavMeshProbe(distance, mask);
        var fit = new SurfaceFit<NavMeshProbe>(i, radius, probe);
        fit.AddCorners();
        fit.AddSides();
        return fit.GetTransform(probe.FindNearest(i.position));
    }

    /// <summary>Returns the transform aligned with the navigation mesh, by four points around it.</summary>
    public static Trs SurfaceAtPointFast(Trs i, float radius, float distance, int mask)
    {
        var probe = new NavMeshProbe(distance, mask);
        var fit = new SurfaceFit<NavMeshProbe>(i, radius, probe);
        fit.AddCorners();
        return fit.GetTransform(probe.FindNearest(i.position));
    }

    readonly record struct NavMeshProbe(float Distance, int Mask) : IGroundProbe
    {
        public Vector3 FindNearest(Vector3 point) => Navigation.FindNearest(point, out var hit, Distance, Mask) ? hit.Point : point;

        public Vector3 FindGround(Vector3 point)
        {
            var nearest = FindNearest(point);
            var offset = nearest - point;
            // Beyond the edge of the mesh the ground continues level: the nearest points all lie on one line there, which defines no plane.
            return Vector.V2(offset).Length() > MathF.Abs(offset.Y) ? point with { Y = nearest.Y } : nearest;
        }
    }
}

/// <summary>Finds the ground near a point, or returns the point itself when there is none. Implemented by structs, because walking characters call this every frame and must not allocate memory.</summary>
interface IGroundProbe
{
    Vector3 FindGround(Vector3 point);
}

/// <summary>Averages the planes through points around a transform.</summary>
struct SurfaceFit<T>(Trs transform, float radius, T probe) where T : struct, IGroundProbe
{
    const float Diagonal = 0.70710677f;
    Vector3 normalSum, forwardSum;
    float heightSum;
    int planeCount, directionCount;

    public readonly Vector3 Up => normalSum / planeCount;
    public readonly Vector3 Forward => forwardSum / directionCount;

    /// <summary>Adds four points on the diagonals between the transform's axes.</summary>
    public void AddCorners()
    {
        float a = radius * Diagonal;
        Vector3 frontRight = SamplePoint(a, a), frontLeft = SamplePoint(a, -a), backRight = SamplePoint(-a, a), backLeft = SamplePoint(-a, -a);
        AddPlane(frontLeft, frontRight, backLeft);
        AddPlane(backLeft, frontRight, backRight);
        AddPlane(frontLeft, frontRight, backRight);
        AddPlane(backRight, backLeft, frontLeft);
        AddForward((frontRight - backRight + frontLeft - backLeft) / 2);
    }

    /// <summary>Adds four points on the transform's axes.</summary>
    public void AddSides()
    {
        Vector3 front = SamplePoint(radius, 0), right = SamplePoint(0, radius), back = SamplePoint(-radius, 0), left = SamplePoint(0, -radius);
        AddPlane(front, right, left);
        AddPlane(left, right, back);
        AddPlane(front, right, back);
        AddPlane(back, left, front);
        AddForward(front - back);
    }

    public readonly Trs GetTransform(Vector3 centre)
    {
        var result = Trs.identity;
        result.position = centre with { Y = heightSum / planeCount };
        result.LookRotation(Forward, Up);
        return result;
    }

    readonly Vector3 SamplePoint(float forward, float right) => probe.FindGround(transform.position + transform.forward * forward + transform.right * right);

    void AddPlane(Vector3 a, Vector3 b, Vector3 c)
    {
        var normal = Vector3.Cross(b - a, c - a).Normalized();
        normalSum += normal;
        heightSum += GeometryUtils.ProjectOntoPlane(transform.position, a, normal).Y;
        planeCount++;
    }

    void AddForward(Vector3 direction)
    {
        forwardSum += direction.Normalized();
        directionCount++;
    }
}
