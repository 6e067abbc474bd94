namespace Clv;

/// <summary>A polyline through nodes, to which movement can be restricted.</summary>
public class PointRail : VexelBehavior
{
    /// <summary>Direction of the stick that moves towards the last node.</summary>
    public Vector2 direction = new(0, 1);
    public Node[] points = [];
    public float length;
    /// <summary>Length of each section, from one point to the next.</summary>
    public float[] lengths = [];

    protected override void Create()
    {
        lengths = new float[Math.Max(points.Length - 1, 0)];
        for (int i = 0; i < lengths.Length; i++) lengths[i] = Vector3.Distance(points[i].Position, points[i + 1].Position);
        length = lengths.Sum();
    }

    /// <summary>Returns the nearest point on the rail, and the index of its section. Without a rail, returns the position itself and -1.</summary>
    public virtual Vector3 Clamp(Vector3 p, out int index)
    {
        index = -1;
        var nearest = p;
        float minDistance = float.PositiveInfinity;
        for (int i = 0; i < lengths.Length; i++)
        {
            float distance = GeometryUtils.DistanceToLineSegment(points[i].Position, points[i + 1].Position, p, out var candidate);
            if (distance >= minDistance) continue;
            (minDistance, nearest, index) = (distance, candidate, i);
        }
        return nearest;
    }

    /// <summary>Returns the point <paramref name="offset"/> metres along the rail from the point nearest to <paramref name="p"/>. Negative values go backwards; the rail's ends are the limit.</summary>
    public virtual Vector3 Offset(Vector3 p, float offset)
    {
        var nearest = Clamp(p, out int i);
        if (i < 0) return nearest;
        float distance = Vector3.Distance(points[i].Position, nearest) + offset;
        while (distance < 0 && i > 0) distance += lengths[--i];
        while (distance > lengths[i] && i < lengths.Length - 1) distance -= lengths[i++];
        return Motion.MoveTowards(points[i].Position, points[i + 1].Position, Math.Clamp(distance, 0, lengths[i]));
    }
}
