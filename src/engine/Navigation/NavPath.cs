using System.Numerics;

namespace Engine;

public struct NavHit
{
    public bool IsHit;
    public Vector3 Point, Normal;
    public float Distance;
}

public sealed class NavPath
{
    public readonly List<Vector3> Corners = [];
    /// <summary>Links on the path, with the index of the corner where each is entered.</summary>
    internal readonly List<(int corner, NavLink link)> links = [];
    /// <summary>Whether the path leads to the destination itself.</summary>
    public bool IsComplete;

    public float Length
    {
        get
        {
            float length = 0;
            for (int i = 1; i < Corners.Count; i++) length += Vector3.Distance(Corners[i - 1], Corners[i]);
            return length;
        }
    }

    internal void Clear()
    {
        Corners.Clear();
        links.Clear();
        IsComplete = false;
    }
}
