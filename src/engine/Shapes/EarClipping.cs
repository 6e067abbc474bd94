using System.Numerics;

namespace Engine.Shapes;

/// <summary>Divides flat faces with any outline into triangles.</summary>
static class EarClipping
{
    public static void Triangulate(ReadOnlySpan<Vector3> face, Vector3 normal, int first, List<int> indices)
    {
        if (IsConvex(face, normal))
        {
            for (int i = 2; i < face.Length; i++)
            {
                indices.Add(first);
                indices.Add(first + i - 1);
                indices.Add(first + i);
            }
            return;
        }
        var left = new List<int>(Enumerable.Range(0, face.Length));
        while (left.Count > 2)
        {
            int ear = 0;
            while (ear < left.Count && !IsEar(face, left, ear, normal)) ear++;
            // An outline that crosses itself may have no ear. Any corner will do.
            if (ear == left.Count) ear = 0;
            indices.Add(first + left[(ear + left.Count - 1) % left.Count]);
            indices.Add(first + left[ear]);
            indices.Add(first + left[(ear + 1) % left.Count]);
            left.RemoveAt(ear);
        }
    }

    static bool IsConvex(ReadOnlySpan<Vector3> face, Vector3 normal)
    {
        if (face.Length < 4) return true;
        for (int i = 0; i < face.Length; i++)
            if (Side(face[i], face[(i + 1) % face.Length], face[(i + 2) % face.Length], normal) < 0) return false;
        return true;
    }

    static bool IsEar(ReadOnlySpan<Vector3> face, List<int> left, int at, Vector3 normal)
    {
        int before = left[(at + left.Count - 1) % left.Count], after = left[(at + 1) % left.Count];
        var (a, b, c) = (face[before], face[left[at]], face[after]);
        if (Side(a, b, c, normal) <= 0) return false;
        foreach (int other in left)
        {
            if (other == before || other == left[at] || other == after) continue;
            var p = face[other];
            if (p != a && p != b && p != c && Side(a, b, p, normal) >= 0 && Side(b, c, p, normal) >= 0 && Side(c, a, p, normal) >= 0) return false;
        }
        return true;
    }

    static float Side(Vector3 from, Vector3 to, Vector3 point, Vector3 normal) => Vector3.Dot(Vector3.Cross(to - from, point - from), normal);
}
