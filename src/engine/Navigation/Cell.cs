using System.Numerics;

namespace Engine;

/// <summary>A flat convex piece of the navigation mesh, counterclockwise as seen from above.</summary>
sealed class Cell
{
    public readonly Vector3[] corners;
    /// <summary>Outward normals of the edges. Edge i runs from corner i to the next one.</summary>
    public readonly Vector2[] normals;
    public readonly Bounds bounds;
    public readonly int area;
    public Portal[] portals = [];
    /// <summary>Indices of the links that start in this cell.</summary>
    public readonly List<int> links = [];
    readonly Vector3 slope;

    public Cell(List<Vector3> outline, int area)
    {
        corners = [.. outline];
        this.area = area;
        normals = new Vector2[corners.Length];
        bounds = new Bounds(corners[0], default);
        var up = Vector3.Zero;
        for (int i = 0; i < corners.Length; i++)
        {
            var along = NavGraph.Flatten(GetNextCorner(i) - corners[i]).Normalized();
            normals[i] = new Vector2(along.Y, -along.X);
            bounds = bounds.Including(corners[i]);
            up += Vector3.Cross(GetNextCorner(i), corners[i]);
        }
        slope = up.Y == 0 ? default : new Vector3(-up.X / up.Y, 0, -up.Z / up.Y);
    }

    public Vector3 GetNextCorner(int corner) => corners[corner + 1 == corners.Length ? 0 : corner + 1];
    public float GetHeight(Vector2 p) => corners[0].Y + (p.X - corners[0].X) * slope.X + (p.Y - corners[0].Z) * slope.Z;
    public Vector3 Centre => corners.Aggregate((a, b) => a + b) / corners.Length;
    public Vector3 GetPoint(Vector2 p) => new(p.X, GetHeight(p), p.Y);

    /// <summary>Returns the distance of a point beyond the edge that it has passed furthest, as seen from above; negative inside the cell.</summary>
    public float GetDistanceBeyondEdges(Vector2 p)
    {
        float greatest = float.NegativeInfinity;
        for (int i = 0; i < corners.Length; i++) greatest = MathF.Max(greatest, Vector2.Dot(p - NavGraph.Flatten(corners[i]), normals[i]));
        return greatest;
    }

    /// <summary>Returns the distance of a point from the cell, as seen from above; 0 inside.</summary>
    public float GetHorizontalDistance(Vector2 p)
    {
        float minDistance = float.PositiveInfinity;
        bool isInside = true;
        for (int i = 0; i < corners.Length; i++)
        {
            Vector2 corner = NavGraph.Flatten(corners[i]), along = NavGraph.Flatten(GetNextCorner(i)) - corner, offset = p - corner;
            isInside &= Vector2.Dot(offset, normals[i]) <= 0;
            minDistance = MathF.Min(minDistance, Vector2.Distance(offset, along * Math.Clamp(Vector2.Dot(offset, along) / along.LengthSquared(), 0, 1)));
        }
        return isInside ? 0 : minDistance;
    }

    public Vector3 ClosestPoint(Vector3 p)
    {
        // Level cells need no triangles, which would be some centimetres off on long ones.
        if (slope == default && GetDistanceBeyondEdges(NavGraph.Flatten(p)) <= 0) return GetPoint(NavGraph.Flatten(p));
        var nearest = corners[0];
        float minSquaredDistance = float.PositiveInfinity;
        for (int i = 2; i < corners.Length; i++)
        {
            var candidate = Triangle.ClosestPoint(p, corners[0], corners[i - 1], corners[i]);
            float distance = Vector3.DistanceSquared(p, candidate);
            if (distance >= minSquaredDistance) continue;
            minSquaredDistance = distance;
            nearest = candidate;
        }
        return nearest;
    }
}

/// <summary>The part of an edge that leads into another cell. Its ends are called left and right as seen when leaving.</summary>
readonly record struct Portal(int To, int Edge, Corner Right, Corner Left);

/// <summary>An end of one or more portals. Paths can turn here only if <see cref="isTurningPoint"/> is set.</summary>
sealed class Corner(Vector3 point, int number)
{
    public readonly Vector3 point = point;
    public readonly Vector2 flat = NavGraph.Flatten(point);
    public readonly int number = number;
    public bool isTurningPoint;
}
