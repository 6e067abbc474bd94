/*
 * Cuts ears off an outline: Cut removes a corner that IsEar finds convex and free of other
 * corners, until three remain. From three corners up, n corners give n - 2 triangles in the
 * outline's own winding; fewer give none.
 */
using System.Numerics;

namespace Engine.Shapes;

/// <summary>Cuts flat faces of any outline into triangles.</summary>
static class Triangles
{
    public static void Cut(ReadOnlySpan<Vector3> face, int first, List<int> indices)
    {
        // Only its direction matters, as IsEar tests just signs, so it is not normalised.
        var normal = Vector3.Zero;
        for (int i = 2; i < face.Length; i++) normal += Vector3.Cross(face[i - 1] - face[0], face[i] - face[0]);
        var left = new List<int>(Enumerable.Range(0, face.Length));
        while (left.Count > 3)
        {
            int ear = 0;
            while (ear < left.Count && !IsEar(face, left, ear, normal)) ear++;
            // An outline that crosses itself has no ear: any corner will do.
            if (ear == left.Count) ear = 0;
            // For a square with first = 10, ear 0 adds 13, 10, 11, and the remaining corners add
            // 11, 12, 13.
            Take(left, ear);
            left.RemoveAt(ear);
        }
        if (left.Count == 3) Take(left, 1);

        void Take(List<int> from, int at)
        {
            indices.Add(first + from[(at + from.Count - 1) % from.Count]);
            indices.Add(first + from[at]);
            indices.Add(first + from[(at + 1) % from.Count]);
        }
    }

    static bool IsEar(ReadOnlySpan<Vector3> face, List<int> left, int at, Vector3 normal)
    {
        int before = left[(at + left.Count - 1) % left.Count], after = left[(at + 1) % left.Count];
        var (a, b, c) = (face[before], face[left[at]], face[after]);
        // Also rejects corners on a straight line, whose triangle would have no area.
        if (Side(a, b, c) <= 0) return false;
        foreach (int other in left)
        {
            if (other == before || other == left[at] || other == after) continue;
            var p = face[other];
            // Corners at the same position as a, b or c don't block the ear; others on its border
            // do.
            if (p != a && p != b && p != c && Side(a, b, p) >= 0 && Side(b, c, p) >= 0 && Side(c, a, p) >= 0) return false;
        }
        return true;

        float Side(Vector3 from, Vector3 to, Vector3 point) => Vector3.Dot(Vector3.Cross(to - from, point - from), normal);
    }
}
