using System.Numerics;

namespace Engine;

public struct NavHit
{
    public bool Hit;
    public Vector3 Point, Normal;
    public float Distance;
    /// <summary>Bits of the area in which the point lies.</summary>
    public int Mask;
}

public sealed class NavPath
{
    public readonly List<Vector3> corners = [];
    /// <summary>False when the way ends at the nearest point that can be reached.</summary>
    public bool complete;
    public float Length
    {
        get
        {
            float length = 0;
            for (int i = 1; i < corners.Count; i++) length += Vector3.Distance(corners[i - 1], corners[i]);
            return length;
        }
    }
}

/// <summary>Where one can walk, and the way there.</summary>
public static class Navigation
{
    public const int AllAreas = -1;

    /// <summary>The nearest walkable point in space, within a distance.</summary>
    public static bool Nearest(Vector3 point, out NavHit hit, float distance, int mask = AllAreas)
    {
        hit = default;
        return false;
    }

    /// <summary>Walks straight along the mesh; true when an edge stops it before the goal.</summary>
    public static bool Ray(Vector3 from, Vector3 to, out NavHit hit, int mask = AllAreas)
    {
        hit = default;
        return false;
    }

    public static bool ClosestEdge(Vector3 point, out NavHit hit, int mask = AllAreas)
    {
        hit = default;
        return false;
    }

    /// <summary>Fills the path; false when one of its ends is nowhere near the mesh.</summary>
    public static bool Path(Vector3 from, Vector3 to, NavPath path, int mask = AllAreas) => false;

    internal static void Add(NavMesh mesh) { }
    internal static void Remove(NavMesh mesh) { }
    internal static void Add(NavObstacle obstacle) { }
    internal static void Remove(NavObstacle obstacle) { }
    internal static void Add(NavLink link) { }
    internal static void Remove(NavLink link) { }
    internal static void Add(NavAgent agent) { }
    internal static void Remove(NavAgent agent) { }
    internal static void Step(float seconds) { }
}

/// <summary>A walkable outline whose corners carry heights. Outlines that share an edge are joined; several meshes may stand apart.</summary>
public class NavMesh : Component
{
    /// <summary>Corners in this node's frame, in order around.</summary>
    public Vector3[] outline = [];
    /// <summary>Bit of the area: 1, 2, 4 ...</summary>
    public int area = 1;
    protected internal override void SwitchedOn() => Navigation.Add(this);
    protected internal override void SwitchedOff() => Navigation.Remove(this);
}

/// <summary>Cuts a hole into what is walkable while it is on.</summary>
public class NavObstacle : Component
{
    public Vector3 center;
    public Vector3 size = Vector3.One;
    /// <summary>Round instead of a box: the radius is half of size.x.</summary>
    public bool round;
    protected internal override void SwitchedOn() => Navigation.Add(this);
    protected internal override void SwitchedOff() => Navigation.Remove(this);
}

/// <summary>A way between two places that no floor joins.</summary>
public class NavLink : Component
{
    public Node start, end;
    public bool bothWays = true;
    public int area = 1;
    protected internal override void SwitchedOn() => Navigation.Add(this);
    protected internal override void SwitchedOff() => Navigation.Remove(this);
}

/// <summary>Follows a path over the walkable ground: moves its node, only plans, or is moved by others.</summary>
public class NavAgent : Component
{
    public float speed = 3.5f;
    public float angularSpeed = 120;
    public float acceleration = 8;
    public float stoppingDistance;
    public float radius = 0.3f;
    public float height = 2;
    public float baseOffset;
    public int areaMask = Navigation.AllAreas;
    /// <summary>Steps aside for others; those with a lower priority number go first.</summary>
    public bool avoids = true;
    public int priority = 50;
    public bool movesNode = true;
    public bool turnsNode = true;
    public bool autoCrossLinks = true;

    /// <summary>The place sought; setting the same one again is free.</summary>
    public Vector3 destination { get => node.Position; set => SetDestination(value); }
    public bool SetDestination(Vector3 point) => false;
    public void ClearPath() { }
    public bool Warp(Vector3 point) => false;
    public void Move(Vector3 offset) { }
    public bool isStopped { get; set; }
    public bool isOnMesh => false;
    public bool hasPath => false;
    public bool pathPending => false;
    public bool pathComplete => true;
    /// <summary>Length of what is left; exactly 0 on arrival.</summary>
    public float remainingDistance => 0;
    public Vector3 velocity { get; set; }
    public Vector3 desiredVelocity => default;
    public Vector3 steeringTarget => node.Position;
    public Vector3 nextPosition { get; set; }
    public IReadOnlyList<Vector3> corners => [];
    public bool isOnLink => false;
    public NavLink link => null;
    /// <summary>Where the link is entered and left, in walking direction.</summary>
    public Vector3 linkStart => default;
    public Vector3 linkEnd => default;
    public void CompleteLink() { }

    protected internal override void SwitchedOn() => Navigation.Add(this);
    protected internal override void SwitchedOff() => Navigation.Remove(this);
}
