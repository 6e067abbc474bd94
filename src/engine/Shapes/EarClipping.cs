/*
 * Turns one outline into index triples, which are appended to the caller's list. Convex faces
 * become a fan; others lose one corner per triangle until two are left, so n corners give n - 2
 * triangles. The tests rely on GetSide, so the normal has to match the direction in which the
 * corners run.
 */
using System.Numerics;

namespace Engine.Shapes;

/// <summary>Divides faces with any outline into triangles.</summary>
static class EarClipping
{
    public static void Triangulate(ReadOnlySpan<Vector3> face, Vector3 normal, int first, List<int> indices)
    {
        if (IsConvex(face, normal))
        {
            // With first = 10 and four corners, this adds 10, 11, 12 and 10, 12, 13. Fewer than
            // three corners add nothing.
            for (int i = 2; i < face.Length; i++)
            {
                indices.Add(first);
                indices.Add(first + i - 1);
                indices.Add(first + i);
            }
            return;
        }
        var remaining = new List<int>(Enumerable.Range(0, face.Length));
        while (remaining.Count > 2)
        {
            int ear = 0;
            while (ear < remaining.Count && !IsEar(face, remaining, ear, normal)) ear++;
            // An outline that crosses itself may have no ear. Any corner will do.
            if (ear == remaining.Count) ear = 0;
            indices.Add(first + remaining[(ear + remaining.Count - 1) % remaining.Count]);
            indices.Add(first + remaining[ear]);
            indices.Add(first + remaining[(ear + 1) % remaining.Count]);
            remaining.RemoveAt(ear);
        }
    }

    static bool IsConvex(ReadOnlySpan<Vector3> face, Vector3 normal)
    {
        if (face.Length < 4) return true;
        for (int i = 0; i < face.Length; i++)
            if (GetSide(face[i], face[(i + 1) % face.Length], face[(i + 2) % face.Length], normal) < 0) return false;
        return true;
    }

    static bool IsEar(ReadOnlySpan<Vector3> face, List<int> remaining, int ear, Vector3 normal)
    {
        int previous = remaining[(ear + remaining.Count - 1) % remaining.Count], next = remaining[(ear + 1) % remaining.Count];
        var (a, b, c) = (face[previous], face[remaining[ear]], face[next]);
        // Corners that bend inwards or lie on a straight line are no ears.
        if (GetSide(a, b, c, normal) <= 0) return false;
        foreach (int other in remaining)
        {
            if (other == previous || other == remaining[ear] || other == next) continue;
            var p = face[other];
            // Corners at the same position as a, b or c don't block the ear, but others on its
            // edge do.
            if (p != a && p != b && p != c && GetSide(a, b, p, normal) >= 0 && GetSide(b, c, p, normal) >= 0 && GetSide(c, a, p, normal) >= 0) return false;
        }
        return true;
    }

    /// <summary>
    /// Positive if the turn from, to, point runs around the normal: (0,0,0), (1,0,0), (0,1,0) with
    /// normal (0,0,1) gives 1. Zero means all three are in line.
    /// </summary>
    static float GetSide(Vector3 from, Vector3 to, Vector3 point, Vector3 normal) => Vector3.Dot(Vector3.Cross(to - from, point - from), normal);
}
