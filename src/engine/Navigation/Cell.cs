using System.Numerics;

namespace Engine;

/// <summary>A flat convex piece of the navigation mesh, counterclockwise as seen from above.</summary>
sealed class Cell
{
    public readonly Vector3[] Corners;
    /// <summary>Outward normals of the edges. Edge i runs from corner i to the next one.</summary>
    public readonly Vector2[] Normals;
    public readonly Bounds Bounds;
    public readonly int Area;
    public Portal[] Portals = [];
    /// <summary>Indices in <see cref="NavGraph.DirectedLinks"/> of those that start in this cell.</summary>
    public readonly List<int> Links = [];
    readonly Vector3 slope;

    public Cell(List<Vector3> outline, int area)
    {
        Corners = [.. outline];
        this.Area = area;
        Normals = new Vector2[Corners.Length];
        Bounds = new Bounds(Corners[0], default);
        var up = Vector3.Zero;
        for (int i = 0; i < Corners.Length; i++)
        {
            var along = NavGraph.Flatten(GetNextCorner(i) - Corners[i]).Normalized();
            Normals[i] = new Vector2(along.Y, -along.X);
            Bounds = Bounds.Including(Corners[i]);
            up += Vector3.Cross(GetNextCorner(i), Corners[i]);
        }
        slope = up.Y == 0 ? default : new Vector3(-up.X / up.Y, 0, -up.Z / up.Y);
    }

    public Vector3 GetNextCorner(int corner) => Corners[corner + 1 == Corners.Length ? 0 : corner + 1];
    public float GetHeight(Vector2 p) => Corners[0].Y + (p.X - Corners[0].X) * slope.X + (p.Y - Corners[0].Z) * slope.Z;
    public Vector3 Centre => Corners.Aggregate((a, b) => a + b) / Corners.Length;
    public Vector3 GetPoint(Vector2 p) => new(p.X, GetHeight(p), p.Y);

    /// <summary>Returns the distance of a point beyond the edge that it has passed furthest, as seen from above; negative inside the cell.</summary>
    public float GetDistanceBeyondEdges(Vector2 p)
    {
        float greatest = float.NegativeInfinity;
        for (int i = 0; i < Corners.Length; i++) greatest = MathF.Max(greatest, Vector2.Dot(p - NavGraph.Flatten(Corners[i]), Normals[i]));
        return greatest;
    }

    /// <summary>Returns the distance of a point from the cell, as seen from above; 0 inside.</summary>
    public float GetHorizontalDistance(Vector2 p)
    {
        float minDistance = float.PositiveInfinity;
        bool isInside = true;
        for (int i = 0; i < Corners.Length; i++)
        {
            Vector2 corner = NavGraph.Flatten(Corners[i]), along = NavGraph.Flatten(GetNextCorner(i)) - corner, offset = p - corner;
            isInside &= Vector2.Dot(offset, Normals[i]) <= 0;
            minDistance = MathF.Min(minDistance, Vector2.Distance(offset, along * Math.Clamp(Vector2.Dot(offset, along) / along.LengthSquared(), 0, 1)));
        }
        return isInside ? 0 : minDistance;
    }

    public Vector3 ClosestPoint(Vector3 p)
    {
        // Level cells need no triangles, which would be inexact on long ones.
        if (slope == default && GetDistanceBeyondEdges(NavGraph.Flatten(p)) <= 0) return GetPoint(NavGraph.Flatten(p));
        var nearest = Corners[0];
        float minSquaredDistance = float.PositiveInfinity;
        for (int i = 2; i < Corners.Length; i++)
        {
            var candidate = Triangle.ClosestPoint(p, Corners[0], Corners[i - 1], Corners[i]);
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

/// <summary>An end of one or more portals. Paths can turn here only if <see cref="IsTurningPoint"/> is set.</summary>
sealed class Corner(Vector3 point, int number)
{
    public readonly Vector3 Point = point;
    public readonly Vector2 Flat = NavGraph.Flatten(point);
    public readonly int Number = number;
    public bool IsTurningPoint;
}
