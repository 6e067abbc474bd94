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
    public readonly List<Vector3> corners = [];
    /// <summary>Links on the path, with the index of the corner where each is entered.</summary>
    internal readonly List<(int corner, NavLink link)> links = [];
    /// <summary>False if the path only leads to the nearest point that can be reached.</summary>
    public bool isComplete;

    public float Length
    {
        get
        {
            float length = 0;
            for (int i = 1; i < corners.Count; i++) length += Vector3.Distance(corners[i - 1], corners[i]);
            return length;
        }
    }

    internal void Clear()
    {
        corners.Clear();
        links.Clear();
        isComplete = false;
    }
}
