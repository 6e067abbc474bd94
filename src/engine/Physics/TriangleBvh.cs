using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A bounding volume hierarchy: triangles in nested boxes, so that rays and searches only look at few of them.</summary>
sealed class TriangleBvh
{
    /// <summary>Boxes with at most this many triangles are not divided further: testing so few triangles directly is faster.</summary>
    const int MaxLeafTriangles = 4;
    /// <summary>Limits the depth of the boxes, and with it the stack that a raycast needs.</summary>
    const int MaxDepth = 64;

    /// <summary>A box and its triangles. The first half follows directly in the list, the second half is at <paramref name="SecondHalf"/>. If that is 0, the box is not divided.</summary>
    readonly record struct Box(Vector3 Min, Vector3 Max, int SecondHalf, int FirstTriangle, int Count);

    readonly List<Box> boxes = [];
    readonly List<Vector3> corners = [];

    /// <summary>Three for each triangle, in the order of the boxes.</summary>
    public List<Vector3> Corners => corners;

    public void Build(List<Vector3> sourceCorners)
    {
        boxes.Clear();
        corners.Clear();
        int count = sourceCorners.Count / 3;
        if (count == 0) return;
        Span<int> order = count <= 256 ? stackalloc int[count] : new int[count];
        for (int i = 0; i < count; i++) order[i] = i;
        BuildBox(CollectionsMarshal.AsSpan(sourceCorners), order, 0);
    }

    void BuildBox(ReadOnlySpan<Vector3> sourceCorners, Span<int> triangles, int depth)
    {
        Vector3 min = new(float.PositiveInfinity), max = new(float.NegativeInfinity);
        foreach (int triangle in triangles)
            for (int i = 0; i < 3; i++)
            {
                min = Vector3.Min(min, sourceCorners[triangle * 3 + i]);
                max = Vector3.Max(max, sourceCorners[triangle * 3 + i]);
            }
        int index = boxes.Count;
        boxes.Add(new Box(min, max, 0, corners.Count / 3, triangles.Length));
        if (triangles.Length <= MaxLeafTriangles || depth == MaxDepth - 1)
        {
            foreach (int triangle in triangles) corners.AddRange([sourceCorners[triangle * 3], sourceCorners[triangle * 3 + 1], sourceCorners[triangle * 3 + 2]]);
            return;
        }
        var size = max - min;
        int axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        int splitIndex = Partition(sourceCorners, triangles, axis, (min[axis] + max[axis]) / 2);
        // The centres of all triangles may lie on the same side of the middle.
        if (splitIndex == 0 || splitIndex == triangles.Length) splitIndex = triangles.Length / 2;
        BuildBox(sourceCorners, triangles[..splitIndex], depth + 1);
        boxes[index] = boxes[index] with { SecondHalf = boxes.Count };
        BuildBox(sourceCorners, triangles[splitIndex..], depth + 1);
    }

    /// <summary>Moves the triangles before the middle to the front, and returns their number.</summary>
    static int Partition(ReadOnlySpan<Vector3> sourceCorners, Span<int> triangles, int axis, float middle)
    {
        int before = 0;
        for (int i = 0; i < triangles.Length; i++)
        {
            int corner = triangles[i] * 3;
            if (sourceCorners[corner][axis] + sourceCorners[corner + 1][axis] + sourceCorners[corner + 2][axis] >= middle * 3) continue;
            (triangles[i], triangles[before]) = (triangles[before], triangles[i]);
            before++;
        }
        return before;
    }

    /// <summary>Returns the index of the nearest triangle on a ray, which is hit from both sides, or -1. The distance is in multiples of the direction's length.</summary>
    public int Cast(Vector3 origin, Vector3 direction, out float distance)
    {
        distance = float.PositiveInfinity;
        int nearest = -1, stackSize = 0;
        if (boxes.Count == 0) return nearest;
        Span<int> stack = stackalloc int[MaxDepth + 1];
        stack[stackSize++] = 0;
        while (stackSize > 0)
        {
            int index = stack[--stackSize];
            var box = boxes[index];
            if (!Physics.HitsBox(box.Min, box.Max, origin, direction, distance)) continue;
            if (box.SecondHalf > 0)
            {
                stack[stackSize++] = box.SecondHalf;
                stack[stackSize++] = index + 1;
                continue;
            }
            for (int i = box.FirstTriangle; i < box.FirstTriangle + box.Count; i++)
            {
                if (!Cast(i, origin, direction, out float d) || d >= distance) continue;
                distance = d;
                nearest = i;
            }
        }
        return nearest;
    }

    public bool Cast(int triangle, Vector3 origin, Vector3 direction, out float distance)
    {
        var a = corners[triangle * 3];
        Vector3 ab = corners[triangle * 3 + 1] - a, ac = corners[triangle * 3 + 2] - a;
        float volume = Vector3.Dot(ab, Vector3.Cross(direction, ac));
        distance = 0;
        if (volume == 0) return false;
        if (!PassesThrough(direction, a - origin, corners[triangle * 3 + 1] - origin, corners[triangle * 3 + 2] - origin)) return false;
        distance = Vector3.Dot(ac, Vector3.Cross(origin - a, ab)) / volume;
        return distance > 0;
    }

    /// <summary>Whether a line through the origin passes through a triangle or touches its border.</summary>
    static bool PassesThrough(Vector3 direction, Vector3 a, Vector3 b, Vector3 c)
    {
        double ab = GetSide(direction, a, b), bc = GetSide(direction, b, c), ca = GetSide(direction, c, a);
        return ab >= 0 && bc >= 0 && ca >= 0 || ab <= 0 && bc <= 0 && ca <= 0;
    }

    /// <summary>Says by its sign on which side of an edge the line passes. Two triangles get exactly opposite values for the edge they share, so that no line passes between them.</summary>
    static double GetSide(Vector3 direction, Vector3 from, Vector3 to) =>
        direction.X * ((double)from.Y * to.Z - (double)from.Z * to.Y) +
        direction.Y * ((double)from.Z * to.X - (double)from.X * to.Z) +
        direction.Z * ((double)from.X * to.Y - (double)from.Y * to.X);

    public Vector3 GetNormal(int triangle) => Vector3.Cross(corners[triangle * 3 + 1] - corners[triangle * 3], corners[triangle * 3 + 2] - corners[triangle * 3]);

    /// <summary>Adds the corners of all triangles that may reach into a box.</summary>
    public void Collect(in Bounds area, List<Vector3> result)
    {
        Vector3 min = area.Min, max = area.Max;
        for (int index = 0; index < boxes.Count; index++)
        {
            var box = boxes[index];
            bool intersects = box.Min.X <= max.X && box.Min.Y <= max.Y && box.Min.Z <= max.Z && box.Max.X >= min.X && box.Max.Y >= min.Y && box.Max.Z >= min.Z;
            if (box.SecondHalf == 0 && intersects)
                for (int i = box.FirstTriangle * 3; i < (box.FirstTriangle + box.Count) * 3; i++) result.Add(corners[i]);
        }
    }
}
